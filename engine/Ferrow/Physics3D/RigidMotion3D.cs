/*
 * Keeps one solver body for each switched-on body and for each solid collider without one. A step
 * first matches that set to the scene, lets every mirror push its changes in, renews the welds,
 * runs the solver, then writes poses and velocities back and breaks overloaded joints. When the
 * solver throws, PhysicsWorld3D disposes of this object and makes a new one, so nothing here may
 * be the only copy of any state.
 */
using System.Numerics;
using Jitter2.Collision;
using Jitter2.Dynamics;
using Jitter2.Dynamics.Constraints;

namespace Ferrow;

/// <summary>
/// Mirrors the scene into the physics library, steps it, and writes the result back. The scene is the truth: whatever was
/// changed there since the last step is picked up by comparing.
/// </summary>
internal sealed class RigidMotion3D : IBroadPhaseFilter, IDisposable
{
    private readonly PhysicsWorld3D _scene;
    private readonly Jitter2.World _solver = new() { SubstepCount = 2 };

    // By body; a collider without one is a static body of its own.
    private readonly Dictionary<Component, SolverBody> _bodies = [];
    private readonly Dictionary<FixedJoint3D, Weld> _welds = [];

    public RigidMotion3D(PhysicsWorld3D scene)
    {
        _scene = scene;
        _solver.BroadPhaseFilter = this;
    }

    public void Dispose() => _solver.Dispose();

    /// <summary>
    /// Asked by the solver for each candidate pair; false drops it. The casts hold because
    /// SolverBody adds nothing but SolverShape.
    /// </summary>
    public bool Filter(IDynamicTreeProxy a, IDynamicTreeProxy b) =>
        !_scene.Ignored.Contains(((SolverShape)a).Collider, ((SolverShape)b).Collider);

    /// <summary>Contacts that exist are not filtered again, so the body gets new shapes.</summary>
    public void ForgetContacts(Body3D? body)
    {
        if (body is not null && _bodies.TryGetValue(body, out SolverBody? mirror))
            mirror.Invalidate();
    }

    public void Step(float seconds)
    {
        CollectBodies();
        foreach (SolverBody mirror in _bodies.Values)
            mirror.BeforeStep(seconds);
        // Comes after BeforeStep, since a weld fixes the pose it finds and a new solver body has
        // none until it is placed there.
        UpdateWelds();

        _solver.Gravity = _scene.Gravity;
        _solver.Step(seconds, multiThread: false);

        foreach (SolverBody mirror in _bodies.Values)
            mirror.AfterStep();
        // The impulse counts for one substep, so it is scaled to a force: 3 with 2 substeps in
        // 0.02 s is 300, which breaks a joint with a BreakForce of 250.
        foreach (FixedJoint3D joint in _scene.Joints.Items)
            if (
                _welds.TryGetValue(joint, out Weld weld)
                && weld.Socket.Impulse.Length() * _solver.SubstepCount / seconds > joint.BreakForce
            )
                joint.Break();
    }

    private void CollectBodies()
    {
        foreach (SolverBody mirror in _bodies.Values)
            mirror.Colliders.Clear();
        // Gives bodies without colliders a mirror too, as they must still move.
        foreach (Body3D body in _scene.Bodies.Items)
            MirrorOf(body);
        // A collider whose body is off becomes a static body of its own.
        foreach (Collider3D collider in _scene.Colliders)
            if (!collider.IsTrigger && collider.IsActiveAndEnabled)
                MirrorOf(collider.Body is { IsOn: true } body ? body : collider).Colliders.Add(collider);

        foreach ((Component owner, SolverBody mirror) in _bodies)
        {
            if (owner is Body3D ? owner.IsOn : mirror.Colliders.Count > 0)
                continue;
            _solver.Remove(mirror.Rigid);
            // A dictionary allows removal while it is enumerated, but not adding.
            _bodies.Remove(owner);
        }
    }

    private SolverBody MirrorOf(Component owner)
    {
        if (!_bodies.TryGetValue(owner, out SolverBody? mirror))
            _bodies[owner] = mirror = new SolverBody(owner, _solver.CreateRigidBody());
        return mirror;
    }

    private void UpdateWelds()
    {
        foreach ((FixedJoint3D joint, Weld weld) in _welds)
        {
            // A body that was switched off and on has a new rigid body, so its old weld no longer
            // matches and is made again below, at the present pose.
            if (joint.IsOn && weld.Mine == RigidOf(joint.GameObject.Get<Body3D>()) && weld.Other == OtherOf(joint))
                continue;
            if (weld.Mine.IsValid && weld.Other.IsValid) // a removed body has taken its constraints along
                weld.Joint.Remove();
            _welds.Remove(joint);
        }
        foreach (FixedJoint3D joint in _scene.Joints.Items)
        {
            if (_welds.ContainsKey(joint) || RigidOf(joint.GameObject.Get<Body3D>()) is not { } mine)
                continue;
            if (OtherOf(joint) is { } other && other != mine)
                _welds[joint] = new Weld(new WeldJoint(_solver, mine, other, mine.Position), mine, other);
        }
    }

    /// <summary>
    /// No Other means the world; an Other that is off gives null, and the joint waits unwelded
    /// until it returns.
    /// </summary>
    private RigidBody? OtherOf(FixedJoint3D joint) => joint.Other is null ? _solver.NullBody : RigidOf(joint.Other);

    private RigidBody? RigidOf(Body3D? body) => body is null ? null : _bodies.GetValueOrDefault(body)?.Rigid;

    private readonly record struct Weld(WeldJoint Joint, RigidBody Mine, RigidBody Other)
    {
        public BallSocket Socket => Joint.BallSocket;
    }
}

/*
 * Poses a small hierarchy of bones through an Animator and compares world positions and angles
 * with values worked out by hand. The constructor writes the clips and the controller before
 * Begin, then builds the figure, its rig and a GoalSetter, whose delegates let a test run code in
 * the update, IK and late steps of a frame. IK tests set goals in the IK step and play no state;
 * root motion tests choose a root bone and a state, step frames and check where the figure ends
 * up. The first frame after Play shows the state's start, so one frame more is needed than the
 * time that is to pass.
 */
namespace Ferrow.Tests;

/// <summary>Inverse kinematics and root motion on a stick figure that faces +x.</summary>
public class RigTests : ContentTest
{
    private const float Close = 0.001f;

    private readonly GameRun _run;
    private readonly Animator _animator;
    private readonly GoalSetter _goals;
    private readonly Transform _spine;
    private readonly Transform _head;
    private readonly Transform _eye;
    private readonly Transform _hand;

    public RigTests()
    {
        Write(
            "stride.clip.json",
            """{ "wrap": "Loop", "parts": [ { "keys": [ { "time": 0, "z": 5, "curve": "Linear" }, { "time": 1, "z": 7 } ] } ] }"""
        );
        Write(
            "corner.clip.json",
            """
            { "wrap": "Loop", "parts": [ { "path": "Spine", "keys": [
                { "time": 0, "z": 0, "rotation": [0, 0, 0] }, { "time": 1, "z": 1, "rotation": [0, 90, 0] } ] } ] }
            """
        );
        Write(
            "armature.clip.json",
            """
            { "wrap": "Loop", "parts": [ { "path": "Armature/Hips", "keys": [
                { "time": 0, "x": 0, "y": 0, "z": -50, "curve": "Linear" },
                { "time": 0.5, "z": -40 }, { "time": 1, "x": 0, "y": 100, "z": -50 } ] } ] }
            """
        );
        Write(
            "fall.clip.json",
            """
            { "parts": [ { "path": "Spine", "keys": [
                { "time": 0, "rotation": [0, 0, 0] }, { "time": 1, "rotation": [100, 0, 0] } ] } ] }
            """
        );
        Write("lift.clip.json", """{ "parts": [ { "path": "Spine", "keys": [ { "time": 0, "y": 3 } ] } ] }""");
        Write(
            "figure.animator.json",
            """
            { "layers": [ { "states": [ { "name": "Stand" },
                { "name": "Stride", "clip": "stride" }, { "name": "Corner", "clip": "corner" }, { "name": "Lift", "clip": "lift" },
                { "name": "Armature", "clip": "armature" }, { "name": "Fall", "clip": "fall" } ] } ] }
            """
        );
        _run = Begin();
        _run.Frame(Tick);

        var figure = new GameObject("Figure");
        // A yaw of 90 turns the figure's forward axis, +z, to +x in the world, so motion along a
        // clip's z shows up as world x.
        figure.Transform.Angles = new Vector3(0, 90, 0);
        _spine = Bone("Spine", figure.Transform, 1);
        _head = Bone("Head", _spine, 1);
        _eye = Bone("Eye", _head, 0);
        // The shoulder is at height 1.5, the elbow at 1 and the hand at 0.5, which makes the arm 1
        // long when stretched.
        _hand = Bone("Hand", Bone("Forearm", Bone("UpperArm", _spine, 0.5f), -0.5f), -0.5f);
        _goals = figure.Add<GoalSetter>();
        _animator = figure.Add<Animator>();
        _animator.Controller = Assets.Find<AnimatorController>("figure");
        _animator.Rig = new AnimatorRig
        {
            Body = _spine,
            Head = _head,
            Eyes = [_eye],
            RightHand = _hand,
        };
    }

    [Theory]
    [InlineData(1, 0, 1, 0, 45, 45)]
    [InlineData(1, 0.2f, 0.5f, 9, 27, 45)]
    [InlineData(0.5f, 0, 1, 0, 22.5f, 22.5f)]
    public void Body_head_and_eyes_share_a_look_that_does_not_pile_up(
        float weight,
        float body,
        float head,
        float bodyYaw,
        float headYaw,
        float eyeYaw
    )
    {
        // Seen from the figure's axis the target lies at yaw 135, 45 more than the figure's own
        // 90. With body 0.2 and head 0.5 the spine turns 9, the head half of the remaining 36 on
        // top, so 27, and the eyes the rest. Overall weight scales the result.
        _goals.Set = () => _animator.LookAt(new Vector3(3, 2, -3), weight, body, head, eyes: 1);
        Frames(5);
        Assert.Equal(90 + bodyYaw, _spine.Angles.Y, 0.01f);
        Assert.Equal(90 + headYaw, _head.Angles.Y, 0.01f);
        Assert.Equal(90 + eyeYaw, _eye.Angles.Y, 0.01f);

        // With no goal set in a frame, the bones must return to the pose below the look.
        _goals.Set = null;
        Frames(1);
        Assert.Equal(90, _eye.Angles.Y, 0.01f);
    }

    [Theory]
    [InlineData(0.6f, 1, 0.6f, 1.5f)]
    [InlineData(0.6f, 0.5f, 0.3f, 1)]
    [InlineData(9, 1, 1, 1.5f)]
    [InlineData(float.NaN, 1, 0, 0.5f)]
    public void A_hand_reaches_as_far_as_its_weight_and_its_arm_allow(float targetX, float weight, float handX, float handY)
    {
        // A half weight puts the hand midway between its rest at (0, 0.5) and the target. A target
        // at 9 is cut to the arm's length of 1, and one that is not a number leaves the hand at
        // rest. The rotation has a weight of its own, here 1 in every case.
        _goals.Set = () => _animator.Reach(Limb.RightHand, new Vector3(targetX, 1.5f, 0), Quaternion.Identity, weight, 1);
        Frames(2);

        Assert.Equal(0, Vector3.Distance(new Vector3(handX, handY, 0), _hand.Position), Close);
        Assert.Equal(0, Maths.Angle(Quaternion.Identity, _hand.Rotation), 0.1f);
        Assert.True(_hand.Parent!.Position.Y <= 1.5f + Close, "The elbow bends downwards.");
        Assert.Equal(0, Allocated.By(() => Frames(5)));
    }

    [Theory]
    [InlineData("Stride", "", true, 4, 0, 90)]
    [InlineData("Stride", "", false, 0, 0, 90)]
    [InlineData("Corner", "Spine", true, 1, -1, 270)]
    public void Root_motion_carries_the_figure_on_across_loops(
        string state,
        string bone,
        bool movesRoot,
        float x,
        float z,
        float yaw
    )
    {
        _animator.MovesRoot = movesRoot;
        _animator.RootBone = bone;
        _animator.Play(state);
        // Five steps of 0.4 s after the first frame make exactly two loops. Stride covers 7 - 5 =
        // 2 in each, so its starting offset of 5 must not count. Corner goes 1 along +x and turns
        // to yaw 180, then goes 1 along -z and ends at yaw 270.
        Frames(6, seconds: 0.4f);

        Assert.Equal(0, Vector3.Distance(new Vector3(x, 0, z), _animator.Transform.Position), Close);
        Assert.Equal(yaw, _animator.Transform.Angles.Y, 0.01f);
        // The root bone's motion has passed to the figure, so the spine keeps its rest position
        // and does not move twice.
        Assert.Equal(Vector3.UnitY, _spine.LocalPosition);
    }

    /// <summary>The armature is in centimetres and lies on its back, as modelling tools export it.</summary>
    [Theory]
    [InlineData(false, 2, 0, 0)]
    [InlineData(true, 2, -1, 0.5f)]
    public void Root_motion_of_a_bone_below_a_turned_and_scaled_armature_goes_forwards(
        bool hasWalker,
        float x,
        float y,
        float hipsAboveFigure
    )
    {
        Transform armature = Bone("Armature", _animator.Transform, 0);
        // This turn maps the armature's y to the figure's forward axis and its -z to up. With the
        // scale, 100 along y becomes 1 forwards per loop, and z = -50 a height of 0.5.
        armature.LocalAngles = new Vector3(90, 0, 0);
        armature.LocalScale = new Vector3(0.01f);
        Transform hips = Bone("Hips", armature, 0);
        // Without a walker the hips' height goes to the figure as well, so the bone stays level
        // with it. With one, the fall to the floor at -2 + 1 = -1 decides the figure's height, and
        // the bone keeps its 0.5.
        if (hasWalker)
        {
            AddBox(new Vector3(0, -2, 0), new Vector3(20, 2, 20));
            _animator.GameObject.Add<WalkerBody3D>().Center = Vector3.UnitY;
        }
        _animator.MovesRoot = true;
        _animator.RootBone = "Armature/Hips";
        _animator.Play("Armature");
        Frames(121);

        Assert.Equal(0, Vector3.Distance(new Vector3(x, y, 0), _animator.Transform.Position), 0.05f);
        Assert.Equal(hipsAboveFigure, hips.Position.Y - _animator.Transform.Position.Y, 0.01f);
        Assert.Equal(0, Allocated.By(() => Frames(5)));

        // Taking the controller away must give the hips their rest position back.
        _animator.MovesRoot = false;
        _animator.Controller = null;
        Assert.Equal(Vector3.Zero, hips.LocalPosition);
    }

    [Fact]
    public void Root_motion_leaves_the_tilt_to_the_bone()
    {
        _animator.MovesRoot = true;
        _animator.RootBone = "Spine";
        _animator.Play("Fall");
        // The pitch goes past 90, where a yaw read from plain Euler angles flips by 180. The
        // figure must still keep its yaw of 90 and the bone take the whole 100.
        Frames(90);
        Assert.Equal(90, _animator.Transform.Angles.Y, 0.01f);
        Assert.Equal(0, Maths.Angle(Maths.Turn(100, Vector3.UnitX), _spine.LocalRotation), 0.1f);

        // Stand has no clip, so nothing writes the spine there and it must fall back to its rest
        // rotation.
        _animator.Play("Stand");
        Frames(2);
        Assert.Equal(Quaternion.Identity, _spine.LocalRotation);
    }

    [Fact]
    public void Root_motion_with_a_character_controller_falls_to_the_floor_and_stops_at_a_wall()
    {
        AddBox(new Vector3(0, -2, 0), new Vector3(20, 2, 20));
        AddBox(new Vector3(3, 0, 0), new Vector3(2, 10, 10));
        WalkerBody3D walker = _animator.GameObject.Add<WalkerBody3D>();
        walker.Center = Vector3.UnitY;
        _animator.MovesRoot = true;
        _animator.Play("Stride");
        // At 2 units a second the stride would go far beyond the wall, whose near face is at 3 - 1
        // = 2. The walker halts at 1.5, its own half width short of that.
        Frames(180);

        Assert.Equal(0, Vector3.Distance(new Vector3(1.5f, -1, 0), walker.Transform.Position), 0.05f);
        Assert.True(walker.IsGrounded);
    }

    [Fact]
    public void A_state_asked_for_in_an_update_is_posed_before_the_IK_pass_and_the_late_update()
    {
        Frames(1);
        List<string> seen = [];
        // The order in a frame is update, pose, IK, late update. A state played in the update must
        // therefore show its height of 3 in both later steps of the same frame.
        _goals.Update = () => _animator.Play("Lift");
        _goals.Set = () => seen.Add($"IK {_spine.LocalPosition.Y}");
        _goals.Late = () => seen.Add($"late {_spine.LocalPosition.Y}");
        Frames(1);

        Assert.Equal(["IK 3", "late 3"], seen);
    }

    private static void AddBox(Vector3 center, Vector3 size)
    {
        BoxCollider3D box = new GameObject("Box").Add<BoxCollider3D>();
        box.Transform.Position = center;
        box.Size = size;
    }

    private static Transform Bone(string name, Transform parent, float y)
    {
        Transform bone = new GameObject(name, parent).Transform;
        bone.LocalPosition = new Vector3(0, y, 0);
        return bone;
    }

    /// <summary>
    /// A delegate left null makes its step do nothing. OnIk ignores the layer, so Set would run
    /// again for each further layer that calls it.
    /// </summary>
    private sealed class GoalSetter : Component
    {
        public Action? Update { get; set; }
        public Action? Set { get; set; }
        public Action? Late { get; set; }

        public override void OnUpdate() => Update?.Invoke();

        public override void OnIk(int layer) => Set?.Invoke();

        public override void OnLate() => Late?.Invoke();
    }
}

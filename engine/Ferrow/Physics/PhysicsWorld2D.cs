namespace Ferrow;

/// <summary>Colliders and bodies of a run.</summary>
internal sealed class PhysicsWorld2D
{
    /// <summary>Moves the bodies on and tells components of their contacts.</summary>
    public void Step(float seconds) { }
}

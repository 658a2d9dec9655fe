namespace Ferrow;

/// <summary>The devices and the actions bound to them.</summary>
internal sealed class InputSystem
{
    /// <summary>Takes over what was fed to the devices since the last frame, then works out the actions.</summary>
    public void Update() { }

    public void ReleaseAll() { }
}

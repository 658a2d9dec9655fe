namespace Ferrow;

/// <summary>An animation event: a message sent to the components on the animator's object when playback reaches it.</summary>
internal sealed class ClipEvent
{
    public float Time;

    /// <summary>Name of the method to call.</summary>
    public string Send = "";
    public string? Argument;
}

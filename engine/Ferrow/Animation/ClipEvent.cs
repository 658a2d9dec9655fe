namespace Ferrow;

/// <summary>A message that a clip sends to the components of the animator's object when it gets there.</summary>
internal sealed class ClipEvent
{
    public float Time;

    /// <summary>Name of the method to call.</summary>
    public string Send = "";
    public string? Argument;
}

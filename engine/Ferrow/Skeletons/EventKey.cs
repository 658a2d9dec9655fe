namespace Ferrow;

/// <summary>A keyframe that raises an animation event.</summary>
internal sealed class EventKey
{
    public float Time;
    public string Name = "";
}

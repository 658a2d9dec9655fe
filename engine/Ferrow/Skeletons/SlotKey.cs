namespace Ferrow;

/// <summary>A keyframe of a slot; omitted values stay unchanged.</summary>
internal sealed class SlotKey : MotionKey
{
    public string? Picture;
    public Color? Color;
}

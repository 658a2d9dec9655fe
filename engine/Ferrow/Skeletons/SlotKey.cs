namespace Ferrow;

/// <summary>A change of a slot; what is left out stays.</summary>
internal sealed class SlotKey : MotionKey
{
    public string? Picture;
    public Color? Color;
}

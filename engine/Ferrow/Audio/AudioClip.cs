namespace Ferrow;

public sealed class AudioClip : FerrowObject
{
    public float Length { get => throw null!; }
    public int Samples { get => throw null!; }
}

namespace Ferrow;

public sealed class Clip : FerrowObject
{
    public float Length { get => throw null!; }
    public WrapMode Wrap { get => throw null!; }
}

namespace Ferrow;

public sealed class TextAsset : FerrowObject
{
    public string Text { get => throw null!; }
}

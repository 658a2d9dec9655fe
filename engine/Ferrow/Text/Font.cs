namespace Ferrow;

public sealed class Font : FerrowObject
{
    public List<Font> Fallbacks { get => throw null!; }
}

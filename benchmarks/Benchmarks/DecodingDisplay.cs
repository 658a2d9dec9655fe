namespace Benchmarks;

/// <summary>Draws nothing, but decodes each texture, as a window must before drawing it.</summary>
internal sealed class DecodingDisplay : IDisplay
{
    private readonly HashSet<Texture> _taken = [];

    public int Width => 1920;
    public int Height => 1080;

    public void Show(DrawList list)
    {
        foreach (DrawItem item in list.Items)
        {
            if (item.Texture is { } texture && _taken.Add(texture))
                _ = texture.Pixels;
        }
    }

    public void Read(Rect area, Span<uint> pixels) => pixels.Clear();
}

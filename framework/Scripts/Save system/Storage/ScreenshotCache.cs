namespace TLW;

/// <summary>Keeps the decoded screenshots of the slots. The slots are listed after every save, and decoding a JPEG takes a frame.</summary>
internal sealed class ScreenshotCache
{
    private readonly Dictionary<string, (byte[] Jpeg, Texture Texture)> _pictures = [];

    /// <summary>The screenshot stored under a path or key; null when there is none or it is damaged.</summary>
    public Texture? Get(string key, byte[]? jpeg)
    {
        if (_pictures.TryGetValue(key, out (byte[] Jpeg, Texture Texture) known))
        {
            if (known.Texture.Alive() && known.Jpeg.AsSpan().SequenceEqual(jpeg))
                return known.Texture;
            _pictures.Remove(key);
        }

        if (jpeg == null || Texture.FromFile(jpeg) is not { } texture)
            return null;
        _pictures[key] = (jpeg, texture);
        return texture;
    }
}

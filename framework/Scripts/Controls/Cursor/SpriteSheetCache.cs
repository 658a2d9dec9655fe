/*
 * Cuts parts out of a sheet on first request and returns the same object for the same part
 * afterwards. GetSprite and GetTexture both call Use first, which empties the cache when the sheet
 * differs from the last one, so one instance serves one sheet at a time.
 */
namespace TLW;

/// <summary>The sprites and textures cut from one sprite sheet. Parts are fractions of the sheet, from its bottom left.</summary>
internal sealed class SpriteSheetCache
{
    private Dictionary<Rect, Sprite>? _sprites;
    private Dictionary<Rect, Texture>? _textures;
    private Texture? _sheet;

    public Sprite GetSprite(Texture sheet, Rect part)
    {
        // Must come before the dictionary is created, because Use may set it to null.
        Use(sheet);
        _sprites ??= [];
        if (!_sprites.TryGetValue(part, out Sprite? sprite))
            _sprites[part] = sprite = new Sprite(sheet, ToPixels(sheet, part));
        return sprite;
    }

    public Texture GetTexture(Texture sheet, Rect part)
    {
        Use(sheet);
        _textures ??= [];
        if (!_textures.TryGetValue(part, out Texture? texture))
            _textures[part] = texture = Cut(sheet, ToPixels(sheet, part));
        return texture;
    }

    public void Clear()
    {
        _sprites = null;
        _textures = null;
    }

    private static Rect ToPixels(Texture sheet, Rect part) =>
        new(part.X * sheet.Width, part.Y * sheet.Height, part.Width * sheet.Width, part.Height * sheet.Height);

    private static Texture Cut(Texture sheet, Rect area)
    {
        var frame = new Texture(Math.Max((int)MathF.Round(area.Width), 1), Math.Max((int)MathF.Round(area.Height), 1))
        {
            Name = sheet.Name,
        };
        // Rounding can push a part over the edge. On a sheet 7 pixels wide with 2 columns, the
        // second column's left edge and width are both 3.5 and round to 4, so the left edge is
        // pulled back to 3.
        int left = Math.Min((int)MathF.Round(area.X), sheet.Width - frame.Width);
        int bottom = Math.Min((int)MathF.Round(area.Y), sheet.Height - frame.Height);
        // Pixels lie row by row, so each row of the part is one slice of the sheet.
        for (int y = 0; y < frame.Height; y++)
            sheet.Pixels.Slice((bottom + y) * sheet.Width + left, frame.Width).CopyTo(frame.Pixels[(y * frame.Width)..]);
        frame.Apply();
        return frame;
    }

    /// <summary>An icon's texture is a public field, so it can change without notice.</summary>
    private void Use(Texture sheet)
    {
        if (sheet != _sheet)
            Clear();
        _sheet = sheet;
    }
}

namespace TLW;

/// <summary>Draws straight lines and box outlines in the GUI pass, in pixels from the top left.</summary>
public static class DrawStraightLine
{
    private const uint OpaqueWhite = 0xFFFFFFFF;
    private const uint TransparentWhite = 0x00FFFFFF;

    private static Texture? _lineTexture;
    private static Texture? _antiAliasedLineTexture;

    static DrawStraightLine() => GameRun.RegisterReset(() => _lineTexture = _antiAliasedLineTexture = null);

    public static void Draw(Vector2 pointA, Vector2 pointB, Color color, float width, bool antiAlias)
    {
        Vector2 line = pointB - pointA;
        if (line == Vector2.Zero)
            return;

        // Only the middle row of the anti-aliased texture is opaque.
        Texture texture = antiAlias
            ? _antiAliasedLineTexture ??= CreateTexture([TransparentWhite, OpaqueWhite, TransparentWhite])
            : _lineTexture ??= CreateTexture([OpaqueWhite]);
        float height = width * texture.Height;

        Color savedColor = Gui.Color;
        Matrix3x2 savedMatrix = Gui.Matrix;
        Gui.Color = color;
        Gui.Matrix = Matrix3x2.CreateRotation(MathF.Atan2(line.Y, line.X)) * Matrix3x2.CreateTranslation(pointA) * savedMatrix;
        Gui.Draw(texture, new Rect(0, -height / 2, line.Length(), height));
        Gui.Color = savedColor;
        Gui.Matrix = savedMatrix;
    }

    /// <summary>Draws the four sides of a rectangle that is grown by <paramref name="offset"/> pixels on every side.</summary>
    public static void DrawBox(Rect rect, Color color, float width, bool antiAlias, int offset)
    {
        Vector2 topLeft = new(rect.X - offset, rect.Y - offset);
        Vector2 bottomRight = new(rect.X + rect.Width + offset, rect.Y + rect.Height + offset);
        Vector2 topRight = new(bottomRight.X, topLeft.Y);
        Vector2 bottomLeft = new(topLeft.X, bottomRight.Y);
        Draw(topLeft, topRight, color, width, antiAlias);
        Draw(topRight, bottomRight, color, width, antiAlias);
        Draw(bottomRight, bottomLeft, color, width, antiAlias);
        Draw(bottomLeft, topLeft, color, width, antiAlias);
    }

    private static Texture CreateTexture(ReadOnlySpan<uint> rows)
    {
        var texture = new Texture(1, rows.Length);
        rows.CopyTo(texture.Pixels);
        texture.Apply();
        return texture;
    }
}

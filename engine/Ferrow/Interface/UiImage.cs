using System.Numerics;

namespace Ferrow;

/// <summary>
/// Fills its rectangle with its texture, else its override sprite, else its sprite. Without any it is invisible but still
/// a pointer target. A sprite with a <see cref="Ferrow.Sprite.Border"/> is drawn nine-sliced: its corners keep their size.
/// </summary>
public class UiImage : UiGraphic
{
    /// <summary>Shown unless there is a texture or an override.</summary>
    public Sprite? Sprite
    {
        get;
        set => RectTransform.ChangeLayout(this, ref field, value);
    }

    /// <summary>Shown instead of <see cref="Sprite"/> while it is set.</summary>
    public Sprite? Override
    {
        get;
        set => RectTransform.ChangeLayout(this, ref field, value);
    }

    /// <summary>Shown whole, instead of either sprite, while it is set.</summary>
    public Texture? Texture
    {
        get;
        set => RectTransform.ChangeLayout(this, ref field, value);
    }

    /// <summary>Canvas units for each pixel of a nine-slice border.</summary>
    public float BorderScale { get; set; } = 1;

    private (Texture Texture, Rect Area, Vector4 Border)? Source
    {
        get
        {
            if (Texture.Alive())
                return (Texture, new Rect(0, 0, Texture.Width, Texture.Height), Vector4.Zero);
            Sprite? sprite = Override.OrNull() ?? Sprite.OrNull();
            return sprite is not null && sprite.Texture.Alive() ? (sprite.Texture, sprite.Area, sprite.Border) : null;
        }
    }

    internal override Vector2 ContentSize(float width) =>
        Source is { Area: var area } ? new Vector2(area.Width, area.Height) : Vector2.Zero;

    internal override void Paint(DrawList list, Matrix3x2 toWindow, float alpha, Rect? clip)
    {
        Color color = Color.Times(Tint with { A = Tint.A * alpha });
        if (color.A <= 0 || Source is not ({ } texture, var part, var border))
            return;
        Rect area = ((RectTransform)Transform).Area;
        if (border == Vector4.Zero)
        {
            list.AddQuad(this, texture, area, toWindow, texture.ToTextureCoordinates(part), color, clip);
            return;
        }

        // In a rectangle too small for the corners, they shrink and keep their shape.
        float fit = MathF.Min(area.Width / MathF.Max(border.X + border.Z, 1), area.Height / MathF.Max(border.Y + border.W, 1));
        Vector4 shownBorder = border * MathF.Max(MathF.Min(BorderScale, fit), 0);
        Span<DrawVertex> vertices = stackalloc DrawVertex[9 * 4];
        for (int slice = 0; slice < 9; slice++)
        {
            Rect source = texture.ToTextureCoordinates(Slice(part, border, slice));
            DrawVertex.WriteQuad(
                vertices.Slice(slice * 4, 4),
                Slice(area, shownBorder, slice),
                toWindow,
                source,
                DrawList.Pack(color)
            );
        }
        list.AddQuads(this, texture, vertices, clip);
    }

    /// <summary>One of the nine slices, counted in rows from the bottom left.</summary>
    private static Rect Slice(Rect whole, Vector4 border, int slice)
    {
        ReadOnlySpan<float> x = [0, border.X, whole.Width - border.Z, whole.Width];
        ReadOnlySpan<float> y = [0, border.W, whole.Height - border.Y, whole.Height];
        (int row, int column) = Math.DivRem(slice, 3);
        return new Rect(whole.X + x[column], whole.Y + y[row], x[column + 1] - x[column], y[row + 1] - y[row]);
    }
}

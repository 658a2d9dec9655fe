using System.Numerics;

namespace Ferrow;

/// <summary>
/// Fills its rectangle with a picture: its texture, else the sprite that stands in for its own, else its own. Without any
/// it is invisible, and the pointer meets it all the same.
/// </summary>
public class UiImage : UiGraphic
{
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
    public Texture? Texture
    {
        get;
        set => RectTransform.ChangeLayout(this, ref field, value);
    }

    private (Texture Texture, Rect Area)? Picture
    {
        get
        {
            if (Texture.Alive())
                return (Texture, new Rect(0, 0, Texture.Width, Texture.Height));
            Sprite? sprite = Override.OrNull() ?? Sprite.OrNull();
            return sprite is not null && sprite.Texture.Alive() ? (sprite.Texture, sprite.Area) : null;
        }
    }

    internal override Vector2 ContentSize(float width) =>
        Picture is { Area: var area } ? new Vector2(area.Width, area.Height) : Vector2.Zero;

    internal override void Paint(DrawList list, Matrix3x2 toWindow, float alpha, Rect? clip)
    {
        Color color = Color.Times(Tint with { A = Tint.A * alpha });
        if (color.A <= 0 || Picture is not ({ } texture, var part))
            return;
        list.AddQuad(this, texture, ((RectTransform)Transform).Area, toWindow, texture.ToFractions(part), color, clip);
    }
}

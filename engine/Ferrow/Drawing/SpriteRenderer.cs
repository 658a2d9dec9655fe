using System.Numerics;

namespace Ferrow;

/// <summary>Draws a sprite with its pivot at the object's position.</summary>
public class SpriteRenderer : Renderer
{
    /// <summary>The sprite to draw; null draws nothing.</summary>
    public Sprite? Sprite { get; set; }

    /// <summary>A tint that multiplies the sprite's colour and alpha.</summary>
    public Color Color { get; set; } = new(1, 1, 1);

    /// <summary>Multiplies red, green and blue after <see cref="Color"/>; unlike that it can brighten, up to a factor of 2.</summary>
    public float Brightness { get; set; } = 1;

    /// <summary>Size in the object's units; zero for the sprite's own.</summary>
    public Vector2 Size { get; set; }

    /// <summary>Mirrors the sprite horizontally about its pivot.</summary>
    public bool FlipX { get; set; }

    internal override Bounds LocalBounds
    {
        get
        {
            if (!Sprite.Alive())
                return default;
            Rect area = Area(Sprite);
            var half = new Vector3(area.Width, area.Height, 0) / 2;
            return new Bounds(new Vector3(area.X, area.Y, 0) + half, half);
        }
    }

    internal override void Paint(DrawList list, Camera camera)
    {
        if (!Sprite.Alive() || !Sprite.Texture.Alive() || Color.A <= 0)
            return;
        Rect part = Sprite.Texture.ToTextureCoordinates(Sprite.Area);
        if (FlipX)
            part = part with { X = part.X + part.Width, Width = -part.Width };
        Matrix3x2 toWindow = list.BeginPlane(Transform);
        list.AddQuad(this, Sprite.Texture, Area(Sprite), toWindow, part, Scaled(Math.Min(Brightness, 1)));
        if (Brightness <= 1)
            return;

        // Vertex colours end at 1, so the rest is a second, additive pass: premultiplied colour with alpha 0.
        Span<DrawVertex> corners = stackalloc DrawVertex[4];
        DrawVertex.WriteQuad(corners, Area(Sprite), toWindow, part, DrawList.Pack(Scaled(Brightness - 1)) & 0x00FFFFFF);
        list.AddQuads(this, Sprite.Texture, corners);
    }

    private Color Scaled(float factor) => new Color(Color.R * factor, Color.G * factor, Color.B * factor, Color.A).Times(Tint);

    /// <summary>The sprite's rectangle in local space.</summary>
    private Rect Area(Sprite sprite)
    {
        Vector2 size = Size == Vector2.Zero ? new Vector2(sprite.Area.Width, sprite.Area.Height) / sprite.PixelsPerUnit : Size;
        Vector2 low = -sprite.Pivot * size;
        return new Rect(FlipX ? -low.X - size.X : low.X, low.Y, size.X, size.Y);
    }
}

namespace TLW;

/// <summary>
/// A picture laid over the scene that colours whoever stands before it: lamplight, shade, the glow of a fire.
/// Its object's sprite says where it lies.
/// </summary>
public class TintMap : Component
{
    /// <summary>Stretched over the place of the sprite; none for the sprite's own picture.</summary>
    public Texture? tintMapTexture;

    /// <summary>Multiplied into every colour of the picture.</summary>
    public Color colorModifier = new(1, 1, 1);

    /// <summary>The picture itself is not seen.</summary>
    public bool disableRenderer = true;

    private SpriteRenderer? _renderer;
    private Texture? _actualTexture;

    public override void OnWake()
    {
        _renderer = GameObject.Get<SpriteRenderer>();
        AssignTexture(tintMapTexture);
        if (disableRenderer && _renderer != null)
            _renderer.Enabled = false;
    }

    public void AssignTexture(Texture? newTexture) =>
        _actualTexture = newTexture.OrNull() ?? _renderer.OrNull()?.Sprite.OrNull()?.Texture;

    /// <summary>The colour for something at a position, with the opacity that it has.</summary>
    public Color GetColorData(Vector2 position, float intensity, float alpha)
    {
        Color tint = Sample(position);
        return new Color(
            Maths.Lerp(1, tint.R * colorModifier.R, intensity),
            Maths.Lerp(1, tint.G * colorModifier.G, intensity),
            Maths.Lerp(1, tint.B * colorModifier.B, intensity),
            alpha
        );
    }

    private Color Sample(Vector2 position)
    {
        if (!_actualTexture.Alive() || !_renderer.Alive())
            return new Color(1, 1, 1);
        Bounds bounds = _renderer.Bounds;
        Vector2 half = bounds.Extents.AsVector2(),
            offset = position - bounds.Center.AsVector2();
        bool isInside = MathF.Abs(offset.X) < half.X && MathF.Abs(offset.Y) < half.Y;
        return isInside ? _actualTexture.Sample((offset + half) / (half * 2)) : new Color(1, 1, 1);
    }
}

namespace TLW;

/// <summary>
/// A texture laid over the scene that tints the sprites in front of it: lamplight, shade, the glow of a fire. It covers its
/// object's sprite, or its object's mesh, which then needs a mesh collider.
/// </summary>
public class TintMap : Component
{
    private const float RayLength = 0.001f;

    /// <summary>None for the texture of the sprite or of the mesh's material.</summary>
    public Texture? tintMapTexture;

    /// <summary>Multiplied into every colour of the texture. Its alpha is ignored.</summary>
    public Color colorModifier = new(1, 1, 1);

    /// <summary>The map itself is not drawn.</summary>
    public bool disableRenderer = true;

    private Renderer? _renderer;
    private Texture? _actualTexture;

    public override void OnWake()
    {
        _renderer = GameObject.Get<Renderer>();
        AssignTexture(tintMapTexture);
        if (disableRenderer && _renderer != null)
            _renderer.Enabled = false;
    }

    public void AssignTexture(Texture? newTexture)
    {
        if (newTexture.Alive())
            _renderer?.GetOwnMaterial(0)?.Texture = newTexture;
        _actualTexture = newTexture.OrNull()
            ?? (_renderer as SpriteRenderer)?.Sprite.OrNull()?.Texture
            ?? _renderer?.GetMaterial(0)?.Texture;
    }

    /// <summary>
    /// The colour for a sprite at a position. The sprite keeps its alpha: the result is fed back in every frame, so any factor
    /// below 1 would fade it away.
    /// </summary>
    public Color GetColorData(Vector2 position, float intensity, float alpha)
    {
        if (!_actualTexture.Alive() || intensity <= 0)
            return Blend(new Color(1, 1, 1), intensity, alpha);
        if (FindCoordinate(position) is not { } coordinate)
            return colorModifier with { A = alpha };
        return Blend(_actualTexture.Sample(coordinate), intensity, alpha);
    }

    private Color Blend(Color tint, float intensity, float alpha) =>
        new(
            Maths.Lerp(1, tint.R * colorModifier.R, intensity),
            Maths.Lerp(1, tint.G * colorModifier.G, intensity),
            Maths.Lerp(1, tint.B * colorModifier.B, intensity),
            alpha
        );

    /// <summary>The texture coordinate at a position; null outside the map.</summary>
    private Vector2? FindCoordinate(Vector2 position)
    {
        if (_renderer is not SpriteRenderer { Bounds: var bounds })
        {
            Ray ray = new(new Vector3(position, Transform.Position.Z - RayLength / 2), Vector3.UnitZ);
            return Physics3D.First(ray, RayLength, layers: -1, out Hit3D hit) ? hit.Coordinate : null;
        }

        Vector2 half = bounds.Extents.AsVector2();
        Vector2 offset = position - bounds.Center.AsVector2();
        bool isInside = MathF.Abs(offset.X) < half.X && MathF.Abs(offset.Y) < half.Y;
        return isInside ? (offset + half) / (half * 2) : null;
    }
}

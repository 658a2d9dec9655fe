namespace Ferrow;

/// <summary>
/// How a surface looks: a ".material.json" file, a part of a model, or written in place where a renderer lists it.
/// <code>{ "color": "#C08040", "texture": "Art/planks" }</code>
/// </summary>
public class Material : FerrowObject
{
    /// <summary>What <see cref="Copy"/> appends to the name.</summary>
    public const string CopySuffix = " (Instance)";

    /// <summary>Multiplies the texture. Values above 1 brighten a lit surface, at most to the texture's own colours.</summary>
    public Color Color { get; set; } = new(1, 1, 1);

    /// <summary>The base colour texture, which repeats; null for a plain colour.</summary>
    public Texture? Texture { get; set; }

    /// <summary>Shows its colours whatever the lights.</summary>
    public bool IsUnlit { get; set; }

    /// <summary>Blends by the texture's alpha. A <see cref="Color"/> with an alpha below 1 blends in any case.</summary>
    public bool IsTransparent { get; set; }

    /// <summary>Turns back-face culling off.</summary>
    public bool IsDoubleSided { get; set; }

    internal bool Blends => IsTransparent || Color.A < 1;

    /// <summary>The texture for "_MainTex"; null for any other property.</summary>
    public Texture? GetTexture(string property) => IsTextureProperty(property) ? Texture : null;

    /// <summary>Sets "_MainTex"; a property that materials lack is ignored.</summary>
    public void SetTexture(string property, Texture? value)
    {
        if (IsTextureProperty(property))
            Texture = value;
    }

    /// <summary>The colour for "_Color" and "_BaseColor"; null for any other property.</summary>
    public Color? GetColor(string property) => IsColorProperty(property) ? Color : null;

    /// <summary>Sets "_Color" or "_BaseColor"; a property that materials lack is ignored.</summary>
    public void SetColor(string property, Color value)
    {
        if (IsColorProperty(property))
            Color = value;
    }

    /// <summary>An instance that can be changed without changing this one.</summary>
    public Material Copy()
    {
        Material copy = Copier.Clone(this);
        copy.Name = Name + CopySuffix;
        return copy;
    }

    private static bool IsTextureProperty(string property) => property == "_MainTex";

    private static bool IsColorProperty(string property) => property is "_Color" or "_BaseColor";
}

namespace TLW;

/// <summary>Brightens one renderer for a <see cref="Highlight"/>: a sprite directly, anything else through its materials.</summary>
internal sealed class Brightener(Renderer renderer)
{
    private readonly Dictionary<Material, Color> _originalColors = [];

    public void Apply(float brightness, string colorProperty)
    {
        if (renderer is SpriteRenderer sprite)
        {
            sprite.Brightness = brightness;
            return;
        }

        for (int i = 0; i < renderer.MaterialCount; i++)
        {
            if (renderer.GetOwnMaterial(i) is not { } material || material.GetColor(colorProperty) is not { } present)
                continue;
            // Recorded by material, so that one that an action has swapped in does not get its predecessor's colour.
            _originalColors.TryAdd(material, present);
            Color color = _originalColors[material];
            material.SetColor(
                colorProperty,
                new Color(color.R * brightness, color.G * brightness, color.B * brightness, color.A)
            );
        }
    }
}

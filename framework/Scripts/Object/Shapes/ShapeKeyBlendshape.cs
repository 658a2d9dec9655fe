namespace TLW;

/// <summary>One blend shape (morph target) of a mesh that a <see cref="ShapeKey"/> drives.</summary>
public class ShapeKeyBlendshape
{
    public int index;

    /// <summary>In percent of the key's value.</summary>
    public float relativeIntensity = 100;
}

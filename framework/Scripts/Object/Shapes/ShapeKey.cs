namespace TLW;

/// <summary>One pose of a <see cref="ShapeGroup"/>, such as a smile. Its value is a weight from 0 to 100.</summary>
public class ShapeKey
{
    public int ID;
    public string label = "";
    public List<ShapeKeyBlendshape>? blendshapes;

    /// <summary>Short for a list of this one blend shape at full intensity.</summary>
    public int index = -1;

    public float value;
    public float targetValue;

    public ShapeKey() { }

    public ShapeKey(int[] idArray) => ID = NewID.For(idArray);

    /// <summary>The value at the start of the current transition.</summary>
    public float InitialValue { get; private set; }

    public void ResetInitialValue() => InitialValue = value;

    /// <summary>Where several keys drive one blend shape, the largest weight wins.</summary>
    public void SetValue(float newValue, Dictionary<int, float> weights)
    {
        value = newValue;
        foreach (ShapeKeyBlendshape shape in Upgrade())
        {
            float weight = shape.relativeIntensity * value / 100;
            if (!weights.TryGetValue(shape.index, out float other) || weight > other)
                weights[shape.index] = weight;
        }
    }

    private List<ShapeKeyBlendshape> Upgrade()
    {
        if (blendshapes is null || index >= 0)
        {
            blendshapes = [new ShapeKeyBlendshape { index = Math.Max(index, 0) }];
            index = -1;
        }
        return blendshapes;
    }
}

using System.Numerics;

namespace Ferrow;

/// <summary>A bone in its set-up pose, in pixels and degrees relative to its parent.</summary>
internal sealed class SkeletonBone
{
    /// <summary>The number of pose values per bone: x, y, angle, x scale and y scale.</summary>
    public const int Numbers = 5;

    public string Name = "";
    public string? Parent;
    public float X;
    public float Y;
    public float Angle;
    public float ScaleX = 1;
    public float ScaleY = 1;

    /// <summary>The parent's index in the list of bones, or -1.</summary>
    internal int ParentIndex { get; set; } = -1;

    /// <summary>The bone's local-to-parent matrix for the given pose values.</summary>
    public static Matrix3x2 Place(ReadOnlySpan<float> numbers)
    {
        (float sin, float cos) = MathF.SinCos(numbers[2] * (MathF.PI / 180));
        return new Matrix3x2(cos * numbers[3], sin * numbers[3], -sin * numbers[4], cos * numbers[4], numbers[0], numbers[1]);
    }

    public void Write(Span<float> numbers)
    {
        numbers[0] = X;
        numbers[1] = Y;
        numbers[2] = Angle;
        numbers[3] = ScaleX;
        numbers[4] = ScaleY;
    }
}

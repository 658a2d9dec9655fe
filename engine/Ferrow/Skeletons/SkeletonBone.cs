using System.Numerics;

namespace Ferrow;

/// <summary>A joint in its set-up pose. The numbers are pixels and degrees, measured in the parent.</summary>
internal sealed class SkeletonBone
{
    /// <summary>How many numbers of a pose a bone takes: x, y, angle, scale in x and in y.</summary>
    public const int Numbers = 5;

    public string Name = "";
    public string? Parent;
    public float X;
    public float Y;
    public float Angle;
    public float ScaleX = 1;
    public float ScaleY = 1;

    /// <summary>The parent's place in the list of bones, or -1.</summary>
    internal int ParentIndex { get; set; } = -1;

    /// <summary>From the bone's own space to its parent's, by the numbers of a pose.</summary>
    public static Matrix3x2 Place(ReadOnlySpan<float> numbers)
    {
        (float sin, float cos) = MathF.SinCos(numbers[2] * (MathF.PI / 180));
        return new Matrix3x2(cos * numbers[3], sin * numbers[3], -sin * numbers[4], cos * numbers[4], numbers[0], numbers[1]);
    }

    public void Write(Span<float> numbers) =>
        (numbers[0], numbers[1], numbers[2], numbers[3], numbers[4]) = (X, Y, Angle, ScaleX, ScaleY);
}

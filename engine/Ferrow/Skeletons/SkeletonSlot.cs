using System.Numerics;

namespace Ferrow;

/// <summary>A place in the drawing order that shows one of its pictures at a time.</summary>
internal sealed class SkeletonSlot
{
    /// <summary>How many numbers of a pose a slot takes: red, green, blue and opacity.</summary>
    public const int Numbers = 4;

    public string Name = "";

    /// <summary>What it hangs on; the bone of the slot's name when left out.</summary>
    public string? Bone;
    public List<SkeletonPicture> Pictures = [];

    /// <summary>The picture of the set-up pose: the first one when left out, none when empty.</summary>
    public string? Picture;
    public Color Color = new(1, 1, 1);

    /// <summary>A picture's place in the slot's list, or -1 for the empty name.</summary>
    public int Find(string picture)
    {
        int index = Pictures.FindIndex(it => it.CalledName == picture);
        return index >= 0 || picture == "" ? index : throw new FormatException($"{Name} has no picture \"{picture}\"");
    }

    /// <summary>Ties its pictures to the bones as they stand in the set-up pose.</summary>
    public void Attach(SkeletonData data, ReadOnlySpan<Matrix3x2> bones)
    {
        int bone = data.FindBone(Bone ?? Name);
        foreach (SkeletonPicture picture in Pictures)
            picture.Attach(data, bone, bones);
    }

    public void Write(Span<float> numbers) =>
        (numbers[0], numbers[1], numbers[2], numbers[3]) = (Color.R, Color.G, Color.B, Color.A);
}

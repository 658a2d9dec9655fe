using System.Numerics;

namespace Ferrow;

/// <summary>A position in the draw order that shows one of its pictures at a time.</summary>
internal sealed class SkeletonSlot
{
    /// <summary>The number of pose values per slot: red, green, blue and alpha.</summary>
    public const int Numbers = 4;

    public string Name = "";

    /// <summary>The bone that it is attached to; defaults to the bone with the slot's name.</summary>
    public string? Bone;
    public List<SkeletonPicture> Pictures = [];

    /// <summary>The picture of the set-up pose: the first one when left out, none when empty.</summary>
    public string? Picture;
    public Color Color = new(1, 1, 1);

    /// <summary>A picture's index in the slot's list, or -1 for the empty name.</summary>
    public int Find(string picture)
    {
        int index = Pictures.FindIndex(it => it.CalledName == picture);
        // A picture whose file is damaged has lost its name, and shows nothing.
        if (index < 0)
            index = Pictures.FindIndex(it => it.CalledName == "");
        return index >= 0 || picture == "" ? index : throw new FormatException($"{Name} has no picture \"{picture}\"");
    }

    /// <summary>Binds its pictures to the bones in their set-up pose.</summary>
    public void Attach(SkeletonData data, ReadOnlySpan<Matrix3x2> bones)
    {
        int bone = data.FindBone(Bone ?? Name);
        foreach (SkeletonPicture picture in Pictures)
            picture.Attach(data, bone, bones);
    }

    public void Write(Span<float> numbers)
    {
        numbers[0] = Color.R;
        numbers[1] = Color.G;
        numbers[2] = Color.B;
        numbers[3] = Color.A;
    }
}

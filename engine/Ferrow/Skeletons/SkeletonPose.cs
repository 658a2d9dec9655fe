using System.Numerics;
using System.Runtime.InteropServices;

namespace Ferrow;

/// <summary>A skeleton's pose: the values of its bones and slots, the slots' pictures and their draw order.</summary>
internal sealed class SkeletonPose(SkeletonData data)
{
    private readonly float[] _next = new float[data.SetUp.Length];
    private readonly Vector2[] _shifts = new Vector2[data.Bones.Count];

    public float[] Numbers { get; } = [.. data.SetUp];
    public int[] Pictures { get; } = [.. data.SetUpPictures];
    public int[] Order { get; private set; } = data.SetUpOrder;

    /// <summary>Samples these clips, blending each over the previous ones by its cross-fade weight.</summary>
    public void Take(List<SkeletonEntry> entries)
    {
        if (entries.Count == 0)
            data.SetUp.CopyTo(Numbers, 0);
        else
            Mix(entries);
        for (int bone = 0; bone < _shifts.Length; bone++)
        {
            Numbers[bone * SkeletonBone.Numbers] += _shifts[bone].X;
            Numbers[bone * SkeletonBone.Numbers + 1] += _shifts[bone].Y;
        }
    }

    /// <summary>Offsets a bone on top of the animation. False if the offset is unchanged.</summary>
    public bool Shift(int bone, Vector2 by)
    {
        if (_shifts[bone] == by)
            return false;
        _shifts[bone] = by;
        return true;
    }

    private void Mix(List<SkeletonEntry> entries)
    {
        Read(entries[0], Numbers);
        foreach (SkeletonEntry entry in CollectionsMarshal.AsSpan(entries)[1..])
        {
            Read(entry, _next);
            float cover = entry.Cover;
            for (int i = 0; i < Numbers.Length; i++)
                Numbers[i] += (_next[i] - Numbers[i]) * cover;
        }
        // Pictures and draw order cannot be blended, so the newest clip decides at once.
        ReadPictures(entries[^1]);
    }

    private void Read(SkeletonEntry entry, float[] into)
    {
        data.SetUp.CopyTo(into, 0);
        float time = entry.ClipTime;
        foreach ((int number, Curve curve) in entry.Clip.Motion.Curves)
            into[number] = curve.At(time);
    }

    private void ReadPictures(SkeletonEntry entry)
    {
        SkeletonMotion motion = entry.Clip.Motion;
        float time = entry.ClipTime;
        data.SetUpPictures.CopyTo(Pictures, 0);
        foreach (SlotMotion slot in motion.Slots)
            Pictures[slot.Slot] = slot.PictureAt(time, Pictures[slot.Slot]);
        Order = data.SetUpOrder;
        foreach (OrderKey key in motion.Order)
            if (key.Time <= time)
                Order = key.All;
    }
}

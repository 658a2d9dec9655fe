using System.Numerics;
using System.Runtime.Serialization;

namespace Ferrow;

/// <summary>A cut-out character: its images, bones and clips. FORMAT.md describes the file.</summary>
public sealed class SkeletonData : FerrowObject
{
    private readonly List<SkeletonEvent> _events = [];
    private readonly float _pixelsPerUnit = 100;
    private List<SkeletonBone> _bones = [];
    private List<SkeletonSlot> _slots = [];
    private List<SkeletonMotion> _motions = [];

    [DataMember(Name = "pixelsPerUnit")]
    internal float PixelsPerUnit
    {
        get => _pixelsPerUnit;
        init => _pixelsPerUnit = value > 0 ? value : throw new FormatException("it must be above 0");
    }

    /// <summary>Seconds of cross-fade from one clip to the next, unless an entry says otherwise.</summary>
    [DataMember(Name = "mix")]
    public float DefaultMix { get; internal init; } = 0.2f;

    /// <summary>Its animations, in file order.</summary>
    public IReadOnlyList<SkeletonClip> Clips { get; private init; } = [];

    /// <summary>The events that its clips can raise, in order of first appearance in the file.</summary>
    public IReadOnlyList<SkeletonEvent> Events => _events;

    // Each of these depends on those before it, and is validated and linked to them when it is set.

    [DataMember(Name = "bones")]
    internal List<SkeletonBone> Bones
    {
        get => _bones;
        init
        {
            _bones = value;
            for (int i = 0; i < value.Count; i++)
            {
                if (value[i].Parent is not { } parent)
                    continue;
                value[i].ParentIndex = value.FindIndex(0, i, it => it.Name == parent);
                if (value[i].ParentIndex < 0)
                    throw new FormatException($"{value[i].Name}: no bone before it is called \"{parent}\"");
            }

            // Setting the slots builds the set-up pose, which a file without any slots needs as well.
            Slots = [];
        }
    }

    [DataMember(Name = "slots")]
    internal List<SkeletonSlot> Slots
    {
        get => _slots;
        init
        {
            _slots = value;
            SetUp = new float[_bones.Count * SkeletonBone.Numbers + value.Count * SkeletonSlot.Numbers];
            for (int i = 0; i < _bones.Count; i++)
                _bones[i].Write(SetUp.AsSpan(i * SkeletonBone.Numbers));
            for (int i = 0; i < value.Count; i++)
                value[i].Write(SetUp.AsSpan(_bones.Count * SkeletonBone.Numbers + i * SkeletonSlot.Numbers));

            var places = new Matrix3x2[_bones.Count];
            PlaceBones(SetUp, Matrix3x2.Identity, places);
            foreach (SkeletonSlot slot in value)
                Build(slot.Name, () => slot.Attach(this, places));
            SetUpPictures =
            [
                .. value.Select(static slot =>
                    slot.Picture is { } name ? slot.Find(name)
                    : slot.Pictures.Count > 0 ? 0
                    : -1
                ),
            ];
            SetUpOrder = [.. Enumerable.Range(0, value.Count)];
        }
    }

    [DataMember(Name = "clips")]
    internal List<SkeletonMotion> Motions
    {
        get => _motions;
        init
        {
            _motions = value;
            foreach (SkeletonMotion motion in value)
                Build(motion.Name, () => motion.Prepare(this, FindEvent));
            Clips = [.. value.Select(static motion => new SkeletonClip(motion.Name, motion.Duration) { Motion = motion })];
        }
    }

    /// <summary>The values of the set-up (bind) pose: those of each bone, then those of each slot.</summary>
    internal float[] SetUp { get; private init; } = [];

    /// <summary>The picture that each slot shows in the set-up pose, or -1.</summary>
    internal int[] SetUpPictures { get; private init; } = [];

    /// <summary>The slots from back to front.</summary>
    internal int[] SetUpOrder { get; private init; } = [];

    internal int FindBone(string name) => Need(_bones.FindIndex(it => it.Name == name), "bone", name);

    internal int FindSlot(string name) => Need(_slots.FindIndex(it => it.Name == name), "slot", name);

    /// <summary>Computes the bone matrices of a pose.</summary>
    internal void PlaceBones(ReadOnlySpan<float> numbers, Matrix3x2 root, Span<Matrix3x2> places)
    {
        for (int i = 0; i < _bones.Count; i++)
        {
            int parent = _bones[i].ParentIndex;
            places[i] = SkeletonBone.Place(numbers[(i * SkeletonBone.Numbers)..]) * (parent < 0 ? root : places[parent]);
        }
    }

    private SkeletonEvent FindEvent(string name)
    {
        if (_events.Find(it => it.Name == name) is { } known)
            return known;
        _events.Add(new SkeletonEvent(name));
        return _events[^1];
    }

    /// <summary>Runs a build step and adds the file section's name to any error.</summary>
    private static void Build(string part, Action build)
    {
        try
        {
            build();
        }
        catch (FormatException exception)
        {
            throw new FormatException($"{part}: {exception.Message}");
        }
    }

    private static int Need(int index, string kind, string name) =>
        index >= 0 ? index : throw new FormatException($"no {kind} is called \"{name}\"");
}

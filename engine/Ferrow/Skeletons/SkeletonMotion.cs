/*
 * Turns a clip's keys into curves that SkeletonPose samples by value number. Prepare resolves the
 * names of bones and slots to indexes and must run before a pose reads the clip. Pictures and draw
 * order get no curves: the pose looks them up in Slots and Order, which Prepare also readies.
 */
namespace Ferrow;

/// <summary>
/// A clip as the file describes it, and the curves built from it. They are indexed like a pose's values: see
/// <see cref="SkeletonData.SetUp"/>.
/// </summary>
internal sealed class SkeletonMotion
{
    public string Name = "";

    /// <summary>Seconds; the time of the last key when left out.</summary>
    public float Duration;
    public List<BoneMotion> Bones = [];
    public List<SlotMotion> Slots = [];
    public List<OrderKey> Order = [];
    public List<EventKey> Events = [];

    /// <summary>
    /// Number is the index into a pose's values. A value without a curve keeps its set-up value,
    /// which the pose copies in first.
    /// </summary>
    internal (int Number, Curve Curve)[] Curves { get; private set; } = [];
    internal EventSchedule<SkeletonEvent> EventSchedule { get; private set; } = null!;

    internal void Prepare(SkeletonData data, Func<string, SkeletonEvent> findEvent)
    {
        IEnumerable<float> times = Bones
            .SelectMany(static it => it.Keys)
            .Concat<MotionKey>(Slots.SelectMany(static it => it.Keys))
            .Select(static key => key.Time);
        // A written duration can only be extended: 1 with a last key at 1.5 becomes 1.5. Appending
        // it also keeps Max from throwing when there are no keys. The curves below need the final
        // value.
        Duration = times
            .Concat(Order.Select(static key => key.Time))
            .Concat(Events.Select(static key => key.Time))
            .Append(Duration)
            .Max();

        List<(int, Curve)> curves = [];
        foreach (BoneMotion motion in Bones)
        {
            int index = data.FindBone(motion.Name),
                first = index * SkeletonBone.Numbers;
            SkeletonBone bone = data.Bones[index];
            // Bone keys are relative to the set-up pose: position and angle are added, scale is
            // multiplied. An X of 10 with a key of 3 gives 13; a scale of 2 with a key of 0.5
            // gives 1.
            Add(first, motion.Keys, key => bone.X + key.X);
            Add(first + 1, motion.Keys, key => bone.Y + key.Y);
            Add(first + 2, motion.Keys, key => bone.Angle + key.Angle);
            Add(first + 3, motion.Keys, key => bone.ScaleX * key.ScaleX);
            Add(first + 4, motion.Keys, key => bone.ScaleY * key.ScaleY);
        }
        foreach (SlotMotion motion in Slots)
        {
            // This sets motion.Slot, which the next line needs.
            motion.Prepare(data);
            int first = data.Bones.Count * SkeletonBone.Numbers + motion.Slot * SkeletonSlot.Numbers;
            // Colours replace the set-up colour instead of adjusting it. A key without one yields
            // null for all four channels.
            Add(first, motion.Keys, static key => key.Color?.R);
            Add(first + 1, motion.Keys, static key => key.Color?.G);
            Add(first + 2, motion.Keys, static key => key.Color?.B);
            Add(first + 3, motion.Keys, static key => key.Color?.A);
        }
        foreach (OrderKey key in Order)
            key.Prepare(data);
        Curves = [.. curves];
        EventSchedule = new EventSchedule<SkeletonEvent>(Events.Select(key => ((double)key.Time, findEvent(key.Name))));

        void Add<TKey>(int number, List<TKey> keys, Func<TKey, float?> value)
            where TKey : MotionKey
        {
            if (MotionKey.Connect(keys, value, Duration) is { } curve)
                curves.Add((number, curve));
        }
    }
}

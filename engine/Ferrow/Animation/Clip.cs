using System.Numerics;
using System.Runtime.Serialization;

namespace Ferrow;

/// <summary>
/// An animation clip: keyframes for an object and its children, addressed by path:
/// <code>
/// { "wrap": "Loop", "parts": [
///     { "path": "Sign", "keys": [ { "time": 0, "angle": -4 }, { "time": 1, "angle": 4 }, { "time": 2, "angle": -4 } ] },
///     { "path": "Light", "frames": [ "Art/lamp:lamp_0", "Art/lamp:lamp_1" ], "rate": 8 } ],
///   "events": [ { "time": 1, "send": "Creak" } ] }
/// </code>
/// Keys set "x", "y", "z", "angle", "scaleX", "scaleY", "scaleZ", "opacity", "rotation" (three angles) and "shapes" (blend
/// shape weights) as the object itself has them, and may say with "curve" how to interpolate to the next key: see
/// <see cref="KeyCurve"/>. The animations of a model are clips too: "Models/Hero:Walk".
/// </summary>
public sealed class Clip : FerrowObject
{
    private static readonly (ClipProperty Property, Func<ClipKey, float?> Number)[] _numbers =
    [
        (ClipProperty.X, static key => key.X),
        (ClipProperty.Y, static key => key.Y),
        (ClipProperty.Z, static key => key.Z),
        (ClipProperty.Angle, static key => key.Angle),
        (ClipProperty.ScaleX, static key => key.ScaleX),
        (ClipProperty.ScaleY, static key => key.ScaleY),
        (ClipProperty.Opacity, static key => key.Opacity),
        (ClipProperty.ScaleZ, static key => key.ScaleZ),
        (ClipProperty.RotationX, static key => key.Rotation?.X),
        (ClipProperty.RotationY, static key => key.Rotation?.Y),
        (ClipProperty.RotationZ, static key => key.Rotation?.Z),
        (ClipProperty.RotationW, static key => key.Rotation?.W),
    ];

    private List<ClipEvent> _events = [];
    private List<ClipPart> _parts = [];

    /// <summary>What it does at its end, unless the state that plays it says otherwise.</summary>
    public WrapMode Wrap { get; init; }

    /// <summary>The length in seconds: up to the last key, frame or event, unless content sets a longer one.</summary>
    public float Length { get; init; }

    [DataMember(Name = "events")]
    internal List<ClipEvent> Events
    {
        get => _events;
        init
        {
            _events = value;
            EventSchedule = new EventSchedule<ClipEvent>(value.Select(static it => ((double)it.Time, it)));
            foreach (ClipEvent it in value)
                Length = Math.Max(Length, it.Time);
        }
    }

    [DataMember(Name = "parts")]
    internal List<ClipPart> Parts
    {
        get => _parts;
        init
        {
            _parts = value;
            if (value.Exists(static part => part.Rate <= 0))
                throw new FormatException("a rate must be above 0");
            foreach (ClipPart part in value)
                Length = Math.Max(Length, part.Length);
            Channels = [.. value.SelectMany(FindChannels)];
        }
    }

    internal EventSchedule<ClipEvent> EventSchedule { get; private init; } = new([]);
    internal ClipChannel[] Channels { get; init; } = [];

    private IEnumerable<ClipChannel> FindChannels(ClipPart part)
    {
        TakeShortTurns(part.Keys);
        foreach ((ClipProperty property, Func<ClipKey, float?> number) in _numbers)
            if (MotionKey.Connect(part.Keys, number, Length) is { } curve)
                yield return new ClipChannel(part.Path, property, curve);
        int shapeCount = part.Keys.Select(static key => key.Shapes.Count).DefaultIfEmpty().Max();
        foreach (int shape in Enumerable.Range(0, shapeCount))
            if (MotionKey.Connect(part.Keys, key => shape < key.Shapes.Count ? key.Shapes[shape] : null, Length) is { } curve)
                yield return new ClipChannel(part.Path, ClipProperty.FirstShape + shape, curve);
    }

    /// <summary>Of the two quaternions of each rotation, picks the one nearer to the key before.</summary>
    private static void TakeShortTurns(List<ClipKey> keys)
    {
        Quaternion before = Quaternion.Identity;
        foreach (ClipKey key in keys)
            if (key.Rotation is { } rotation)
                key.Rotation = before = Quaternion.Dot(before, rotation) < 0 ? -rotation : rotation;
    }
}

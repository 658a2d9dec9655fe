/*
 * Reads each channel of a glTF animation into a track of keys, each holding its numbers as an
 * array, and then splits the track into one curve per number. Vectors and rotations are mirrored
 * as they are read, so all later steps work in mirrored coordinates. Rotations take two more
 * steps, whose order matters: signs are settled first, because the tangents of the arc are
 * computed from the final values.
 */
using System.Numerics;
using SharpGLTF.Schema2;

namespace Ferrow;

/// <summary>Converts a glTF animation into a clip: one curve for each number that it moves.</summary>
internal static class ModelClips
{
    /// <param name="pathOf">A node's path below the model's root; null for a node outside its scene.</param>
    public static Clip Read(Animation animation, WrapMode wrap, Func<Node, string?> pathOf)
    {
        List<ClipChannel> channels = [];
        foreach (AnimationChannel channel in animation.Channels)
        {
            if (channel.TargetNode is not { } node || pathOf(node) is not { } path)
                continue;
            // The curves are built lazily, so a bad key throws in this loop. Curves without keys
            // are dropped because the clip's length reads the last key of each.
            foreach ((ClipProperty property, Curve curve) in ReadChannel(channel))
                if (curve.Keys.Count > 0)
                    channels.Add(new ClipChannel(path, property, curve));
        }
        return new Clip
        {
            Name = ModelImporter.NameOf(animation),
            Wrap = wrap,
            Length = channels.Select(static channel => channel.Curve.Keys[^1].Time).DefaultIfEmpty().Max(),
            Channels = [.. channels],
        };
    }

    private static IEnumerable<(ClipProperty, Curve)> ReadChannel(AnimationChannel channel)
    {
        switch (channel.TargetNodePath)
        {
            case PropertyPath.translation:
                Track places = Track.Of(channel.GetTranslationSampler(), static it => Numbers(ModelSpace.Mirror(it)));
                return places.Split(ClipProperty.X, ClipProperty.Y, ClipProperty.Z);
            case PropertyPath.scale:
                return Track
                    .Of(channel.GetScaleSampler(), Numbers)
                    .Split(ClipProperty.ScaleX, ClipProperty.ScaleY, ClipProperty.ScaleZ);
            case PropertyPath.rotation:
                Track turns = Track.Of(channel.GetRotationSampler(), static it => Numbers(ModelSpace.Mirror(it)));
                turns.TakeShortTurns(ModelSpace.Mirror(channel.TargetNode.LocalTransform.GetDecomposed().Rotation));
                return turns
                    .WithEvenTurns()
                    .Split(ClipProperty.RotationX, ClipProperty.RotationY, ClipProperty.RotationZ, ClipProperty.RotationW);
            case PropertyPath.weights:
                // Weights become percentages: 0.5 gives 50.
                Track weights = Track.Of(channel.GetMorphSampler(), static it =>
                    Array.ConvertAll(it, static weight => weight * 100)
                );
                // The first key decides how many shapes there are; a track without keys gives no
                // curves.
                int count = weights.Keys.FirstOrDefault()?.Value.Length ?? 0;
                return weights.Split([.. Enumerable.Range(0, count).Select(static shape => ClipProperty.FirstShape + shape)]);
            default:
                return [];
        }
    }

    private static float[] Numbers(Vector3 vector) => [vector.X, vector.Y, vector.Z];

    private static float[] Numbers(Quaternion rotation) => [rotation.X, rotation.Y, rotation.Z, rotation.W];

    /// <summary>The tangents are empty unless the track is a cubic spline.</summary>
    private sealed record TrackKey(float Time, float[] Value, float[] In, float[] Out);

    private sealed record Track(AnimationInterpolationMode Mode, TrackKey[] Keys)
    {
        /// <summary>
        /// The same conversion is applied to values and tangents, so it must be linear: a scaled or
        /// mirrored value needs its slope scaled or mirrored alike.
        /// </summary>
        public static Track Of<T>(IAnimationSampler<T> sampler, Func<T, float[]> numbers)
        {
            IEnumerable<TrackKey> keys =
                sampler.InterpolationMode == AnimationInterpolationMode.CUBICSPLINE
                    ? sampler
                        .GetCubicKeys()
                        .Select(key => new TrackKey(
                            key.Key,
                            numbers(key.Value.Value),
                            numbers(key.Value.TangentIn),
                            numbers(key.Value.TangentOut)
                        ))
                    : sampler.GetLinearKeys().Select(key => new TrackKey(key.Key, numbers(key.Value), [], []));
            return new Track(sampler.InterpolationMode, [.. keys]);
        }

        /// <summary>
        /// Of the two quaternions of each rotation, picks the one nearer to the key before. Starting from the rest pose keeps
        /// all clips of a model in one hemisphere, so that they can be blended number by number. The keys of a spline stay
        /// together, for it may turn by more than half a circle from one to the next.
        /// </summary>
        public void TakeShortTurns(Quaternion rest)
        {
            float[] before = Numbers(rest);
            bool isOpposite = false;
            foreach (TrackKey key in Keys)
            {
                // The first key is compared with the rest pose, later ones with the key before as
                // already flipped. After rest (0, 0, 0, 1), a key (0, 0, 0, -1) is negated. A
                // spline keeps the first key's choice throughout, and its tangents are negated
                // with the values.
                if (key == Keys[0] || Mode != AnimationInterpolationMode.CUBICSPLINE)
                    isOpposite = Vector4.Dot(new Vector4(before), new Vector4(key.Value)) < 0;
                if (isOpposite)
                    foreach (float[] numbers in (float[][])[key.Value, key.In, key.Out])
                        for (int i = 0; i < numbers.Length; i++)
                            numbers[i] = -numbers[i];
                before = key.Value;
            }
        }

        /// <summary>
        /// Linear rotations turn at an even speed (slerp), which straight lines between the numbers do not: here they get the
        /// tangents of the arc.
        /// </summary>
        public Track WithEvenTurns()
        {
            if (Mode != AnimationInterpolationMode.LINEAR)
                return this;
            // The first key's incoming and the last key's outgoing tangent stay zero; the curve
            // holds its end values there and does not use them.
            TrackKey[] keys = [.. Keys.Select(static key => key with { In = new float[4], Out = new float[4] })];
            for (int i = 0; i + 1 < keys.Length; i++)
            {
                Vector4 from = new(keys[i].Value);
                Vector4 to = new(keys[i + 1].Value);
                float seconds = keys[i + 1].Time - keys[i].Time;
                // Rounding can push the product just past 1, for which Acos would return NaN.
                float cosine = Math.Clamp(Vector4.Dot(from, to), -1, 1);
                float angle = MathF.Acos(cosine);
                // Keys at the same time have no speed; their tangents stay zero instead of being
                // divided by zero.
                if (seconds <= 0)
                    continue;
                // These are the derivatives of slerp at both ends, per second. From (0, 0, 0, 1)
                // to (0, 0, 0.707, 0.707) in one second the angle is 0.785 and the speed 1.11, so
                // the outgoing tangent is (0, 0, 0.785, 0). For tiny angles, angle / sin(angle)
                // tends to 1, which avoids 0 / 0. Neighbouring keys never have a negative product
                // after the sign step, so the sine cannot vanish at a half circle.
                float speed = angle > 0.001f ? angle / MathF.Sin(angle) / seconds : 1 / seconds;
                ((to - from * cosine) * speed).CopyTo(keys[i].Out);
                ((to * cosine - from) * speed).CopyTo(keys[i + 1].In);
            }
            // The new mode makes CurveOf use these tangents instead of straight slopes.
            return new Track(AnimationInterpolationMode.CUBICSPLINE, keys);
        }

        /// <summary>
        /// A property's position in the list is the index of its number in each key.
        /// </summary>
        public IEnumerable<(ClipProperty, Curve)> Split(params ClipProperty[] properties) =>
            properties.Select((property, number) => (property, CurveOf(number)));

        private Curve CurveOf(int number)
        {
            var curve = new Curve();
            for (int i = 0; i < Keys.Length; i++)
            {
                TrackKey key = Keys[i];
                // The sum is not finite if either the time or the value is not, so one test covers
                // both.
                if (!float.IsFinite(key.Time + key.Value[number]))
                    throw new InvalidDataException("an animation has a key that is not a finite number");
                // The old value is repeated at the time of the step, so the curve stays flat until
                // then and jumps. Values 2 at 0 s and 5 at 1 s give keys 2, 2, 5: at 0.9 s the
                // curve is 2, at 1 s it is 5. Curve.At never interpolates between the two keys of
                // equal time.
                if (Mode == AnimationInterpolationMode.STEP && i > 0)
                    curve.Keys.Add(new CurveKey(key.Time, Keys[i - 1].Value[number]));
                (float arriving, float leaving) = Mode switch
                {
                    AnimationInterpolationMode.CUBICSPLINE => (key.In[number], key.Out[number]),
                    AnimationInterpolationMode.LINEAR => (SlopeAfter(i - 1, number), SlopeAfter(i, number)),
                    _ => (0, 0),
                };
                curve.Keys.Add(new CurveKey(key.Time, key.Value[number], arriving, leaving));
            }
            return curve;
        }

        /// <summary>
        /// The slope per second from this key to the next: from 2 to 6 in 0.5 s it is 8. With the
        /// same slope at both ends, the spline is a straight line. It is 0 before the first key,
        /// after the last and between keys of equal time.
        /// </summary>
        private float SlopeAfter(int key, int number) =>
            key >= 0 && key + 1 < Keys.Length && Keys[key + 1].Time > Keys[key].Time
                ? (Keys[key + 1].Value[number] - Keys[key].Value[number]) / (Keys[key + 1].Time - Keys[key].Time)
                : 0;
    }
}

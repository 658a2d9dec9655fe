/*
 * Points a character's head at the targets of the active clips, blending where two overlap. A clip
 * looks up its target by name in Create, and the mixer hands target, offset and weight to the
 * bound character in each frame. The character keeps that override until the mixer releases it.
 */
namespace TLW;

/// <summary>A timeline track that turns the bound character's head towards the targets of its clips.</summary>
public class HeadTurnTrack : Track
{
    public override TrackMixer CreateMixer(Director director) => new HeadTurnMixer();

    private sealed class HeadTurnMixer : TrackMixer
    {
        private Char? _character;

        public override void OnFrame(ReadOnlySpan<ClipInput> inputs, FerrowObject? binding)
        {
            _character = _character.OrNull() ?? TrackInputs.FindBound<Char>(binding);
            switch (TrackInputs.FindActive<HeadTurnPlayableBehaviour>(inputs, static it => it.Target.Alive()))
            {
                // Only the offset blends; the target is the second clip's from the start of the
                // overlap. Weights of 0.3 and 0.5 put the offset halfway between both and give a
                // total of 0.8.
                case ({ } first, { } second):
                    Vector3 offset = Vector3.Lerp(first.Behaviour.Offset, second.Behaviour.Offset, second.Weight);
                    float weight = MathF.Min(1, first.Weight + second.Weight);
                    _character?.SetTimelineHeadTurnOverride(second.Behaviour.Target, offset, weight);
                    break;

                case ({ } only, _):
                    _character?.SetTimelineHeadTurnOverride(only.Behaviour.Target, only.Behaviour.Offset, only.Weight);
                    break;

                // With no usable clip, as in a gap between two, the override of an earlier frame
                // must not linger.
                default:
                    OnStop();
                    break;
            }
        }

        /// <summary>
        /// Also called from OnFrame, so it can run repeatedly, or before a character was found.
        /// </summary>
        public override void OnStop() => _character.OrNull()?.ReleaseTimelineHeadTurnOverride();
    }
}

/// <summary>A clip of a <see cref="HeadTurnTrack"/>.</summary>
public class HeadTurnShot : TrackClip
{
    /// <summary>The name of the object to look at, below the director or else anywhere in its scene.</summary>
    public string headTurnTarget = "";
    public Vector3 localSpaceOffset;

    public override ClipBehaviour Create(Director director)
    {
        Transform? target = director.Find<GameObject>(headTurnTarget)?.Transform;
        // An empty name stays silent; either way the clip has no target and the mixer passes over
        // it.
        if (target is null && headTurnTarget.Length > 0)
            TLWDebug.LogWarning($"Timeline of {director.Name} cannot find a head-turn target named '{headTurnTarget}'", director);
        return new HeadTurnPlayableBehaviour(target, localSpaceOffset);
    }
}

internal sealed class HeadTurnPlayableBehaviour(Transform? target, Vector3 offset) : ClipBehaviour
{
    public Transform? Target => target;
    public Vector3 Offset => offset;
}

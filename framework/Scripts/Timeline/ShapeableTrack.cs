/*
 * Drives the shape keys of a Shapeable from timeline clips. CreateMixer supplies a ShapeableMixer,
 * whose OnFrame takes up to two weighted clips, reads each one's ShapeableShot through its
 * behaviour and sets a timeline override on the bound component. The mixer remembers the groups it
 * met so that OnStop can release their overrides.
 */
using ActiveShape = TLW.ActiveClip<TLW.ShapeablePlayableBehaviour>;

namespace TLW;

/// <summary>A timeline track that sets the keys of the bound <see cref="Shapeable"/>.</summary>
public class ShapeableTrack : Track
{
    public override TrackMixer CreateMixer(Director director) => new ShapeableMixer();

    private sealed class ShapeableMixer : TrackMixer
    {
        private readonly HashSet<int> _overriddenGroups = [];
        private Shapeable? _shapeable;

        public override void OnFrame(ReadOnlySpan<ClipInput> inputs, FerrowObject? binding)
        {
            _shapeable = _shapeable.OrNull() ?? TrackInputs.FindBound<Shapeable>(binding);
            var (first, second) = TrackInputs.FindActive<ShapeablePlayableBehaviour>(inputs, static _ => true);
            // A frame without an active clip returns here and leaves earlier overrides in place
            // until OnStop.
            if (_shapeable is null || first is not { Behaviour.Shot: var shot } active)
                return;

            // One clip sets one key. Two clips blend only within the same group, since the call
            // takes one group ID and two keys; with different groups the frame changes no
            // override.
            if (second is not { Behaviour.Shot: var otherShot } other)
                _shapeable.SetTimelineOverride(shot.groupID, shot.keyID, IntensityOf(active));
            else if (otherShot.groupID == shot.groupID)
                _shapeable.SetTimelineOverride(
                    shot.groupID,
                    shot.keyID,
                    IntensityOf(active),
                    otherShot.keyID,
                    IntensityOf(other)
                );
            else
                TLWDebug.LogWarning("Mismatching shape group IDs - cannot blend between them in Timeline", _shapeable);
            _overriddenGroups.Add(shot.groupID);
        }

        public override void OnStop()
        {
            foreach (int groupID in _overriddenGroups)
                _shapeable.OrNull()?.GetGroup(groupID)?.ReleaseTimelineOverride();
            _overriddenGroups.Clear();
        }

        /// <summary>
        /// The cast drops the fraction: weight 0.5 with intensity 75 gives 37.5, passed on as 37.
        /// </summary>
        private static int IntensityOf(ActiveShape clip) => (int)(clip.Weight * clip.Behaviour.Shot.intensity);
    }
}

/// <summary>A clip of a <see cref="ShapeableTrack"/>.</summary>
public class ShapeableShot : TrackClip
{
    public int groupID;
    public int keyID;
    public int intensity = 100;

    public override ClipBehaviour Create(Director director) => new ShapeablePlayableBehaviour(this);
}

internal sealed class ShapeablePlayableBehaviour(ShapeableShot shot) : ClipBehaviour
{
    public ShapeableShot Shot => shot;
}

using System.Runtime.Serialization;

namespace Ferrow;

/// <summary>
/// A cutscene sequence: tracks with clips, each track bound to an object by the <see cref="Director"/> that
/// plays it.
/// <code>
/// { "tracks": [
///     { "type": "AnimationTrack", "name": "Boat", "clips": [ { "name": "Harbour/boat-leaves", "start": 1, "duration": 4 } ] },
///     { "type": "SkeletonTrack", "name": "Ann", "clips": [ { "name": "wave", "start": 0.5, "duration": 3 } ] },
///     { "type": "AudioTrack", "name": "Horn", "clips": [ { "name": "Harbour/horn", "start": 1, "duration": 2, "easeOut": 0.5 } ]
/// } ] }
/// </code>
/// </summary>
public sealed class Timeline : FerrowObject
{
    [DataMember(Name = "tracks")]
    private readonly List<Track> _tracks = [];

    /// <summary>In file order; tracks of markers are among them.</summary>
    public IReadOnlyList<Track> Tracks => _tracks;

    /// <summary>The markers of all tracks, in file order.</summary>
    public IReadOnlyList<TimelineMarker> Markers => [.. _tracks.OfType<MarkerTrack>().SelectMany(static track => track.Markers)];

    /// <summary>Seconds up to the end of the last clip, or the last marker.</summary>
    internal double Duration
    {
        get
        {
            double end = 0;
            foreach (Track track in _tracks)
            {
                foreach (TrackClip clip in track.Clips)
                    end = Math.Max(end, clip.End);
                if (track is not MarkerTrack markers)
                    continue;
                foreach (TimelineMarker marker in markers.Markers)
                    end = Math.Max(end, marker.Time);
            }
            return end;
        }
    }
}

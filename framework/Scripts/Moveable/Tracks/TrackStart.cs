/*
 * Runs as a coroutine that connects a draggable to its track, places it at a set value or where it
 * snaps, and stores the track value read back from that placement.
 */
using System.Collections;

namespace TLW;

/// <summary>Puts a draggable on its track when it wakes.</summary>
internal static class TrackStart
{
    public static IEnumerator Place(Moveable_Drag draggable, DragTrack track)
    {
        track.Connect(draggable);
        if (draggable.retainOriginalTransform)
        {
            SnapWithoutChildren(draggable, track);
            yield return Wait.FrameEnd;
        }

        if (draggable.setOnStart)
            track.SetPositionAlong(draggable.trackValueOnStart, draggable);
        else
            track.SnapToTrack(draggable, true);
        draggable.trackValue = track.GetDecimalAlong(draggable);
    }

    private static void SnapWithoutChildren(Moveable_Drag draggable, DragTrack track)
    {
        // ToList reads the poses at once; a lazy query would read them after the snap has already
        // moved the children.
        var poses = draggable.Transform.Children.Select(child => (child, child.Position, child.Rotation)).ToList();
        track.SnapToTrack(draggable, true);
        foreach ((Transform child, Vector3 position, Quaternion rotation) in poses)
        {
            child.Position = position;
            child.Rotation = rotation;
        }
    }
}

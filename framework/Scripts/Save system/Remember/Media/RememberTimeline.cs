/*
 * Restores a director in a fixed order: timeline, track bindings, time, and only then playback.
 * The bindings are stored as constant IDs in track order, so they fit only the timeline they were
 * saved with. The two save options are checked both when saving and when loading.
 */
using System.Collections;

namespace TLW;

/// <summary>Saves a director's time and whether it is playing, and optionally its timeline and track bindings.</summary>
public class RememberTimeline : Remember
{
    public bool saveBindings;
    public bool saveTimelineAsset;

    /// <summary>Applies the saved time to the bound objects even when the timeline was not playing.</summary>
    public bool evaluateWhenStopped;

    private Director? Director => GameObject.Get<Director>();

    public override string SaveData()
    {
        if (Director is not { } director)
            return "";

        TimelineData data = new() { isPlaying = director.IsPlaying, currentTime = director.Time };
        if (saveTimelineAsset)
            data.timelineAssetID = AssetLoader.GetAssetInstanceID(director.Timeline);
        // One ID for each track, so "12,0,7" means that the second of three tracks is bound to
        // nothing with a constant ID. The entry is kept to hold the later ones in place.
        if (saveBindings && director.Timeline is { } timeline)
            data.trackObjectData = string.Join(
                ',',
                timeline.Tracks.Select(track => SaveText.Of(IDOf(director.GetBinding(track))))
            );
        return Write(data);
    }

    public override IEnumerator LoadDataCo(string stringData)
    {
        if (Director is not { } director || Read<TimelineData>(stringData) is not { } data)
            yield break;

        // Must finish before the bindings are restored, because those are matched to the tracks of
        // the timeline in place.
        if (saveTimelineAsset)
            yield return AssetLoader.Restore(director.Timeline, data.timelineAssetID, timeline => director.Timeline = timeline);
        if (saveBindings)
            RestoreBindings(director, data.trackObjectData);

        // Stopping rewinds the director, so the time is set afterwards.
        if (!data.isPlaying)
            director.Stop();
        director.Time = data.currentTime;
        if (data.isPlaying)
            director.Play();
        else if (evaluateWhenStopped)
            director.Advance(0);
    }

    /// <summary>
    /// A track may be bound to a game object or to one of its components; both lead to the ID of
    /// the game object.
    /// </summary>
    private static int IDOf(FerrowObject? binding) =>
        Serializer.GetConstantID(binding as GameObject ?? (binding as Component)?.GameObject, reportMissing: false);

    /// <summary>
    /// Binds a track only if its saved ID differs from the present one and is found in this
    /// object's scene; otherwise the present binding stays. The game object is bound, even where a
    /// component was bound before.
    /// </summary>
    private void RestoreBindings(Director director, string text)
    {
        foreach ((Track track, string entry) in (director.Timeline?.Tracks ?? []).Zip(text.Split(',')))
        {
            int boundID = SaveText.Int(entry);
            if (boundID != IDOf(director.GetBinding(track)) && GetComponent(boundID, GameObject.Scene!) is { } bound)
                director.Bind(track, bound.GameObject);
        }
    }
}

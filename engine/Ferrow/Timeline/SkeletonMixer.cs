/*
 * Each frame, the clip that began last is chosen, its animation is started if the clip is new or
 * time ran backwards, and the entry's time is then set from the timeline. Clip index, time and
 * entry persist between frames to detect this.
 */
namespace Ferrow;

/// <summary>
/// Starts each clip's animation when the clip begins, and keeps it in sync with the timeline until something else is played on
/// the skeleton.
/// </summary>
internal sealed class SkeletonMixer(SkeletonTrack track, Director director) : TrackMixer
{
    private int _clip = -1;
    private double _lastTime;
    private SkeletonEntry? _entry;

    public override void OnFrame(ReadOnlySpan<ClipInput> inputs, FerrowObject? binding)
    {
        if ((binding as SkeletonAnimation ?? Director.ObjectOf(binding)?.Get<SkeletonAnimation>()) is not { } skeleton)
            return;
        int clip = FindLastBegun(inputs);
        if (clip < 0)
            return;

        // Past its end, a clip holds its final time until another begins.
        double time = Math.Min(inputs[clip].Time, inputs[clip].Duration);
        if (clip != _clip || time < _lastTime)
            Begin(skeleton, track.Clips[clip]);
        // Stored even if Begin found no animation, so the warning isn't repeated every frame.
        _clip = clip;
        _lastTime = time;
        if (_entry is null || skeleton.Entry != _entry)
            return;
        if (director.HasJumped)
            _entry.Time = (float)time;
        else
            _entry.AdvanceTo(time);
    }

    private void Begin(SkeletonAnimation skeleton, TrackClip clip)
    {
        _entry = skeleton.Play(clip.Name, loop: false);
        if (_entry is null)
        {
            Log.Warning($"{director.Name}: \"{skeleton.Name}\" has no animation \"{clip.Name}\" for its track.", director);
            return;
        }
        _entry.IsLooping = clip.Duration > _entry.Clip.Duration + Clock.Tolerance;
        // Only OnFrame moves the entry's time.
        _entry.Speed = 0;
        if (clip.EaseIn > 0)
            _entry.Mix = (float)clip.EaseIn;
    }

    /// <summary>
    /// The smallest non-negative own time wins: starts 0 and 2 at time 3 give 3 and 1, so the
    /// second. Ties go to the later index; -1 means none has begun.
    /// </summary>
    private static int FindLastBegun(ReadOnlySpan<ClipInput> inputs)
    {
        int last = -1;
        for (int i = 0; i < inputs.Length; i++)
            if (inputs[i].Time >= 0 && (last < 0 || inputs[i].Time <= inputs[last].Time))
                last = i;
        return last;
    }
}

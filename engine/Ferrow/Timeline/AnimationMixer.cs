namespace Ferrow;

/// <summary>
/// Animates an object with a track's clips in order; where two animate the same property, the later one is blended on top.
/// </summary>
internal sealed class AnimationMixer(AnimationTrack track) : TrackMixer
{
    private readonly AnimatedClip?[] _clips = new AnimatedClip?[track.Clips.Count];
    private GameObject? _target;

    public override void OnFrame(ReadOnlySpan<ClipInput> inputs, FerrowObject? binding)
    {
        GameObject? target = Director.ObjectOf(binding);
        if (target != _target)
            Array.Clear(_clips);
        _target = target;
        if (target is null)
            return;

        for (int i = 0; i < inputs.Length; i++)
        {
            if (inputs[i].Time >= 0)
                (_clips[i] ??= new AnimatedClip(track.Clips[i], target)).Show(inputs[i].Time);
            else
                _clips[i]?.Leave();
        }
    }
}

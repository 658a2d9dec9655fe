namespace Ferrow;

/// <summary>Keeps the bound object active exactly while one of the track's clips plays.</summary>
internal sealed class ActivationMixer : TrackMixer
{
    public override void OnFrame(ReadOnlySpan<ClipInput> inputs, FerrowObject? binding)
    {
        bool isActive = false;
        foreach (ClipInput input in inputs)
            isActive |= input.IsPlaying;
        if (Director.ObjectOf(binding) is { } target)
            target.IsActive = isActive;
    }
}

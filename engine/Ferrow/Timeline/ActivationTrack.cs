namespace Ferrow;

/// <summary>Activates an object during its clips and deactivates it between them.</summary>
public sealed class ActivationTrack : Track
{
    internal override bool SupportsScrubbing => true;

    public override TrackMixer? CreateMixer(Director director) => new ActivationMixer();
}

namespace Ferrow;

/// <summary>Switches an object on during its clips and off between them.</summary>
public sealed class ActivationTrack : Track
{
    internal override bool ShowsMoments => true;

    public override TrackMixer? CreateMixer(Director director) => new ActivationMixer();
}

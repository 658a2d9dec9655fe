namespace Ferrow;

/// <summary>Plays sounds, which are called by their paths, on the source it is bound to.</summary>
public sealed class AudioTrack : Track
{
    public override TrackMixer? CreateMixer(Director director) => new AudioMixer(this, director);
}

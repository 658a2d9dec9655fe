namespace Ferrow;

/// <summary>Plays sounds, named by their asset paths, on the bound source.</summary>
public sealed class AudioTrack : Track
{
    public override TrackMixer? CreateMixer(Director director) => new AudioMixer(this, director);
}

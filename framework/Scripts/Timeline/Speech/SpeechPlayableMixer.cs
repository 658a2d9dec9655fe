namespace TLW;

/// <summary>Ends the speaker's line when the timeline stops and, if lines last as long as their clips, between the clips.</summary>
internal sealed class SpeechPlayableMixer(SpeechTrack track, Char? speaker) : TrackMixer
{
    private Char? _speaker = speaker;

    public SpeechTrack Track => track;

    /// <summary>The player may have entered the scene only after the timeline began.</summary>
    public Char? ResolveSpeaker()
    {
        if (track.isPlayerLine && !_speaker.Alive())
            _speaker = track.AssignPlayer();
        return _speaker;
    }

    public override void OnFrame(ReadOnlySpan<ClipInput> inputs, FerrowObject? binding)
    {
        if (track.playbackMode != SpeechTrackPlaybackMode.ClipDuration)
            return;
        foreach (ClipInput input in inputs)
            if (input.Behaviour is SpeechPlayableBehaviour { IsRunning: true })
                return;
        EndLine();
    }

    public override void OnStop() => EndLine();

    private void EndLine()
    {
        if (track.Clips.Count > 0)
            KickStarter.Optional.dialog?.EndSpeechByCharacter(_speaker);
    }
}

/*
 * Plays a speech line's voice clip and drives the speaker's lip sync from it. Start picks a clip
 * and puts it on the speaker's own source, or on the narrator's when the line has no speaker.
 * StartLipSync should come after Start, since generated mouth shapes are given the clip that Start
 * assigned. Both methods share the source and HasAudio, which Stop, IsPlaying and
 * ReportMissingSource then read.
 */
namespace TLW;

/// <summary>The voice clip of a line and the lip sync that follows it.</summary>
internal sealed class SpeechVoice(Speech speech)
{
    private AudioSource? _audioSource;
    private bool _hasReportedMissingSource;

    /// <summary>
    /// Stays true once a source has been taken, even after the clip ends or the source is
    /// destroyed; ReportMissingSource relies on this to tell a lost source from a line that had no
    /// audio.
    /// </summary>
    public bool HasAudio { get; private set; }
    public bool IsPlaying => HasAudio && _audioSource.Alive() && _audioSource.IsPlaying;

    private static SpeechManager Manager => KickStarter.speechManager;

    /// <summary>Plays the given clip, or else the one that belongs to the line's ID.</summary>
    public void Start(AudioClip? clip)
    {
        // A clip passed in wins. The lookup needs a line ID of 0 or more, a speaker name and the
        // manager's search setting; otherwise the line stays silent.
        if (!clip.Alive() && speech.LineID >= 0 && speech.SpeakerName.Length > 0 && Manager.searchAudioFiles)
            clip = KickStarter.runtimeLanguages.GetSpeechAudioClip(speech.LineID, speech.speaker);
        if (clip.Alive())
            AssignAudioClip(clip);
    }

    public void StartLipSync(Char speaker, TextAsset? lipsyncFile)
    {
        switch (Manager.lipSyncMode)
        {
            // FaceFX was already started along with the clip, in PrepareSpeakerSource, so here it
            // is handled like Off.
            case LipSyncMode.Off or LipSyncMode.FaceFX:
                speaker.isLipSyncing = false;
                break;

            case LipSyncMode.RogoLipSync:
                // A source returned here replaces the one from Start, so Stop and IsPlaying act on
                // it from then on. On null the earlier source and HasAudio are kept.
                if (RogoLipSyncIntegration.Play(speaker, speech.LineID, Options.GetVoiceLanguageName()) is { } source)
                {
                    _audioSource = source;
                    HasAudio = true;
                }
                break;

            default:
                List<LipSyncShape> shapes = KickStarter.dialog.GenerateLipSyncShapes(
                    Manager.lipSyncMode,
                    speech.LineID,
                    speaker,
                    Options.GetVoiceLanguageName(),
                    speech.FullText,
                    _audioSource?.Clip,
                    lipsyncFile
                );
                speaker.StartLipSync(shapes);
                break;
        }
    }

    public void Stop() => _audioSource.OrNull()?.Stop();

    /// <summary>Warns, once a line, when the source has been destroyed while the line was using it.</summary>
    public void ReportMissingSource()
    {
        if (!HasAudio || _audioSource.Alive() || _hasReportedMissingSource)
            return;
        _hasReportedMissingSource = true;
        TLWDebug.LogWarning(
            $"No AudioSource found to play speech for {speech.SpeakerName} - has their speech audio source been assigned?"
        );
    }

    private void AssignAudioClip(AudioClip clip)
    {
        _audioSource = speech.speaker is { } speaker ? PrepareSpeakerSource(speaker, clip) : GetNarratorSource();
        // Returning before HasAudio is set makes the line count as one without audio.
        if (_audioSource is null)
            return;
        _audioSource.Clip = clip;
        _audioSource.IsLooping = false;
        _audioSource.Play();
        HasAudio = true;
    }

    private AudioSource? PrepareSpeakerSource(Char speaker, AudioClip clip)
    {
        if (Manager.lipSyncMode == LipSyncMode.FaceFX && !speech.noAnimation)
            FaceFXIntegration.Play(speaker, speech.SpeakerName + SaveText.Of(speech.LineID), clip);
        // A null result makes AssignAudioClip give up, and the warning names the speaker.
        if (!speaker.speechAudioSource.Alive())
        {
            TLWDebug.LogWarning($"{speaker.Name} has no audio source component!", speaker);
            return null;
        }
        speaker.SetSpeechVolume(Options.GetSpeechVolume());
        return speaker.speechAudioSource;
    }

    private AudioSource? GetNarratorSource()
    {
        AudioSource? source = KickStarter.dialog.GetNarratorAudioSource();
        if (source is null)
        {
            TLWDebug.LogWarning(
                $"Cannot play audio for speech line '{speech.FullText}' as there is no AudioSource - assign a new 'Default Sound' in the Scene Manager."
            );
        }
        return source;
    }
}

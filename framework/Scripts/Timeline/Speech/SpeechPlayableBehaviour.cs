/*
 * Plays one speech clip through the dialog. The constructor may begin loading the voice file,
 * OnPlay marks the line as pending, and OnFrame starts it once no load is outstanding. The mixer
 * supplies the speaker and the track's settings, and reads IsRunning to decide when to end a line.
 */
namespace TLW;

/// <summary>Starts a clip's line when the clip begins and its voice file has loaded.</summary>
internal sealed class SpeechPlayableBehaviour : ClipBehaviour
{
    private readonly SpeechPlayableData _data;
    private readonly SpeechPlayableMixer _mixer;
    /// <summary>
    /// Null unless speech files are referenced by addressable and the line ID is known; a null load
    /// delays nothing.
    /// </summary>
    private readonly AssetLoad<AudioClip>? _addressableAudio;
    private bool _isPending;

    public SpeechPlayableBehaviour(SpeechPlayableData data, SpeechPlayableMixer mixer)
    {
        _data = data;
        _mixer = mixer;
        SpeechManager manager = KickStarter.speechManager;
        if (manager.referenceSpeechFiles == ReferenceSpeechFiles.ByAddressable && manager.GetLine(data.lineID) is { } line)
            _addressableAudio = Assets.Load<AudioClip>(manager.speechAddressablesPrefix + line.GetFilename());
    }

    public bool IsRunning { get; private set; }

    public override void OnPlay()
    {
        IsRunning = true;
        _isPending = _data.messageText.Length > 0;
    }

    public override void OnFrame(FerrowObject? binding)
    {
        if (!_isPending || _addressableAudio is { IsDone: false })
            return;
        // Cleared before starting, so later frames don't start the line again until the next
        // OnPlay.
        _isPending = false;
        if (App.IsPlaying)
            StartLine();
        else
            TLWDebug.Log($"Playing speech line with track ID: {_mixer.Track.InstanceId}");
    }

    public override void OnPause() => IsRunning = false;

    private void StartLine()
    {
        string text = KickStarter.runtimeLanguages.GetTranslation(
            _data.messageText,
            _data.lineID,
            Options.GetLanguage(),
            TLW_TextType.Speech
        );
        // Added after translation, so the look-up gets the plain message text.
        if (_mixer.Track.playbackMode == SpeechTrackPlaybackMode.ClipDuration)
            text += "[hold]";
        KickStarter.dialog.StartDialog(
            _mixer.ResolveSpeaker(),
            text,
            _data.isBackground,
            _data.lineID,
            noAnimation: false,
            preventSkipping: true,
            _addressableAudio?.Result
        );
    }
}

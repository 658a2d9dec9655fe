namespace TLW;

/// <summary>What he says: the line he is speaking, how his lips follow it, and where it is shown and heard.</summary>
public partial class Char
{
    /// <summary>Where a subtitle over a character behind the camera goes: so far aside that nobody sees it.</summary>
    private const float OffScreen = 5;

    public Color speechColor = new(1, 1, 1);
    public Transform? speechMenuPlacement;
    public AudioSource? speechAudioSource;
    public AudioClip? textScrollClip;

    private Speech? _activeSpeech;
    private List<LipSyncShape> _lipSyncShapes = [];

    public Sound? speechSound { get; private set; }
    public bool isLipSyncing { get; internal set; }
    public bool isTalking => _activeSpeech != null && _activeSpeech.IsAnimating();

    public Speech? GetCurrentSpeech() => _activeSpeech;

    /// <summary>Begins to move his lips. The shapes come in the order of their times.</summary>
    public void StartLipSync(List<LipSyncShape> shapes)
    {
        _lipSyncShapes = shapes;
        isLipSyncing = true;
    }

    /// <summary>His line has ended: he shuts his mouth.</summary>
    public void StopSpeaking()
    {
        LipSyncMode mode = KickStarter.speechManager.lipSyncMode;
        if (mode == LipSyncMode.RogoLipSync)
            RogoLipSyncIntegration.Stop(this);
        else if (mode == LipSyncMode.FaceFX)
            FaceFXIntegration.Stop(this);
        StopLipSync();
        speechAudioSource.OrNull()?.Stop();
    }

    /// <summary>The shape of his mouth, as a number of the speech manager's phonemes.</summary>
    public int GetLipSyncFrame() => isTalking && _lipSyncShapes.Count > 0 ? _lipSyncShapes[0].frame : 0;

    /// <summary>The same as a share of all phonemes.</summary>
    public float GetLipSyncNormalised()
    {
        int phonemes = KickStarter.speechManager.phonemes.Count;
        return _lipSyncShapes.Count > 0 && phonemes > 0 ? (float)_lipSyncShapes[0].frame / phonemes : 0;
    }

    /// <summary>Whether his lips move on himself, and not only on his portrait.</summary>
    public bool LipSyncGameObject() =>
        isLipSyncing && KickStarter.speechManager.lipSyncOutput == LipSyncOutput.PortraitAndGameObject;

    /// <summary>Where what he says belongs: by default over his head.</summary>
    public Vector3 GetSpeechWorldPosition()
    {
        if (speechMenuPlacement.Alive())
            return speechMenuPlacement.Position;
        Vector3 position = Transform.Position;
        Renderer? picture = _spriteRenderer is { Sprite: not null }
            ? _spriteRenderer
            : spriteChild.OrNull()?.GameObject.Get<SkeletonAnimation>(Scope.Children);
        return picture is { Bounds: var bounds } ? position with { Y = bounds.Center.Y + bounds.Extents.Y } : position;
    }

    /// <summary>The same in fractions of the screen, from its top left.</summary>
    public Vector2 GetSpeechScreenPosition(bool keepWithinScreen = true)
    {
        if (KickStarter.CameraMain is not { } camera)
            return default;
        Vector3 point = camera.WorldToViewport(GetSpeechWorldPosition());
        float x =
            point.Z >= 0 ? point.X
            : keepWithinScreen ? 0.5f - point.X
            : OffScreen;
        return new Vector2(x, 1 - point.Y);
    }

    public void SetSpeechVolume(float volume)
    {
        if (speechSound.Alive())
            speechSound.SetVolume(volume);
        else if (speechAudioSource.Alive() && KickStarter.settingsManager.volumeControl != VolumeControl.AudioMixerGroups)
        {
            speechAudioSource.Volume = volume;
        }
    }

    private void OnStartSpeech(Speech speech)
    {
        if (speech.GetSpeakingCharacter() == this)
            _activeSpeech = speech;
    }

    private void OnStopSpeech(Speech speech)
    {
        if (speech == _activeSpeech || speech.GetSpeakingCharacter() == this)
            _activeSpeech = null;
    }

    /// <summary>Goes on to the shape whose time has come.</summary>
    private void ProcessLipSync()
    {
        if (_lipSyncShapes.Count > 1 && Time.Now >= _lipSyncShapes[1].timeIndex)
            _lipSyncShapes.RemoveAt(0);
    }

    private void StopLipSync()
    {
        _lipSyncShapes.Clear();
        isLipSyncing = false;
    }
}

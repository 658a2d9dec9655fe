namespace TLW;

/// <summary>The character's current line: its lip sync, subtitle position and volume.</summary>
public partial class Char
{
    /// <summary>The off-screen position for the subtitle of a character behind the camera.</summary>
    private const float OffScreen = 5;

    public Color speechColor = new(1, 1, 1);
    public Transform? speechMenuPlacement;
    public AudioSource? speechAudioSource;
    public AudioClip? textScrollClip;

    /// <summary>The shape group whose keys are the mouth shapes.</summary>
    public int lipSyncGroupID;
    public float lipSyncBlendShapeSpeedFactor = 1;

    private Shapeable? _shapeable;
    private LipSyncTexture? _lipSyncTexture;
    private Speech? _activeSpeech;
    private List<LipSyncShape> _lipSyncShapes = [];

    public Sound? speechSound { get; private set; }
    public bool isLipSyncing { get; internal set; }
    public bool isTalking => _activeSpeech != null && _activeSpeech.IsAnimating();

    private Shapeable? LipSyncShapeable =>
        KickStarter.speechManager.lipSyncOutput == LipSyncOutput.PortraitAndGameObject ? _shapeable.OrNull() : null;

    private LipSyncTexture? LipSyncMouthTexture =>
        KickStarter.speechManager.lipSyncOutput == LipSyncOutput.GameObjectTexture ? _lipSyncTexture.OrNull() : null;

    public Speech? GetCurrentSpeech() => _activeSpeech;

    /// <summary>Starts lip sync. The shapes are sorted by time.</summary>
    public void StartLipSync(List<LipSyncShape> shapes)
    {
        _lipSyncShapes = shapes;
        isLipSyncing = true;
    }

    /// <summary>Ends the lip sync and the voice.</summary>
    public void StopSpeaking()
    {
        if (!isLipSyncing && GetAnimation() is { } player)
            EndFaceClips(player);
        LipSyncShapeable?.DisableAllKeys(lipSyncGroupID, 0.1f, MoveMethod.Curved, null);
        LipSyncMouthTexture?.SetFrame(0);
        LipSyncMode mode = KickStarter.speechManager.lipSyncMode;
        if (mode == LipSyncMode.RogoLipSync)
            RogoLipSyncIntegration.Stop(this);
        else if (mode == LipSyncMode.FaceFX)
            FaceFXIntegration.Stop(this);
        StopLipSync();
        speechAudioSource.OrNull()?.Stop();
    }

    /// <summary>The current mouth shape, as an index into the speech manager's phonemes.</summary>
    public int GetLipSyncFrame() => isTalking && _lipSyncShapes.Count > 0 ? _lipSyncShapes[0].frame : 0;

    /// <summary>The current lip-sync frame as a fraction of all phonemes.</summary>
    public float GetLipSyncNormalised()
    {
        int phonemes = KickStarter.speechManager.phonemes.Count;
        return _lipSyncShapes.Count > 0 && phonemes > 0 ? (float)_lipSyncShapes[0].frame / phonemes : 0;
    }

    /// <summary>Whether lip sync animates the character's object as well as its portrait.</summary>
    public bool LipSyncGameObject() =>
        isLipSyncing && KickStarter.speechManager.lipSyncOutput == LipSyncOutput.PortraitAndGameObject;

    /// <summary>Where the subtitle is anchored: by default above the head.</summary>
    public Vector3 GetSpeechWorldPosition()
    {
        if (speechMenuPlacement.Alive())
            return speechMenuPlacement.Position;
        Vector3 position = Transform.Position;
        if (CapsuleHeight is { } height)
        {
            if (_spriteRenderer.Alive())
                height *= _spriteRenderer.Transform.LocalScale.Y;
            return position + (SceneSettings.IsTopDown() ? Vector3.UnitZ : Vector3.UnitY) * height;
        }
        return FindBodyRenderer() is { Bounds: var bounds } ? position with { Y = bounds.Center.Y + bounds.Extents.Y } : position;
    }

    /// <summary>The speech position in fractions of the screen, from its top left.</summary>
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

    private Renderer? FindBodyRenderer()
    {
        if (_spriteRenderer is { Sprite: not null })
            return _spriteRenderer;
        GameObject? body = spriteChild.OrNull()?.GameObject;
        return body?.Get<SkeletonAnimation>(Scope.Children) ?? body?.Get<Renderer>();
    }

    private static void EndFaceClips(ClipPlayer player)
    {
        foreach (ClipState state in player.States)
        {
            if (state.Layer != TaleGame.GetAnimLayerInt(AnimLayer.Face))
                continue;
            state.NormalisedTime = 1;
            state.Weight = 0;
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

    /// <summary>Advances to the mouth shape for the current time.</summary>
    private void ProcessLipSync()
    {
        if (_lipSyncShapes.Count < 2 || Time.Now < _lipSyncShapes[1].timeIndex)
            return;
        _lipSyncShapes.RemoveAt(0);
        LipSyncMouthTexture?.SetFrame(_lipSyncShapes[0].frame);
        if (_lipSyncShapes is [var current, var next, ..])
        {
            float seconds = (next.timeIndex - current.timeIndex) * lipSyncBlendShapeSpeedFactor;
            LipSyncShapeable?.SetActiveKey(lipSyncGroupID, next.frame, 100, seconds, MoveMethod.Smooth, null);
        }
        else
            LipSyncShapeable?.SetActiveKey(lipSyncGroupID, 0, 100, 0.2f, MoveMethod.Smooth, null);
    }

    private void FindMouth()
    {
        _shapeable = GameObject.Get<Shapeable>(Scope.Children);
        _lipSyncTexture = GameObject.Get<LipSyncTexture>(Scope.Children);
    }

    private void StopLipSync()
    {
        _lipSyncShapes.Clear();
        isLipSyncing = false;
    }
}

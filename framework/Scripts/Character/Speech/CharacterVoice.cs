/*
 * Keeps track of what one character is saying and steps through the mouth shapes of the line.
 * FindComponents has to run first, or the shapeable, the lip sync texture and Sound stay null.
 * StartLipSync then hands over the shapes, and repeated calls of AdvanceLipSync drop them as their
 * times pass, at most one per call. The speech manager's output setting picks blend shapes or
 * texture; whichever isn't picked reads as null and is skipped.
 */
namespace TLW;

/// <summary>The line that a character is speaking: its volume, and the lip sync that moves blend shapes or swaps mouth textures.</summary>
internal sealed class CharacterVoice(Char character)
{
    private Shapeable? _shapeable;
    private LipSyncTexture? _lipSyncTexture;

    /// <summary>The mouth shapes that are left, sorted by time; the first is the current one.</summary>
    private List<LipSyncShape> _shapes = [];

    public Speech? ActiveSpeech { get; private set; }
    public Sound? Sound { get; private set; }
    public bool IsLipSyncing { get; set; }

    public bool IsTalking => ActiveSpeech != null && ActiveSpeech.IsAnimating();
    public int LipSyncFrame => IsTalking && _shapes.Count > 0 ? _shapes[0].frame : 0;

    /// <summary>
    /// The current frame as a share of the phoneme count: frame 3 of 12 gives 0.25. Without shapes
    /// or phonemes it is 0, which also avoids a division by zero. Unlike LipSyncFrame, it doesn't
    /// ask whether the character is talking.
    /// </summary>
    public float LipSyncNormalised
    {
        get
        {
            int phonemes = KickStarter.speechManager.phonemes.Count;
            return _shapes.Count > 0 && phonemes > 0 ? (float)_shapes[0].frame / phonemes : 0;
        }
    }

    private Shapeable? MouthShapes =>
        KickStarter.speechManager.lipSyncOutput == LipSyncOutput.PortraitAndGameObject ? _shapeable.OrNull() : null;

    private LipSyncTexture? MouthTexture =>
        KickStarter.speechManager.lipSyncOutput == LipSyncOutput.GameObjectTexture ? _lipSyncTexture.OrNull() : null;

    public void FindComponents()
    {
        _shapeable = character.GetShapeable();
        _lipSyncTexture = character.GameObject.Get<LipSyncTexture>(Scope.Children);
        Sound = character.GameObject.Get<Sound>();
        character.speechAudioSource ??= character.GameObject.Get<AudioSource>();
        TaleGame.AssignMixerGroup(character.speechAudioSource, SoundType.Speech);
    }

    public void OnStartSpeech(Speech speech)
    {
        if (speech.GetSpeakingCharacter() == character)
            ActiveSpeech = speech;
    }

    /// <summary>
    /// Either match is enough, so the end of any speech by this character clears the active one,
    /// even if it is a different speech.
    /// </summary>
    public void OnStopSpeech(Speech speech)
    {
        if (speech == ActiveSpeech || speech.GetSpeakingCharacter() == character)
            ActiveSpeech = null;
    }

    /// <summary>
    /// A Sound takes precedence over the bare audio source. The source is left alone when mixer
    /// groups control the volume.
    /// </summary>
    public void SetVolume(float volume)
    {
        if (Sound.Alive())
            Sound.SetVolume(volume);
        else if (
            character.speechAudioSource.Alive()
            && KickStarter.settingsManager.volumeControl != VolumeControl.AudioMixerGroups
        )
            character.speechAudioSource.Volume = volume;
    }

    /// <summary>
    /// The list is kept, not copied. AdvanceLipSync and StopLipSync remove shapes from it, so the
    /// caller shouldn't go on using it.
    /// </summary>
    public void StartLipSync(List<LipSyncShape> shapes)
    {
        _shapes = shapes;
        IsLipSyncing = true;
    }

    /// <summary>Moves on to the next mouth shape when its time has come.</summary>
    public void AdvanceLipSync()
    {
        // With shapes at 0, 0.3 and 0.5 seconds, the first is dropped at 0.3, and the mouth blends
        // to the third frame over 0.2 seconds times the speed factor. When the last shape is
        // reached, it blends back to frame 0.
        if (_shapes.Count < 2 || Time.Now < _shapes[1].timeIndex)
            return;
        _shapes.RemoveAt(0);
        MouthTexture?.SetFrame(_shapes[0].frame);
        if (_shapes is [var current, var next, ..])
            BlendMouthTo(next.frame, (next.timeIndex - current.timeIndex) * character.lipSyncBlendShapeSpeedFactor);
        else
            BlendMouthTo(frame: 0, seconds: 0.2f);
    }

    public void StopLipSync()
    {
        _shapes.Clear();
        IsLipSyncing = false;
    }

    /// <summary>Closes the mouth and stops the audio.</summary>
    public void Stop()
    {
        // Has to come before StopLipSync, which clears the flag that is tested here.
        if (!IsLipSyncing && character.GetAnimation() is { } player)
            EndFaceClips(player);
        MouthShapes?.DisableAllKeys(character.lipSyncGroupID, 0.1f, MoveMethod.Curved, null);
        MouthTexture?.SetFrame(0);
        LipSyncMode mode = KickStarter.speechManager.lipSyncMode;
        if (mode == LipSyncMode.RogoLipSync)
            RogoLipSyncIntegration.Stop(character);
        else if (mode == LipSyncMode.FaceFX)
            FaceFXIntegration.Stop(character);
        StopLipSync();
        character.speechAudioSource.OrNull()?.Stop();
    }

    private void BlendMouthTo(int frame, float seconds) =>
        MouthShapes?.SetActiveKey(character.lipSyncGroupID, frame, 100, seconds, MoveMethod.Smooth, null);

    private static void EndFaceClips(ClipPlayer player)
    {
        foreach (ClipState state in player.States)
        {
            if (state.Layer != TaleGame.GetAnimLayerInt(AnimLayer.Face))
                continue;
            // Puts the clip at its end and takes away its influence on the pose.
            state.NormalisedTime = 1;
            state.Weight = 0;
        }
    }
}

/*
 * Drives one audio source: callers start and stop it, and _Update then moves its volume frame by
 * frame. SetMaxVolume works out the target from relative volume, options and ducking, and
 * _smoothVolume follows it, by easing in normal play and by a snap when a sound starts or fades. A
 * running fade scales that value and has the source's volume to itself until it ends. Events bring
 * in option changes, pauses and new scenes, where a surviving sound leaves its parent and has
 * later copies of itself deleted. Soundtrack builds its queue on these same methods.
 */
namespace TLW;

/// <summary>
/// Controls the audio source of its object: volume options, ducking under speech, fades, and surviving scene changes.
/// The volume is relative volume × option volume × ducking, eased, and scaled by a running fade.
/// </summary>
public class Sound : RegisteredComponent
{
    /// <summary>
    /// The share of the gap to maxVolume that is closed per second of frame time: a frame of 0.02
    /// seconds closes 0.02 × 20 = 0.4 of it.
    /// </summary>
    private const float SmoothUpdateSpeed = 20;

    public SoundType soundType;
    public bool playWhilePaused;
    public float relativeVolume = 1;
    public bool surviveSceneChange;

    private AudioSource? _audioSource;
    /// <summary>
    /// The option volume for types without an option of their own, and for all types while no
    /// options are loaded.
    /// </summary>
    private float _otherVolume = 1;
    private float _smoothVolume = 1;
    /// <summary>
    /// Means something only while _fade is running; Play and Stop clear the countdown and leave
    /// this as it was.
    /// </summary>
    private FadeType _fadeType;
    private Countdown _fade;
    private Countdown _relativeChange;
    private float _originalRelativeVolume;
    private float _targetRelativeVolume;
    private bool _applicationIsPaused;
    /// <summary>
    /// Tells the older of two sounds with the same constant ID from the newer.
    /// </summary>
    private long _wakeFrame;

    /// <summary>
    /// Looks the source up again whenever the cached one is gone, and sets it up each time. It is
    /// null when the object has no source, so callers must check.
    /// </summary>
    public AudioSource? audioSource
    {
        get
        {
            if (_audioSource.Alive())
                return _audioSource;
            _audioSource = GameObject.Get<AudioSource>().OrNull();
            _audioSource?.PlayOnEnable = false;
            _audioSource?.IgnoresPause = playWhilePaused;
            TaleGame.AssignMixerGroup(_audioSource, soundType);
            return _audioSource;
        }
    }

    /// <summary>The volume that the source eases towards.</summary>
    public float maxVolume { get; private set; } = 1;

    protected bool gameIsPaused { get; private set; }

    private bool IsPartOfPlayer => GameObject.Get<Player>(Scope.Parents) is not null;

    public override void OnWake() => _wakeFrame = Time.Frame;

    public override void OnEnable()
    {
        base.OnEnable();
        // A sound enabled during a pause has missed the event that announced it, so the state is
        // read here once.
        gameIsPaused = Audio.IsPaused;
        EventManager.OnInitialiseScene += OnInitialiseScene;
        EventManager.OnChangeVolume += OnChangeVolume;
        EventManager.OnEnterGameState += OnEnterGameState;
    }

    public override void OnReady()
    {
        base.OnReady();
        // A source that starts by itself would otherwise be heard easing down from full volume.
        SetMaxVolume();
        SnapSmoothVolume();
        // A fade that began before this call has already set its own starting volume, which must
        // not be overwritten.
        if (!IsFading())
            audioSource?.Volume = _smoothVolume;
    }

    public override void OnDisable()
    {
        base.OnDisable();
        EventManager.OnInitialiseScene -= OnInitialiseScene;
        EventManager.OnChangeVolume -= OnChangeVolume;
        EventManager.OnEnterGameState -= OnEnterGameState;
    }

    public override void OnPause(bool isPaused) => _applicationIsPaused = isPaused;

    public virtual void _Update()
    {
        // Returning here also freezes the fade and the relative change, which go on from the same
        // point after the pause.
        if (gameIsPaused && !playWhilePaused)
            return;
        float deltaTime = gameIsPaused ? Time.RealDelta : Time.Delta;
        if (_relativeChange.IsRunning)
            UpdateRelativeVolume(deltaTime);

        if (audioSource is not { } source)
            return;
        // A fade advances only while the source plays. It returns early because the eased volume
        // below would overwrite the faded one.
        if (IsFading() && source.IsPlaying)
        {
            UpdateFade(source, deltaTime);
            return;
        }
        SetSmoothVolume();
        source.Volume = _smoothVolume;
    }

    /// <summary>Plays at full volume from the source's present position.</summary>
    public void Play()
    {
        if (audioSource is not { } source)
            return;
        // Cancels a running fade; otherwise the next _Update would go on scaling the volume, and a
        // fade-out would stop the new playback.
        _fade = default;
        SetMaxVolume();
        SnapSmoothVolume();
        source.Volume = _smoothVolume;
        source.Play();
        EventManager.Call_OnPlaySound(this, source, source.Clip, 0);
    }

    public void Play(bool loop) => PlayAtPoint(loop, 0);

    public void Play(AudioClip? clip, bool loop, int timeSamples = 0)
    {
        audioSource?.Clip = clip;
        PlayAtPoint(loop, timeSamples);
    }

    public void PlayAtPoint(bool loop, int samplePoint)
    {
        audioSource?.IsLooping = loop;
        audioSource?.Sample = samplePoint;
        Play();
    }

    public void FadeIn(float fadeTime, bool loop, int timeSamples = 0)
    {
        // Without a clip nothing happens: no fade starts and no event is raised.
        if (audioSource is not { Clip: not null } source)
            return;
        StartFade(FadeType.fadeIn, fadeTime);
        source.IsLooping = loop;
        source.Volume = 0;
        source.Sample = timeSamples;
        source.Play();
        EventManager.Call_OnPlaySound(this, source, source.Clip, fadeTime);
    }

    /// <summary>
    /// The source plays on until UpdateFade calls Stop. OnStopSound is therefore raised twice,
    /// first with the fade time and at the end with 0.
    /// </summary>
    public void FadeOut(float fadeTime)
    {
        if (fadeTime <= 0 || audioSource is not { IsPlaying: true } source)
        {
            Stop();
            return;
        }
        StartFade(FadeType.fadeOut, fadeTime);
        EventManager.Call_OnStopSound(this, source, source.Clip, fadeTime);
    }

    /// <summary>
    /// The clip stays in the source, so a later Play can start it again. The event is raised even
    /// if nothing was playing.
    /// </summary>
    public void Stop()
    {
        _fade = default;
        if (audioSource is not { } source)
            return;
        source.Stop();
        EventManager.Call_OnStopSound(this, source, source.Clip, 0);
    }

    // The standard messages of scene objects
    public void Interact() => Play(audioSource is { IsLooping: true });

    public void TurnOn() => Interact();

    public void TurnOff() => FadeOut(0.2f);

    public void Kill() => Stop();

    public bool IsFading() => _fade.IsRunning;

    public bool IsFadingOut() => IsFading() && _fadeType == FadeType.fadeOut;

    /// <summary>A sound that a pause holds in the middle of its clip counts as playing.</summary>
    public bool IsPlaying()
    {
        if (audioSource is not { } source)
            return false;
        bool isHeld = (gameIsPaused && !playWhilePaused) || _applicationIsPaused;
        // A held source is judged by its position, so one that is held at exactly 0 counts as not
        // playing.
        return isHeld ? source.Time > 0 : source.IsPlaying;
    }

    public bool IsPlaying(AudioClip? clip) =>
        clip is not null && audioSource is { IsPlaying: true } source && source.Clip == clip;

    /// <summary>Sets the option volume by hand. It lasts only for sounds of the type Other.</summary>
    public void SetVolume(float volume)
    {
        _otherVolume = UsesMixerGroups ? 1 : volume;
        SetFinalVolume(_otherVolume);
    }

    /// <summary>
    /// A change time of 0 or less applies the volume at once and also cancels a change under way.
    /// Otherwise _Update moves it in a straight line: from 1 to 0.5 over 2 seconds gives 0.875
    /// after half a second.
    /// </summary>
    public void ChangeRelativeVolume(float newRelativeVolume, float changeTime = 0)
    {
        _originalRelativeVolume = relativeVolume;
        _targetRelativeVolume = newRelativeVolume;
        _relativeChange = new Countdown(MathF.Max(0, changeTime));
        if (changeTime > 0)
            return;
        relativeVolume = newRelativeVolume;
        SetMaxVolume();
    }

    /// <summary>Recomputes <see cref="maxVolume"/> from the options and the ducking.</summary>
    public void SetMaxVolume() => SetFinalVolume(UsesMixerGroups ? 1 : GetOptionVolume());

    public void SnapSmoothVolume() => _smoothVolume = maxVolume;

    /// <summary>Fades this sound out quickly if it is of the type that another sound is taking over.</summary>
    public void EndOld(SoundType type, Sound ignoreSound)
    {
        // A sound that is already fading out is left alone, since a new fade would restart its
        // countdown.
        if (soundType == type && this != ignoreSound && audioSource is { IsPlaying: true } && !IsFadingOut())
            FadeOut(0.1f);
    }

    /// <summary>Asks every other sound of this one's type to end.</summary>
    public void EndOthers()
    {
        foreach (Sound sound in KickStarter.stateHandler.Sounds)
            sound.EndOld(soundType, this);
    }

    /// <summary>Called while a scene is left: destroys a surviving sound that is no longer playing.</summary>
    public void TryDestroy()
    {
        // Soundtracks are kept even when silent, as they persist with their queues.
        if (this is Soundtrack || !surviveSceneChange || audioSource is { IsPlaying: true })
            return;
        // Destroying the object would take the player above or below it along.
        if (IsPartOfPlayer || GameObject.Get<Player>(Scope.Children) is not null)
            return;
        TLWDebug.Log($"Deleting Sound object '{GameObject.Name}' as it is not currently playing any sound.", GameObject);
        GameObject.Destroy();
    }

    public SoundData GetSaveData(SoundData data)
    {
        data.isPlaying = IsPlaying();
        data.isLooping = audioSource is { IsLooping: true };
        data.samplePoint = audioSource?.Sample ?? 0;
        data.clipID = AssetLoader.GetAssetInstanceID(audioSource?.Clip);
        data.relativeVolume = relativeVolume;
        data.maxVolume = maxVolume;
        data.smoothVolume = _smoothVolume;
        data.fadeTime = _fade.Remaining;
        data.originalFadeTime = _fade.Total;
        data.fadeType = (int)_fadeType;
        data.otherVolume = _otherVolume;
        data.targetRelativeVolume = _targetRelativeVolume;
        data.originalRelativeVolume = _originalRelativeVolume;
        data.relativeChangeTime = _relativeChange.Remaining;
        data.originalRelativeChangeTime = _relativeChange.Total;
        return data;
    }

    /// <summary>Restores everything but the clip, which the caller has put into the source.</summary>
    public void LoadData(SoundData data)
    {
        // Both volumes must be set before PlayAtPoint, because Play computes maxVolume from them.
        relativeVolume = data.relativeVolume;
        _otherVolume = data.otherVolume;
        if (data.isPlaying)
            PlayAtPoint(data.isLooping, data.samplePoint);
        else
            Stop();
        // Comes after PlayAtPoint or Stop, since both clear the fade. A fade of 2 seconds with 0.5
        // left resumes at a progress of 0.75.
        _fade = new Countdown(data.originalFadeTime, data.fadeTime);
        _fadeType = (FadeType)data.fadeType;
        _targetRelativeVolume = data.targetRelativeVolume;
        _originalRelativeVolume = data.originalRelativeVolume;
        _relativeChange = new Countdown(data.originalRelativeChangeTime, data.relativeChangeTime);

        // The options and the speech are those of now, not of the saved moment.
        SetMaxVolume();
        SnapSmoothVolume();
    }

    /// <summary>
    /// Runs for each new scene, and Soundtrack.OnWake also calls it directly.
    /// </summary>
    protected void OnInitialiseScene()
    {
        if (surviveSceneChange)
        {
            Transform.SetParent(null);
            GameObject.MoveTo(Scenes.Kept);
        }
        audioSource?.IgnoresPause = playWhilePaused;
        SetMaxVolume();
        DeleteNewerDuplicates();
    }

    private static bool UsesMixerGroups =>
        KickStarter.Optional.settingsManager is { volumeControl: VolumeControl.AudioMixerGroups };

    private float GetOptionVolume() =>
        soundType switch
        {
            _ when Options.optionsData is null => _otherVolume,
            SoundType.SFX => Options.GetSFXVolume(),
            SoundType.Music => Options.GetMusicVolume(),
            SoundType.Speech => Options.GetSpeechVolume(),
            _ => _otherVolume,
        };

    private void SetFinalVolume(float optionVolume)
    {
        // While speech is heard, music and sound effects are lowered further: 0.8 relative × 0.5
        // option = 0.4, and a ducking of 0.25 leaves 0.3. Speech is checked only when this runs,
        // so maxVolume changes only with the next call.
        maxVolume = relativeVolume * optionVolume;
        if (KickStarter.Optional.dialog?.AudioIsPlaying() != true)
            return;
        if (soundType == SoundType.Music)
            maxVolume *= 1 - KickStarter.speechManager.musicDucking;
        else if (soundType == SoundType.SFX)
            maxVolume *= 1 - KickStarter.speechManager.sfxDucking;
    }

    private void SetSmoothVolume()
    {
        if (!Maths.Same(_smoothVolume, maxVolume))
            _smoothVolume = Maths.Lerp(_smoothVolume, maxVolume, gameIsPaused ? Time.Step : Time.Delta * SmoothUpdateSpeed);
    }

    private void StartFade(FadeType type, float seconds)
    {
        _fadeType = type;
        _fade = new Countdown(seconds);
        SetMaxVolume();
    }

    private void UpdateFade(AudioSource source, float deltaTime)
    {
        // Fades scale the target itself, without easing. With a maxVolume of 0.8, a fade-out of 2
        // seconds stands at 0.8 × 0.75 = 0.6 after half a second.
        SnapSmoothVolume();
        _fade = _fade.After(deltaTime);
        source.Volume = _smoothVolume * (_fadeType == FadeType.fadeIn ? _fade.Progress : 1 - _fade.Progress);
        if (_fadeType == FadeType.fadeOut && !_fade.IsRunning)
            Stop();
    }

    private void UpdateRelativeVolume(float deltaTime)
    {
        _relativeChange = _relativeChange.After(deltaTime);
        // Once the countdown has ended, the target is assigned directly, so that the last step
        // lands on it exactly.
        relativeVolume = _relativeChange.IsRunning
            ? Maths.Lerp(_originalRelativeVolume, _targetRelativeVolume, _relativeChange.Progress)
            : _targetRelativeVolume;
        SetMaxVolume();
    }

    /// <summary>Re-entering the scene of a surviving sound creates it a second time. The older of the two keeps playing.</summary>
    private void DeleteNewerDuplicates()
    {
        // An ID of 0 identifies nothing, so such sounds are never matched.
        if (GameObject.Get<ConstantID>() is not { constantID: not 0 and var id } || IsPartOfPlayer)
            return;
        foreach (Sound other in KickStarter.stateHandler.Sounds)
        {
            // Only sounds that woke later are candidates, which also rules out this one. A
            // survivor from frame 10 finds the copy from frame 500, while the copy finds no
            // survivor to delete.
            if (other._wakeFrame <= _wakeFrame || other.GameObject.Get<ConstantID>()?.constantID != id || other.IsPartOfPlayer)
                continue;
            KickStarter.sceneChanger.ScheduleForDeletion(other.GameObject);
            if (other.IsPlaying())
                return;
        }
    }

    private void OnChangeVolume(SoundType type, float newVolume)
    {
        if (type != soundType)
            return;
        if (audioSource is not { } source)
        {
            TLWDebug.LogWarning($"Sound object {Name} has no AudioSource component.", this);
            return;
        }
        source.IgnoresPause = playWhilePaused;
        if (source is { PlayOnEnable: true, Clip: not null })
            FadeIn(0.5f, source.IsLooping);
        else
            SetMaxVolume();
        // Skips the easing, so that a changed option is heard at once.
        SnapSmoothVolume();
    }

    private void OnEnterGameState(GameState gameState) => gameIsPaused = gameState == GameState.Paused;
}

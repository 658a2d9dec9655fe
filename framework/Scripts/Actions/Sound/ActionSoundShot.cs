/*
 * Plays a clip without needing a Sound set up for it. AssignValues resolves the clip, the audio
 * source and the place, and must come before Run. Run passes the clip to Play, which chooses the
 * output, and then asks for a wait of the clip's length. Skip starts nothing; it only tries to
 * silence a shot that is already being heard.
 */
namespace TLW;

/// <summary>Plays a clip once: through the scene's default sound, on an audio source, or at a place.</summary>
public class ActionSoundShot : Action
{
    public int constantID;
    public int parameterID = -1;

    /// <summary>None: where the camera is.</summary>
    public Transform? origin;
    public bool playFromDefaultSound;
    public AudioSource? audioSource;
    public int audioSourceConstantID;
    public int audioSourceParameterID = -1;
    public AudioClip? audioClip;
    public int audioClipParameterID = -1;

    protected Transform? runtimeOrigin;
    protected AudioSource? runtimeAudioSource;

    public override ActionCategory Category => ActionCategory.Sound;
    public override string Title => "Play one-shot";
    public override string Description => "Plays a clip once, without needing a sound object.";

    public static ActionSoundShot CreateNew(AudioClip clipToPlay, Transform? origin = null, bool waitUntilFinish = false) =>
        new()
        {
            audioClip = clipToPlay,
            origin = origin,
            willWait = waitUntilFinish,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        runtimeOrigin = AssignFile(parameters, parameterID, constantID, origin);
        audioClip = AssignObject(parameters, audioClipParameterID, audioClip);
        runtimeAudioSource = AssignFile(parameters, audioSourceParameterID, audioSourceConstantID, audioSource);
    }

    public override float Run()
    {
        // The second Run, after the wait, ends here instead of playing the clip again; a missing
        // clip ends the action silently.
        if (isRunning || !audioClip.Alive())
            return StopWaiting();
        Play(audioClip);
        return WaitSeconds(audioClip.Length);
    }

    public override void Skip()
    {
        // A shot on an assigned audio source is left to play out. Otherwise StopAt gets the first
        // try, and the search below runs only if it reports no success.
        if (!audioClip.Alive() || runtimeAudioSource.Alive() || Audio.StopAt(audioClip))
            return;
        List<AudioSource> sources = [];
        Scenes.FindAll(sources);
        // Sources that belong to a Sound are left out, so a regular sound that plays the same clip
        // goes on. At most one source is stopped.
        sources.Find(source => source.IsPlaying && source.Clip == audioClip && source.GameObject.Get<Sound>() is null)?.Stop();
    }

    private void Play(AudioClip clip)
    {
        // The default sound takes precedence over an audio source, and that over a place.
        if (playFromDefaultSound)
            PlayFromDefaultSound(clip);
        else if (runtimeAudioSource.Alive())
            runtimeAudioSource.PlayOnce(clip, Options.GetSFXVolume());
        else
        {
            // The place is the origin, failing that the main camera, and failing that the world's
            // zero point.
            Transform? place = runtimeOrigin.OrNull() ?? KickStarter.CameraMain?.Transform;
            Audio.PlayAt(clip, place?.Position ?? Vector3.Zero, Options.GetSFXVolume());
        }
    }

    private void PlayFromDefaultSound(AudioClip clip)
    {
        // No other output is tried when the default sound is missing.
        if (KickStarter.sceneSettings.defaultSound.OrNull() is not { } sound)
        {
            LogWarning("Cannot play Audio from Default Sound because no Default Sound is assigned in the Scene Manager");
            return;
        }
        // PlayOnce gets no volume here, unlike in the other two cases, so the sound's own volume
        // is set beforehand.
        sound.SetMaxVolume();
        sound.audioSource?.PlayOnce(clip);
    }
}

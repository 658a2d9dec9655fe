/*
 * Starts or ends a Sound and, if asked, holds the list until it is over. AssignValues picks the
 * sound and clip and has to come before Run and Skip. The first Run goes through Perform, which
 * stops or fades out the sound itself and leaves playing and fading in to Start. The wait that
 * comes back also sets isRunning, so later Runs only check whether the sound is still playing.
 */
namespace TLW;

public enum SoundAction
{
    Play,
    FadeIn,
    FadeOut,
    Stop,
}

/// <summary>Plays, fades or stops a sound object.</summary>
public class ActionSound : Action
{
    public int constantID;
    public int parameterID = -1;

    /// <summary>None: the scene's default sound, if a clip is given.</summary>
    public Sound? soundObject;
    public AudioClip? audioClip;
    public int audioClipParameterID = -1;
    public float fadeTime;
    public bool loop;
    public bool ignoreIfPlaying;
    public SoundAction soundAction;
    public bool affectChildren;
    public bool autoEndOtherMusicWhenPlayed = true;

    protected Sound? runtimeSound;

    public override ActionCategory Category => ActionCategory.Sound;
    public override string Title => "Play";
    public override string Description => "Plays, fades or stops a sound object.";

    private bool StartsSound => soundAction is SoundAction.Play or SoundAction.FadeIn;

    /// <summary>
    /// A fade above 0 selects FadeIn, otherwise Play. The distinction matters for waiting, since
    /// Start doesn't wait for a FadeIn whose time is 0.
    /// </summary>
    public static ActionSound CreateNew_Play(
        Sound sound,
        AudioClip? newClip = null,
        float fadeDuration = 0,
        bool doLoop = false,
        bool ignoreIfAlreadyPlaying = true,
        bool waitUntilFinish = false
    ) =>
        new()
        {
            soundObject = sound,
            audioClip = newClip,
            fadeTime = fadeDuration,
            soundAction = fadeDuration > 0 ? SoundAction.FadeIn : SoundAction.Play,
            loop = doLoop,
            ignoreIfPlaying = ignoreIfAlreadyPlaying,
            willWait = waitUntilFinish,
        };

    public static ActionSound CreateNew_Stop(Sound sound, float fadeDuration = 0, bool waitUntilFinish = false) =>
        new()
        {
            soundObject = sound,
            fadeTime = fadeDuration,
            soundAction = fadeDuration > 0 ? SoundAction.FadeOut : SoundAction.Stop,
            willWait = waitUntilFinish,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        audioClip = AssignObject(parameters, audioClipParameterID, audioClip);
        runtimeSound = AssignFile(parameters, parameterID, constantID, soundObject).OrNull();
        // The default sound only steps in when there is a clip to play on it; otherwise the action
        // has no sound and does nothing.
        if (runtimeSound is null && audioClip is not null)
            runtimeSound = KickStarter.sceneSettings.defaultSound;
    }

    public override float Run()
    {
        float wait = 0;
        // A fade-out waits once for its whole length: with fadeTime 2 and willWait, the first Run
        // returns 2 and the second 0. A started sound is polled every defaultPauseTime until it
        // stops playing.
        if (runtimeSound.Alive() && !isRunning)
            wait = Perform(runtimeSound);
        else if (runtimeSound.Alive() && soundAction != SoundAction.FadeOut && runtimeSound.IsPlaying())
            wait = defaultPauseTime;
        isRunning = wait != 0;
        return wait;
    }

    /// <summary>A sound that would have ended by itself is not started.</summary>
    public override void Skip()
    {
        // A looping sound has to be started, and a stop or fade-out carried out, because their
        // effect outlasts the skip. The wait that Perform returns is of no use here and is
        // dropped.
        if (runtimeSound.Alive() && (loop || !StartsSound))
            Perform(runtimeSound);
    }

    private float Perform(Sound sound)
    {
        if (StartsSound)
            return Start(sound);
        if (soundAction == SoundAction.FadeOut)
        {
            sound.FadeOut(fadeTime);
            // A negative fadeTime is raised to 0, which means no wait.
            return willWait ? MathF.Max(0, fadeTime) : 0;
        }

        sound.Stop();
        // Applies to Stop only, as a fade-out has returned by now. Children without a Sound are
        // passed over.
        if (affectChildren)
        {
            foreach (Transform child in sound.Transform.Children)
                child.GameObject.Get<Sound>()?.Stop();
        }
        return 0;
    }

    private float Start(Sound sound)
    {
        // With a clip, only that clip counts as already playing; without one, anything on the
        // sound does. Returning here also leaves the other music alone and skips the wait.
        if (ignoreIfPlaying && (audioClip is null ? sound.IsPlaying() : sound.IsPlaying(audioClip)))
            return 0;
        // Must precede the play calls below, which take no clip of their own.
        if (audioClip is not null)
            sound.audioSource?.Clip = audioClip;
        if (sound.soundType == SoundType.Music && autoEndOtherMusicWhenPlayed)
            sound.EndOthers();

        bool fades = soundAction == SoundAction.FadeIn && fadeTime > 0;
        if (fades)
            sound.FadeIn(fadeTime, loop);
        else
            sound.Play(loop);
        // A loop has no end to wait for. For a sound that fades in, the wait lasts until it stops
        // playing, not just until the fade is done.
        bool canWait = !loop && (fades || soundAction == SoundAction.Play);
        return willWait && canWait ? defaultPauseTime : 0;
    }
}

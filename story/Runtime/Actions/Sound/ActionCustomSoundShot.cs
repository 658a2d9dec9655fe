namespace Corvel;

/// <summary>Plays a clip once on the scene's or the interface's audio source, at a volume of its own.</summary>
public class ActionCustomSoundShot : ActionSoundShot
{
    public bool isUISound;
    public float relativeVolume = 1;

    /// <summary>Added to the wait, also when the action does not wait for the clip.</summary>
    public float waitTimeOffset;

    public override ActionCategory Category => ActionCategory.Sound;
    public override string Title => "Play one shot sound (Pellwick)";
    public override string Description => "Adds a relative volume missing in TLW";

    public override float Run()
    {
        if (!audioClip.Alive())
        {
            Ferrow.Log.Warning("No audio clip assigned");
            return 0;
        }
        if (isRunning)
            return StopWaiting();

        AudioSource? source = isUISound ? RuntimeGameState.UIAudioSource : RuntimeGameState.SceneAudioSource;
        // The title screen is not set up like a playable scene, so the source may be gone.
        if (source.Alive())
            source.PlayOnce(audioClip, relativeVolume);
        else
            Audio.PlayAt(
                audioClip,
                KickStarter.CameraMain?.Transform.Position ?? Vector3.Zero,
                relativeVolume * Options.GetSFXVolume()
            );

        float wait = waitTimeOffset + (willWait ? audioClip.Length : 0);
        isRunning = wait > 0;
        return MathF.Max(wait, 0);
    }
}

namespace Corvel;

/// <summary><c>$loadingScene(skipMusic)</c> starts the music of the scene just entered and brings the sound effects back.</summary>
public sealed class LoadingSceneCommand : InkCommand
{
    private const float TransitionTime = 1;

    private bool _skipMusic;

    protected override void BindInk() => _skipMusic = NextBool();

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        if (_skipMusic)
            return defaultPauseTime;
        RuntimeSceneLogic.TryChangeSceneMusic(ChangeMusicReason.NewScene);
        AudioMixerUtils.SetSnapshot(AudioMixerSnapshotName.Standard, TransitionTime);
        return defaultPauseTime;
    }
}

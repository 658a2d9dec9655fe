namespace Corvel;

/// <summary><c>$leavingScene()</c> fades the sound effects out before a scene change.</summary>
public sealed class LeavingSceneCommand : InkCommand
{
    private const float TransitionTime = 2;

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        AudioMixerUtils.SetSnapshot(AudioMixerSnapshotName.NoSfx, TransitionTime);
        return defaultPauseTime;
    }
}

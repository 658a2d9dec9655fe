namespace Corvel;

/// <summary>
/// <c>$audioSnapshot([push], snapshot, seconds, [async])</c> blends the mixer to a snapshot;
/// <c>$audioSnapshot(pop, seconds, [async])</c> returns to the one that was current at the last push.
/// </summary>
public sealed class AudioSnapshotCommand : InkCommand
{
    /// <summary>True for push, false for pop.</summary>
    private bool? _pushPop;
    private AudioMixerSnapshotName _snapshotName;
    private float _transitionTime;

    protected override void BindInk()
    {
        _pushPop = NextPushPop(throwOnFail: false);
        if (_pushPop != false)
            _snapshotName = NextEnum<AudioMixerSnapshotName>();
        _transitionTime = NextFloat();
        isAsync = NextAsync();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        Stack<AudioMixerSnapshotName> stack = RuntimeGameState.AudioMixerSnapshotsStack;
        if (_pushPop == true)
            stack.Push(RuntimeGameState.CurrentAudioSnapshot);
        else if (_pushPop == false && !stack.TryPop(out _snapshotName))
            throw new InkException("No audio snapshot has been pushed");

        RuntimeGameState.CurrentAudioSnapshot = _snapshotName;
        RuntimeGameState.IsLastSnapshotCangeDueToPause = false;
        MixerSnapshot snapshot = AudioMixerUtils.GetSnapshot(_snapshotName);
        return Queue(inkAction, ActionMixerSnapshot.CreateNew_Single(snapshot, _transitionTime, waitUntilFinish: !isAsync));
    }
}

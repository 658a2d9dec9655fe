namespace TLW;

/// <summary>The results of <see cref="Run"/>. Each keeps <see cref="isRunning"/> in step with the wait that it returns.</summary>
public partial class Action
{
    /// <summary>
    /// Polls: asks for another call in the next frame while the effect is unfinished. For an effect that takes time: one that the
    /// list does not wait for is noted, because a skip has to bring it to its end.
    /// </summary>
    protected float WaitWhile(bool isUnfinished)
    {
        bool mayLeaveEffect = !willWait && !isRunning && !isUnfinished && Category != ActionCategory.ActionList;
        if (mayLeaveEffect && ParentList?.IsSkippable() == true)
            KickStarter.Optional.actionListManager?.RecordUnawaitedEffect();
        isRunning = isUnfinished;
        return isUnfinished ? defaultPauseTime : 0;
    }

    /// <summary>With <see cref="willWait"/>, asks for one more call after that time; answer it with <see cref="StopWaiting"/>.</summary>
    protected float WaitSeconds(float seconds) => seconds > 0 && WaitWhile(willWait) != 0 ? seconds : StopWaiting();

    /// <summary>For an action that has waited, or whose effect was instant.</summary>
    protected float StopWaiting()
    {
        isRunning = false;
        return 0;
    }
}

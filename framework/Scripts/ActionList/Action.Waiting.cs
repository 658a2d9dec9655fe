namespace TLW;

/// <summary>The results of <see cref="Run"/>. Each keeps <see cref="isRunning"/> in step with the wait that it returns.</summary>
public partial class Action
{
    /// <summary>Polls: asks for another call in the next frame while the effect is unfinished.</summary>
    protected float WaitWhile(bool isUnfinished)
    {
        isRunning = isUnfinished;
        return isUnfinished ? defaultPauseTime : 0;
    }

    /// <summary>With <see cref="willWait"/>, asks for one more call after that time; answer it with <see cref="StopWaiting"/>.</summary>
    protected float WaitSeconds(float seconds)
    {
        isRunning = willWait && seconds > 0;
        return isRunning ? seconds : 0;
    }

    protected float StopWaiting() => WaitWhile(false);
}

namespace TLW;

/// <summary>The input rule of one kind of quick-time event.</summary>
internal abstract class QTEChallenge
{
    public abstract QTEType Type { get; }

    /// <summary>From 0 to 1; kinds that are won in a single step stay at 0.</summary>
    public virtual float Progress => 0;
    public string InputName { get; set; } = "";
    public bool WrongKeyFails { get; set; }

    public Animator? Animator
    {
        get => field.OrNull();
        set;
    }

    protected static PlayerInput PlayerInput => KickStarter.playerInput;
    protected bool IsTap => InputName == PlayerQTE.touchScreenTap;

    /// <summary>Reads this frame's input and returns <c>Win</c>, <c>Lose</c> or <c>Running</c>.</summary>
    public abstract QTEState Update();

    public virtual QTEState GetResultAtTimeLimit() => QTEState.Lose;
}

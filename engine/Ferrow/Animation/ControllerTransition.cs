namespace Ferrow;

/// <summary>A transition between states, taken automatically once all its conditions hold.</summary>
internal sealed class ControllerTransition
{
    /// <summary>The destination state.</summary>
    public string To = "";
    public List<ControllerCondition> When = [];

    /// <summary>The exit time, as a fraction of the old state's length; defaults to 1 when there are no conditions.</summary>
    public float? After;

    /// <summary>The cross-fade's duration, as a fraction of the old state's length.</summary>
    public float Blend;

    internal ControllerState Target { get; set; } = null!;
    internal float Earliest => After ?? (When.Count == 0 ? 1 : 0);
}

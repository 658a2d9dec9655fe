namespace Ferrow;

/// <summary>A way from one state to another, taken by itself once all its conditions hold.</summary>
internal sealed class ControllerTransition
{
    /// <summary>The state it leads to.</summary>
    public string To = "";
    public List<ControllerCondition> When = [];

    /// <summary>The share of the old state that must have passed; 1, its end, when there are no conditions.</summary>
    public float? After;

    /// <summary>The share of the old state's length during which the two are blended.</summary>
    public float Blend;

    internal ControllerState Target { get; set; } = null!;
    internal float Earliest => After ?? (When.Count == 0 ? 1 : 0);
}

namespace Ferrow;

/// <summary>
/// What a parameter must be for a transition: "above" or "below" a number, or what it "is". Without any of these it must be
/// true, raised or not 0; "is": 0 asks for the opposite.
/// </summary>
internal sealed class ControllerCondition
{
    public string Parameter = "";
    public float? Above;
    public float? Below;
    public float? Is;

    /// <summary>The parameter's place in the controller's list.</summary>
    internal int Index { get; set; }

    public bool Holds(float value)
    {
        if (Above is null && Below is null && Is is null)
            return value != 0;
        return (Above is null || value > Above)
            && (Below is null || value < Below)
            && (Is is null || Maths.Same(value, Is.Value));
    }
}

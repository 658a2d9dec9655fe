namespace Ferrow;

/// <summary>
/// A transition's condition on a parameter: "above" or "below" a number, or what it "is". With none of these the parameter must
/// be true, triggered or non-zero; "is": 0 asks for the opposite.
/// </summary>
internal sealed class ControllerCondition
{
    public string Parameter = "";
    public float? Above;
    public float? Below;
    public float? Is;

    /// <summary>The parameter's index in the controller's list.</summary>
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

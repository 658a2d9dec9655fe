namespace TLW;

/// <summary>Whether an input is pressed, or pushed in a direction.</summary>
public enum SimulateInputType
{
    Button,
    Axis,
}

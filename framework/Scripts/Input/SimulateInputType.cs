namespace TLW;

/// <summary>Whether a simulated input is a button or an axis.</summary>
public enum SimulateInputType
{
    Button,
    Axis,
}

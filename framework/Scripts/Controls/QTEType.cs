namespace TLW;

/// <summary>What a quick-time event wants the player to do.</summary>
public enum QTEType
{
    SingleKeypress,
    HoldKey,
    ButtonMash,
    SingleAxis,
    ThumbstickRotation,
}

namespace TLW;

/// <summary>How touches move and turn a first-person player.</summary>
public enum FirstPersonTouchScreen
{
    TouchControlsTurningOnly,
    OneTouchToMoveAndTurn,
    OneTouchToTurnAndTwoTouchesToMove,
    CustomInput,
}

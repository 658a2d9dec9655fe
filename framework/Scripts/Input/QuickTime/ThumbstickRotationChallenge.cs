/*
 * Adds up the angle a stick turns from frame to frame and wins once the sum passes the target.
 * Each Update compares the stick with its last position, so the first frame off the centre only
 * stores a position. Near the centre the sum starts again from zero.
 */
namespace TLW;

/// <summary>Won by turning a stick through a number of full circles without letting it return to the centre.</summary>
internal sealed class ThumbstickRotationChallenge(string verticalInputName, float targetRotations, bool isClockwise)
    : QTEChallenge
{
    /// <summary>
    /// Compared with the squared length, so the stick must be pushed out by about 0.45.
    /// </summary>
    private const float MinSquaredDeflection = 0.2f;
    private const float MaxBackwardRotation = 0.15f;

    // Both count in the asked direction.
    private float _currentRotations;
    /// <summary>
    /// The furthest point reached, from which turning back is measured.
    /// </summary>
    private float _maxRotation;
    private Vector2 _lastFrameRotationInput;

    public override QTEType Type => QTEType.ThumbstickRotation;
    /// <summary>
    /// Can be negative while turning the wrong way; PlayerQTE.GetProgress clamps it.
    /// </summary>
    public override float Progress => _currentRotations / targetRotations;

    public override QTEState Update()
    {
        Vector2 stick = new(PlayerInput.InputGetAxis(InputName), PlayerInput.InputGetAxis(verticalInputName));
        if (stick.LengthSquared() <= MinSquaredDeflection)
        {
            _currentRotations = 0;
            _lastFrameRotationInput = Vector2.Zero;
            return QTEState.Running;
        }

        if (_lastFrameRotationInput != Vector2.Zero)
        {
            // A quarter circle of 90 degrees adds 0.25.
            float clockwiseTurns = TaleGame.SignedAngle(stick, _lastFrameRotationInput) / 360;
            _currentRotations += isClockwise ? clockwiseTurns : -clockwiseTurns;
        }
        _lastFrameRotationInput = stick;
        _maxRotation = Math.Max(_maxRotation, _currentRotations);

        if (_currentRotations > targetRotations)
            return QTEState.Win;
        // Small slips are tolerated: falling back 0.1 of a circle from the furthest point goes on,
        // 0.2 loses.
        return WrongKeyFails && _maxRotation - _currentRotations > MaxBackwardRotation ? QTEState.Lose : QTEState.Running;
    }
}

/*
 * Reads x, then y, as tuple elements evaluate left to right.
 */
namespace Corvel;

/// <summary><c>$posXY(object, x, y)</c>.</summary>
public sealed class PosXYCommand : PosCommand
{
    protected override (float? X, float? Y, float? Z) NextPosition() => (NextFloat(), NextFloat(), null);
}

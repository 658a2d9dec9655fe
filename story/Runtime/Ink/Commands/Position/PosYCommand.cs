/*
 * Reads one number for y; null keeps x and z.
 */
namespace Corvel;

/// <summary><c>$posY(object, y)</c>.</summary>
public sealed class PosYCommand : PosCommand
{
    protected override (float? X, float? Y, float? Z) NextPosition() => (null, NextFloat(), null);
}

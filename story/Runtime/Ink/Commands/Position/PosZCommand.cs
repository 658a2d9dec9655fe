/*
 * Reads one number for z; null keeps x and y.
 */
namespace Corvel;

/// <summary><c>$posZ(object, z)</c>.</summary>
public sealed class PosZCommand : PosCommand
{
    protected override (float? X, float? Y, float? Z) NextPosition() => (null, null, NextFloat());
}

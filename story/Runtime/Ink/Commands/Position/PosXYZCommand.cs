/*
 * Reads x, y and z in that order, so no coordinate is kept.
 */
namespace Corvel;

/// <summary><c>$posXYZ(object, x, y, z)</c>.</summary>
public sealed class PosXYZCommand : PosCommand
{
    protected override (float? X, float? Y, float? Z) NextPosition() => (NextFloat(), NextFloat(), NextFloat());
}

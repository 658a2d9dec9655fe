/*
 * Reads one number for x; null keeps y and z.
 */
namespace Corvel;

/// <summary><c>$posX(object, x)</c>.</summary>
public sealed class PosXCommand : PosCommand
{
    protected override (float? X, float? Y, float? Z) NextPosition() => (NextFloat(), null, null);
}

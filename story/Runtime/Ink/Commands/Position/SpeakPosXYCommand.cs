/*
 * Reads x, then y; the speech placement keeps its local z.
 */
namespace Corvel;

/// <summary><c>$speakPosXY(character, x, y)</c>.</summary>
public sealed class SpeakPosXYCommand : SpeakPosCommand
{
    protected override (float? X, float? Y, float? Z) NextPosition() => (NextFloat(), NextFloat(), null);
}

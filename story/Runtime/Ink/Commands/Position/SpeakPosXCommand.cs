/*
 * Reads one number for x; the speech placement keeps y and z.
 */
namespace Corvel;

/// <summary><c>$speakPosX(character, x)</c>.</summary>
public sealed class SpeakPosXCommand : SpeakPosCommand
{
    protected override (float? X, float? Y, float? Z) NextPosition() => (NextFloat(), null, null);
}

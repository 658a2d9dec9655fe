/*
 * Reads one number for y; the speech placement keeps x and z.
 */
namespace Corvel;

/// <summary><c>$speakPosY(character, y)</c>.</summary>
public sealed class SpeakPosYCommand : SpeakPosCommand
{
    protected override (float? X, float? Y, float? Z) NextPosition() => (null, NextFloat(), null);
}

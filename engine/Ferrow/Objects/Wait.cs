/*
 * Describes a wait by seconds, with real time opt-in, or through static properties.
 */
namespace Ferrow;

public sealed class Wait
{
    public Wait(float seconds, bool realTime = false) { }
    public static Wait Step { get => throw null!; }
    public static Wait FrameEnd { get => throw null!; }
}

namespace Ferrow;

/// <summary>What an animation does at its end: stop, loop, or hold the last pose.</summary>
public enum WrapMode
{
    Once,
    Loop,
    Hold,
}

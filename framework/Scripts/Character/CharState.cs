namespace TLW;

/// <summary>What a character is doing; with <c>Custom</c>, an animation of its own.</summary>
public enum CharState
{
    Idle,
    Custom,
    Move,
    Decelerate,
}

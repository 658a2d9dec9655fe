namespace TLW;

/// <summary>Whether an aspect of a character's rendering is locked.</summary>
public enum RenderLock
{
    NoChange,
    Set,
    Release,
}

namespace TLW;

/// <summary>Whether a part of a character's looks is fixed.</summary>
public enum RenderLock
{
    NoChange,
    Set,
    Release,
}

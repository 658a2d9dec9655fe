namespace TLW;

/// <summary>The standard animations of every character.</summary>
public enum AnimStandard
{
    Idle,
    Walk,
    Run,
    Talk,
}

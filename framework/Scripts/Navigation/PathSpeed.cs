namespace TLW;

/// <summary>How fast a path is followed.</summary>
public enum PathSpeed
{
    Walk,
    Run,
}

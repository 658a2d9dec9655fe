namespace TLW;

/// <summary>In which order the nodes of a path are walked.</summary>
public enum TLW_PathType
{
    Loop,
    PingPong,
    ForwardOnly,
    IsRandom,
    ReverseOnly,
}

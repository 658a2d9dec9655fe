namespace Ink;

internal enum FrameKind : byte
{
    Flow,
    Tunnel,
    Function,

    /// <summary>A function called by the host: when it returns, nothing goes on.</summary>
    HostFunction,
}

namespace Ink;

internal enum FrameKind : byte
{
    Flow,
    Tunnel,
    Function,

    /// <summary>A function called by the host: execution stops when it returns.</summary>
    HostFunction,
}

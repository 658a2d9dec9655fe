namespace Corvel;

/// <summary>One message for the callout banner.</summary>
public sealed record CalloutInfo
{
    public required string Message { get; init; }

    /// <summary>An error is shown for longer.</summary>
    public bool IsError { get; init; }

    /// <summary>Seconds to wait before the first message when the banner opens.</summary>
    public float PreShowDelay { get; init; }

    /// <summary>Drops the messages that are still waiting.</summary>
    public bool ClearHistory { get; init; }
}

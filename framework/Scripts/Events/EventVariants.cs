namespace TLW;

/// <summary>Which of a pair of events a custom event listens to.</summary>
public enum StartStop
{
    Start,
    Stop,
}

/// <inheritdoc cref="StartStop"/>
public enum AddRemove
{
    Add,
    Remove,
}

/// <inheritdoc cref="StartStop"/>
public enum OpenClose
{
    Open,
    Close,
}

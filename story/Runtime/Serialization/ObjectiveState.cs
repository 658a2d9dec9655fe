namespace Corvel;

/// <summary>The saved progress of one objective. (The framework's objective states are not used by the story.)</summary>
public sealed class ObjectiveState
{
    public int ObjectiveId { get; set; }

    /// <summary>The objective's place in the order of completion; -1 until it is completed.</summary>
    public int CompletedTimeStamp { get; set; } = -1;
    public List<ObjectiveStateValue> Values { get; set; } = [];
}

public enum ObjectiveStateValue
{
    Started,
    Completed,

    /// <summary>Completed in an earlier act, and no longer listed.</summary>
    Cleared,
}

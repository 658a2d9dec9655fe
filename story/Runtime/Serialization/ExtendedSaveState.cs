namespace Corvel;

/// <summary>The story layer's additions to a saved game. Saves hold these names in this order.</summary>
public sealed class ExtendedSaveState
{
    /// <summary>Counts the interactions that ran a story section, cycling from 1 to 1025.</summary>
    public int ActionCounter { get; set; }
    public int? AutomationLineNr { get; set; }

    /// <summary>The source path of every choice that the player has picked in this game.</summary>
    public HashSet<string> SelectedChoices { get; set; } = [];
    public List<ObjectiveState> ObjectiveStates { get; set; } = [];

    /// <summary>The stamp that the next completed objective gets.</summary>
    public int ObjectiveCompletedTimeStampCount { get; set; }
    public int ExaminesUntilItemTooltipIsHidden { get; set; } = 5;

    /// <summary>Null in older saves.</summary>
    public bool? IsFromController { get; set; }

    public static ExtendedSaveState CreateNew() => new();
}

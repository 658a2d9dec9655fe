// Not built yet: placeholders for the types that the line model and the story action call. Delete each when the real one lands.
#pragma warning disable CA1050

// Not built yet: automation.
public abstract class AutomationCommand : Corvel.InkCommand;

public sealed class AutomateChoiceCommand : AutomationCommand;

public sealed class AutomateStartNewGame : AutomationCommand;

public static class PendingAutomation
{
    extension(RunAutomationCommand)
    {
        public static void OnCompleted() { }
    }
}

// Not built yet: the action log.
public static class RuntimeAutomation
{
    public static void LogComment(string message, bool alsoLogToConsole = false, bool includeTime = false) { }

    public static void RecordStartNewGame(int seed, string playerName, string sceneName) { }

    public static void RecordNewGameStarted() { }
}

// Not built yet: the menu controller.
public static class RuntimeMenu
{
    public static void UpdatePlayerButtons() { }

    public static void HighlightCurrentPlayerButton() { }
}

// Not built yet: situations.
public static class SituationBaseCommand
{
    public static void EnsureIsActive(bool noWait) { }
}

// Not built yet: title cards.
public sealed class ActionCustomTitleLogic : Action
{
    public static ActionCustomTitleLogic CreateNew(TitlePhase phase) => new();

    public static float GetTitleDisplayTime() => 0;
}

public enum TitlePhase
{
    Before,
    After,
}

// Not built yet: the timeline command.
public sealed class TimelineCommand : Corvel.InkCommand
{
    public Director? director;
    public TimelinePlayMode playMode;
    public bool addNop;
}

public enum TimelinePlayMode
{
    Play,
}

// Not built yet: timeline preparation and markers.
public static class TimelineUtils
{
    public static void ProcessDirector(Director director) { }

    public static List<T> GetInkMarkersByDirector<T>(Director director) => [];
}

public sealed class InkMarker
{
    public string title = "";
}

public static class TimelineMarkerReciever
{
    public static void NewAwaitNotification(string notifyName) { }
}

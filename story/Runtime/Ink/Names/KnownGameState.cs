namespace Corvel;

/// <summary>The game states that need no entry in the settings' custom game states.</summary>
public enum KnownGameState
{
    DebugToggleMenus,
    InGameMenuEnabled,
    ClearConsole,
    ShowFeedbackForm,
}

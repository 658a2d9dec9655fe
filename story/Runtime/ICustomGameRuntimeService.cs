namespace Corvel;

/// <summary>How the game layer plugs its own behaviour into the story layer, which never names it.</summary>
public interface ICustomGameRuntimeService
{
    /// <summary>Binds the game's external functions to the main story. Called once a run.</summary>
    void BindCustomInkFunctions();

    /// <summary>A new command for a keyword of the game's own, else null. Asked before the built-in keywords.</summary>
    InkCommand? OnInkCommand(string token);

    IReadOnlyList<string> GetAutomationEventNames();

    IReadOnlyList<string> GetAchieventNames();

    /// <summary>The lines of a custom document such as "Credits", in display order.</summary>
    IReadOnlyList<string> GetCustomStrings(string title);

    bool ShouldCapitalizeForLang(int langId);

    /// <summary>Applies the game's typographic rules to a text that is about to be shown.</summary>
    string OnFormatTextForDisplay(string ret, int langId);
}

namespace TLW;

/// <summary>The player's options, kept from run to run.</summary>
public class Options : Component
{
    public static OptionsData? optionsData { get; private set; }

    /// <summary>The number of the language that the player reads; 0 is the one the game was written in.</summary>
    public static int GetLanguage() => 0;

    public void OnInitPersistentEngine() { }
    public void OnInitialiseScene() { }
    public static void SavePrefs(bool updateVariables = true) => throw new NotImplementedException();
}

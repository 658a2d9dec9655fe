namespace Corvel.Tests;

/// <summary>The game layer of the test games. It changes no text, and supplies the lines that <see cref="StoryRun.Play"/> plays.</summary>
public sealed class TestGameService : Component, ICustomGameRuntimeService
{
    private string _tag = "";

    /// <summary>The game's own keywords.</summary>
    public Dictionary<string, Func<InkCommand>> Commands { get; } = [];
    public List<string> AutomationEventNames { get; } = ["Reached"];
    public List<string> AchievementNames { get; } = ["Finished"];
    public Dictionary<string, string[]> CustomStrings { get; } = [];

    /// <summary>The lines still to be played. An empty one ends the section.</summary>
    internal Queue<string> Lines { get; } = [];

    public override void OnWake()
    {
        SettingsResolver.CustomGameRuntimeService = this;
        SettingsResolver.CustomPersistentGameObject = GameObject;
        SettingsResolver.EnsureCustomInkFunctionsRegistered();
    }

    public void BindCustomInkFunctions()
    {
        SettingsResolver.InkStory.Bind("nextTestLine", _ => NextLine());
        SettingsResolver.InkStory.Bind("testLineTag", _ => _tag);
    }

    public InkCommand? OnInkCommand(string token) => Commands.GetValueOrDefault(token)?.Invoke();

    public IReadOnlyList<string> GetAutomationEventNames() => AutomationEventNames;

    public IReadOnlyList<string> GetAchieventNames() => AchievementNames;

    public IReadOnlyList<string> GetCustomStrings(string title) => CustomStrings.GetValueOrDefault(title, []);

    public bool ShouldCapitalizeForLang(int langId) => false;

    public string OnFormatTextForDisplay(string ret, int langId) => ret;

    private string NextLine()
    {
        string[] parts = Lines.Dequeue().Split(" #", 2);
        _tag = parts.ElementAtOrDefault(1) ?? "";
        return parts[0];
    }
}

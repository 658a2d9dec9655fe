/*
 * Answers the story layer's requests for this game's commands, names, documents and text
 * formatting. Command tokens are looked up in a static table, and the story function is bound to
 * the story that SettingsResolver holds at that moment. Documents come from text assets on
 * CustomGameLogic.Instance and are translated line by line, while formatting depends only on the
 * text and the language id.
 */
using System.Text.RegularExpressions;
using Corvel;

namespace Veskar;

/// <summary>What this game adds to the story layer: five commands, a story function, two documents and its typographic rules.</summary>
public sealed partial class CustomGameRuntimeService : ICustomGameRuntimeService
{
    /// <summary>A single hyphen between two word characters.</summary>
    public const string HyphenRegex = @"(?=\b\w*[-]\w*\b)([-]+)";
    public const string NonBreakinHyphen = "\u2011";

    // Indices into the speech manager's languages.
    private const int GermanLanguageId = 1;
    private const int FrenchLanguageId = 2;

    /// <summary>
    /// Holds factories, not instances, so each lookup creates a fresh command. Keys are
    /// case-sensitive.
    /// </summary>
    private static readonly Dictionary<string, Func<InkCommand>> _commands = new()
    {
        { "interact", () => new InteractCommand() },
        { "scare", () => new ScareCommand() },
        { "pick", () => new PickCommand() },
        { "hint", () => new HintCommand() },
        { AutomateBoxModeCommand.CommandName, () => new AutomateBoxModeCommand() },
    };

    public void BindCustomInkFunctions()
    {
        SettingsResolver.InkStory.Bind("boxModeEnabled", _ =>
        {
            AutomateBoxModeCommand.ActionLog();
            return null;
        });
    }

    /// <summary>
    /// Gives null for a token that is not in the table.
    /// </summary>
    public InkCommand? OnInkCommand(string token) => _commands.GetValueOrDefault(token)?.Invoke();

    public IReadOnlyList<string> GetAutomationEventNames() => Enum.GetNames<AutomationEvent>();

    public IReadOnlyList<string> GetAchieventNames() => Enum.GetNames<AchievementName>();

    public IReadOnlyList<string> GetCustomStrings(string title)
    {
        TextAsset? asset;
        // Because of nameof, renaming the member also changes the title that is accepted here.
        if (title.EqualsInvariant(nameof(CustomGameLogic.BackersList), isCaseSesitive: false))
            asset = CustomGameLogic.Instance.BackersList;
        else if (title.EqualsInvariant(nameof(CustomGameLogic.Credits), isCaseSesitive: false))
            asset = CustomGameLogic.Instance.Credits;
        else
            throw new InvalidOperationException($"Unrecoginzed custom document \"{title}\"");

        // A missing asset makes the whole chain null and so ends in the exception. Line endings
        // are unified first, or a carriage return could stay on a line. "Music #id 12" is looked
        // up as "Music" with id 12; a line without a numeric id is kept as it is.
        return asset?.Text.ReplaceLineEndings("\n").Split('\n').Select(TranslateLine).ToArray()
            ?? throw new InvalidOperationException($"No text asset is assigned to the custom document \"{title}\"");
    }

    public bool ShouldCapitalizeForLang(int langId) => langId == TranslationUtils.EnglishLanguageId;

    public string OnFormatTextForDisplay(string ret, int langId)
    {
        string text = langId == GermanLanguageId ? ret.BeautifyQuotes('"', '„', '“') : ret.BeautifyQuotes('"', '“', '”');
        text = text.BeautifyApostrophes('\'', '’');
        if (langId == FrenchLanguageId)
            text = text.Replace("Œ", "OE").Replace("œ", "oe").Replace(" !", "!").Replace(" ?", "?").Replace(" :", ":");
        // "a-b" gets the non-breaking hyphen, while "a--b" and "a - b" stay unchanged.
        return Hyphen().Replace(text, NonBreakinHyphen);
    }

    /// <summary>A document's line names its translation as a story line does, with "#id 123" at its end.</summary>
    private static string TranslateLine(string line) =>
        line.Split(" #id ") is [string text, string id] && int.TryParse(id, out int lineId)
            ? TranslationUtils.GetTranslationInGame(lineId, text)
            : line;

    [GeneratedRegex(HyphenRegex)]
    private static partial Regex Hyphen();
}

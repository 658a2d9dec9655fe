/*
 * Run holds the story's lines, the items, objectives, system texts and menu elements against the
 * speech table, and passes its findings to the Mistakes object it was given. It begins with the
 * table itself, whose longest row sets how many translations every row needs. The texts themselves
 * then go through RequireRow, which compares by id and wording, so a text that was edited after
 * its row was made is found too.
 */
namespace Veskar.Tests;

/// <summary>Checks that every text that is shown has a complete row in Translations.csv.</summary>
public sealed class TranslationCheck(List<StoryLine> lines, Mistakes mistakes)
{
    /// <summary>
    /// ToDictionary throws on a repeated id, so only the first row of each id is kept.
    /// </summary>
    private readonly Dictionary<int, SpeechLine> _rows = KickStarter
        .speechManager.lines.DistinctBy(row => row.lineID)
        .ToDictionary(row => row.lineID);

    public void Run()
    {
        // Language 0 is the one that the texts are written in.
        int columns = _rows.Values.Select(row => row.translationText.Count).DefaultIfEmpty().Max();
        // With three languages and one column, the written language and the first translation are
        // skipped and the third language is reported. An empty table gives 0 columns, which
        // reports each language but the first.
        foreach (string language in KickStarter.speechManager.Languages.Skip(columns + 1).Select(it => it.name))
            mistakes.Add(
                $"Translations.csv has no column for the language {language}: add it before the notes, and run ./stories"
            );
        foreach (SpeechLine row in _rows.Values)
        {
            // A blank cell counts as missing, just like a row that is too short.
            int translations = row.translationText.Count(text => !string.IsNullOrWhiteSpace(text));
            mistakes.Require(translations == columns, $"Line {row.lineID} lacks a translation");
        }
        foreach (StoryLine line in lines.Where(line => line.Kind is StoryLineKind.Speech or StoryLineKind.Choice))
        {
            // A line without an id is looked up as -1, so it is reported unless a row with that id
            // has the same words.
            RequireRow(line.Id ?? -1, line.Words, line.ToString());
            mistakes.Require(
                !StoryLine.Expression.IsMatch(line.Words),
                $"{line}: translations show the variable's name in its braces; write a line for each value"
            );
        }
        // Straight marks become typographic ones in spoken lines, but not in translated choices.
        foreach (StoryLine line in lines.Where(line => line.Kind == StoryLineKind.Choice && line.Id is not null))
        {
            // A choice without a row passes here, because the loop above has already checked for
            // it.
            bool hasStraightMarks = _rows.GetValueOrDefault(line.Id!.Value)?.translationText.Exists(HasStraightMark) == true;
            mistakes.Require(
                !hasStraightMarks,
                $"{line}: translated choices are shown as written; use ’ and curly quotation marks"
            );
        }
        foreach (InvItem item in KickStarter.inventoryManager.items)
            RequireRow(item.lineID, item.altLabel, $"The item \"{item.label}\"");
        foreach (Objective objective in KickStarter.inventoryManager.objectives)
            RequireRow(objective.descriptionLineID, objective.description, $"The objective \"{objective.Title}\"");
        foreach (SystemTranslation text in SettingsResolver.Settings.TranslationSettings.SystemTranslations)
            RequireRow(text.LineId, text.OriginalText, $"The system text \"{text.Key}\"");
        foreach (Menu menu in KickStarter.menuManager.menus)
        {
            foreach (MenuElement element in menu.elements)
            {
                // A negative id marks an element that is left out, and only the text at index 0 is
                // compared.
                if (element is ITranslatable text && text.GetTranslationID(0) >= 0)
                    RequireRow(text.GetTranslationID(0), text.GetTranslatableString(0), $"{menu.title}.{element.title}");
            }
        }
    }

    public void RequireRow(int id, string text, string owner) =>
        mistakes.Require(_rows.GetValueOrDefault(id)?.text == text, $"{owner} has no row with its text in Translations.csv");

    private static bool HasStraightMark(string text) => text.Contains('\'') || text.Contains('"');
}

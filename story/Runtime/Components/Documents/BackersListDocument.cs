using System.Text;

namespace Corvel;

/// <summary>The sorted names of the game's backers, with a few struck-out jokes among them.</summary>
public sealed class BackersListDocument : ScrollingDocument
{
    public const string Title = "BackersList";

    private static readonly string[] _jokes =
    [
        "A gull who paid in chips",
        "Captain I. O. You",
        "Nobody, in three instalments",
        "The tide (pledge withdrawn twice daily)",
        "Your name here",
    ];

    public UiText textLabel = null!;

    /// <summary>The first of five consecutive line IDs that translate the jokes; -1 leaves them in English.</summary>
    public int firstJokeLineID = -1;

    public override string DocumentTitle => Title;

    protected override void Translate()
    {
        string header = TranslationUtils.GetSystemTextInGame(KnownSystemText.BackersList_Header);
        StringBuilder text = new($"<uppercase><u>{header}</u></uppercase>\n\n");
        string[] jokes = [.. _jokes.Select(TranslateJoke)];
        foreach (string name in GetCustomStrings(Title).Concat(jokes).Order(StringComparer.InvariantCulture))
        {
            if (!string.IsNullOrWhiteSpace(name))
                text.Append(jokes.Contains(name) ? $"<s> {name} </s>" : name).Append('\n');
        }
        textLabel.Text = text.ToString();
    }

    private string TranslateJoke(string joke, int index) =>
        firstJokeLineID < 0 ? joke : TranslationUtils.GetTranslationInGame(firstJokeLineID + index, joke);
}

/*
 * Checks three text helpers: removing a speaker from the start of a line, falling back when a
 * translation is absent, and cutting long text. A prefix goes only if it names an accepted speaker
 * as a whole, so "JoAnn" stays although it ends in "Ann".
 */
namespace Corvel.Tests;

public class TextTests
{
    [Theory]
    [InlineData("Ann: hello: you", "hello: you")]
    [InlineData("Yard.Ann : hello", "hello")]
    [InlineData("Note: hello", "Note: hello")]
    [InlineData("JoAnn: hello", "JoAnn: hello")]
    public void Only_accepted_speakers_are_removed(string line, string expected)
    {
        using var run = StoryRun.Open();

        Assert.Equal(expected, line.RemoveKnownSpeakers());
    }

    [Fact]
    public void A_missing_translation_falls_back_to_the_formatted_original()
    {
        using var run = StoryRun.Open();
        TranslationUtils.SetLanguage(1);

        // The fallback is formatted too: escaped brackets become plain ones and the line-break
        // token a real break.
        Assert.Equal("[a]\nb", TranslationUtils.GetTranslationInGame(999, @"\[a\][@line-break]b"));
        Assert.NotEqual("original", TranslationUtils.GetTranslationInGame(1, "original"));
    }

    /// <summary>
    /// The limit of 6 includes the three dots, so ten letters keep only three, while exactly six
    /// stay whole.
    /// </summary>
    [Theory]
    [InlineData("abcdefghij", "abc...")]
    [InlineData("abcdef", "abcdef")]
    public void Truncating_counts_the_ellipsis(string text, string expected) => Assert.Equal(expected, text.Truncate(6));
}

/*
 * Tests a log message against a fixed table of patterns, so that a caller can leave known harmless
 * output out of its error count. CheckShouldFilterMessage turns the message into text and asks the
 * rules one after another; the first match settles it, so their order does not affect the result.
 * Nothing is stored between calls.
 */
namespace Corvel;

/// <summary>Recognises the framework's routine log messages, which must not fail an automated playthrough.</summary>
public static class TLWFix
{
    /// <summary>
    /// A rule may name a start, an inner part and an end, and the named parts must all match. A
    /// part left out does not restrict the match, so a rule that named none would filter
    /// everything.
    /// </summary>
    private static readonly Rule[] _noise =
    [
        new(Start: "Prefstore Key", IgnoresCase: true),
        new(Start: "Could not restore data related to the ActionList asset"),
        new(Start: "Audio file", Inside: "not found in Asset Bundle"),
        new(Start: "Data for the ActionList", Inside: "was not saved because it has no Constant ID"),
        new(Start: "Spawned instance of Player"),
        new(Start: "A local EventSystem object was found in the scene."),
        new(Start: "Cannot properly set Horizontal constraint for GameCamera2D"),
        new(Start: "Cannot properly set Vertical constraint for GameCamera2D"),
        new(Start: "Cannot update the state of completed Objective", End: "as it is locked."),
        new(Start: "Cannot continue ", End: "while changing scene - will resume once loading is complete."),
        new(Start: "Footsteps: "),
        new(Start: "File read: "),
        new(Start: "File written: "),
        new(Start: "Cannot find translation for"),
        new(Start: "No DialogueOption object found on Conversation"),
        new(Start: "Cannot find ", Inside: $"{nameof(UiText)} for menu element VSync"),
        new(Inside: "No AudioListener found on the MainCamera!"),
        new(Inside: "Cannot run Action while changing scene, will resume once loading is complete"),
        new(Inside: "Needed if clicking \"main menu\" on pause quickly enough"),
        new(Inside: LibraryConstants.DoNotWaitUntilFinishedComment),
    ];

    public static bool CheckShouldFilterMessage(object? message)
    {
        // A null message, or one whose ToString gives null, is tested as empty text instead of
        // failing.
        string text = message?.ToString() ?? "";
        return Array.Exists(_noise, rule => rule.Matches(text));
    }

    private sealed record Rule(string Start = "", string Inside = "", string End = "", bool IgnoresCase = false)
    {
        /// <summary>
        /// IgnoresCase affects the start alone; the inner part and the end stay case-sensitive.
        /// </summary>
        public bool Matches(string text) =>
            text.StartsWith(Start, IgnoresCase ? StringComparison.OrdinalIgnoreCase : StringComparison.Ordinal)
            && text.Contains(Inside)
            && text.EndsWith(End, StringComparison.Ordinal);
    }
}

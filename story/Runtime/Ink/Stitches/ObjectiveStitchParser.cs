/*
 * Builds, resolves and reads names such as Objective_FindKey, where the last part is the
 * objective's title.
 */
namespace Corvel;

/// <summary><c>Objective_FindKey</c> at the top level: the hint for an objective. It has no player-specific form.</summary>
public sealed class ObjectiveStitchParser : StitchParser
{
    /// <summary>
    /// Without a player form, Objective_FindKey_Ann does not fit and PlayerData stays null.
    /// </summary>
    private static readonly StitchPattern _pattern = new(() => $"Objective_{RegexBuilder.Part}", hasPlayerForm: false);

    private ObjectiveStitchParser(StitchMatch match)
        : base(match)
    {
        // The title must be unique: no match or several matches throw an InkException.
        Objective = GetObjective(1);
    }

    public Objective Objective { get; }

    public static string ConstructName(string title) => $"Objective_{title}";

    public static string? ResolveName(Objective objective) => ResolveRuntimeStitchName(true, ConstructName(objective.Title));

    public static ObjectiveStitchParser? TryParse(string stitchName) =>
        _pattern.Match(stitchName) is { } match ? new(match) : null;
}

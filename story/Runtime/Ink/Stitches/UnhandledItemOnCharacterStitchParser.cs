namespace Corvel;

/// <summary><c>UnhandledCharacter_Key</c> at the top level: an item used on a character who has no answer to it.</summary>
public sealed class UnhandledItemOnCharacterStitchParser : StitchParser
{
    private static readonly StitchPattern _pattern = new(() => $"UnhandledCharacter_{RegexBuilder.Part}");

    private UnhandledItemOnCharacterStitchParser(StitchMatch match)
        : base(match)
    {
        Item = GetItem(1);
    }

    public InvItem Item { get; }

    public static string ConstructName(string? playerName, string itemLabel) =>
        WithPlayer(playerName, $"UnhandledCharacter_{itemLabel}");

    public static string? ResolveName(InvItem item) => ResolveGlobal(player => ConstructName(player, item.label));

    public static UnhandledItemOnCharacterStitchParser? TryParse(string stitchName) =>
        _pattern.Match(stitchName) is { } match ? new(match) : null;
}

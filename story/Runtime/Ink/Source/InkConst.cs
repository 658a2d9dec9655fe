/*
 * Reads a line such as CONST Quay_Hotspot_Door = "Door" into a name and a value, and at design
 * time looks for the object that the value names. Parse splits the text through InkDeclaration and
 * strips the quotes; BindInk later picks the checks by the name and runs them on the value.
 */
namespace Corvel;

/// <summary>A <c>CONST</c> line. A name such as <c>Quay_Hotspot_Door</c> has design-time checks look for that object in its scene.</summary>
public sealed class InkConst : InkLine
{
    private const string Keyword = "CONST";

    /// <summary>
    /// The infix selects the component type to search for; the search itself uses the constant's
    /// value, not its name.
    /// </summary>
    private static readonly (string Infix, Action<InkConst> Check)[] _checks =
    [
        ("_Timeline_", line => line.CheckTimeline()),
        ("_Hotspot_", line => line.FindComponent<Hotspot>(line.value)),
        ("_Sprite_", line => line.FindComponent<SpriteRenderer>(line.value)),
        ("_Camera_", line => line.FindComponent<GameCamera2D>(line.value)),
        ("_Npc_", line => line.FindComponent<NPC>(line.value)),
        ("_Transform_", line => line.FindComponent<Transform>(line.value)),
    ];

    public string name = "";
    public string value = "";
    public Director? director;

    public static bool IsMatch(string? line) => InkDeclaration.IsMatch(line, Keyword);

    public static new InkConst Parse(string fullText, InkPath? inkPath, InkProcessingInfo? processingInfo = null)
    {
        // Blank text and text without "=" both end in an InkParseException. The split is at the
        // first "=", so a value may contain more of them.
        if (string.IsNullOrWhiteSpace(fullText))
            throw new InkParseException("Empty const line");
        (string name, string value) = InkDeclaration.Split(fullText, Keyword);
        return new InkConst
        {
            name = name,
            value = value.RemoveQuotes(throwOnNoQuotes: false),
            fullText = fullText,
            inkPath = inkPath,
            ProcessingInfo = processingInfo,
        };
    }

    protected override void BindInk()
    {
        base.BindInk();
        // During play, or outside the current scene's knot, no lookup runs and director is left as
        // it was.
        if (App.IsPlaying || !IsProcessingCurrentSceneKnot)
            return;
        foreach ((string infix, Action<InkConst> check) in _checks)
        {
            // In scene Quay, Quay_Hotspot_Door starts with "Quay" + "_Hotspot_" and is checked; a
            // name that starts with another scene or differs in case is passed over.
            if (name.StartsWith(SettingsResolver.CurrentSceneName + infix, StringComparison.Ordinal))
                check(this);
        }
    }

    private void CheckTimeline()
    {
        director = FindComponent<Director>(value);
        if (director is not null)
            TimelineUtils.ProcessDirector(director);
    }
}

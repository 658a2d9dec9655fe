using System.Text.RegularExpressions;

namespace Corvel;

/// <summary>
/// A stitch whose name says which interaction it answers, such as <c>Door_Look</c> or, for one player only,
/// <c>Door_Look_Ann</c>. Each derived class is one convention: it builds such names, picks the one to run, and reads them.
/// </summary>
public abstract class StitchParser
{
    private protected StitchParser(StitchMatch match)
    {
        Match = match.Match;
        IsGeneric = match.IsGeneric;
        PlayerData = GetNonGenericPlayer(Match.Groups.Count - 1);
    }

    public string StitchName => Match.Value;

    /// <summary>Whether the name has no player at its end.</summary>
    public bool IsGeneric { get; }
    public Match Match { get; }
    public PlayerData? PlayerData { get; }

    /// <summary>The player-specific name when that stitch exists, else the generic one when it does, else none.</summary>
    public static string? ResolveRuntimeStitchName(bool isGlobal, string genericStitchName, string playerSpecificStitchName) =>
        ResolveRuntimeStitchName(isGlobal, playerSpecificStitchName) ?? ResolveRuntimeStitchName(isGlobal, genericStitchName);

    public static string? ResolveRuntimeStitchName(bool isGlobal, string genericStitchName) =>
        InkUtils.CheckPathExistsInMetadata(genericStitchName, isGlobal) ? genericStitchName : null;

    public override string ToString() => StitchName;

    /// <summary>In a scene's knot the generic name belongs to the scene's default player.</summary>
    protected static string NameInScene(string sceneName, string? playerName, string genericName) =>
        WithPlayer(
            playerName == SettingsResolver.GetSceneByName(sceneName)?.DefaultPlayer?.Name ? null : playerName,
            genericName
        );

    protected static string WithPlayer(string? playerName, string genericName) =>
        playerName is null ? genericName : $"{genericName}_{playerName}";

    /// <param name="construct">Builds the name from a scene's name and a player's name; no player gives the generic one.</param>
    protected static string? ResolveInScene(Func<string, string?, string> construct)
    {
        string scene = SettingsResolver.CurrentSceneName;
        return ResolveRuntimeStitchName(false, construct(scene, null), construct(scene, KickStarter.player?.Name));
    }

    /// <param name="construct">Builds the name from a player's name; none gives the generic one.</param>
    protected static string? ResolveGlobal(Func<string?, string> construct) =>
        ResolveRuntimeStitchName(true, construct(null), construct(KickStarter.player?.Name));

    protected string GetString(int group) => Match.Groups[group].Value;

    protected Hotspot GetHotspot(int group) => Find.Component<Hotspot>(GetString(group))!;

    protected CursorIcon GetCursorIcon(int group) =>
        KickStarter.cursorManager.cursorIcons.Find(icon => InkUtils.GetCursorIconInkName(icon) == GetString(group))
        ?? throw NotFound("Cursor icon", group);

    protected InvItem GetItem(int group) =>
        KickStarter.inventoryManager.GetItem(GetString(group)) ?? throw NotFound("Item", group);

    protected Objective GetObjective(int group) =>
        KickStarter.inventoryManager.objectives.FindAll(objective => objective.Title == GetString(group)) switch
        {
            [] => throw NotFound("Objective", group),
            [var objective] => objective,
            _ => throw new InkException($"More than one objective \"{GetString(group)}\" found (\"{StitchName}\")"),
        };

    protected PlayerData GetPlayer(int group) =>
        SettingsResolver.GetPlayerByName(GetString(group), acceptDummyPlayer: false, throwOnError: false)
        ?? throw NotFound("Player", group);

    protected PlayerData? GetNonGenericPlayer(int group) => IsGeneric ? null : GetPlayer(group);

    private InkException NotFound(string kind, int group) => new($"{kind} \"{GetString(group)}\" not found (\"{StitchName}\")");
}

using System.Runtime.CompilerServices;
using Ink;

namespace Corvel;

/// <summary>The conventions by which the code and the story name sections, game entities and cursor icons to each other.</summary>
public static class InkUtils
{
    private const string GatewayPath = $"{nameof(KnownInkKnot.Shared)}.{LibraryConstants.Ink_Tunnel1StitchPath}";

    /// <summary>Moves the story to a section. The gateway's first step opens the tunnel that the section returns through.</summary>
    public static void ChooseInkPath(Story story, InkPath inkPath)
    {
        ReturnToGateway(story);
        story.Continue();
        story.GoTo(inkPath.StitchPath, resetCallStack: false, inkPath.Args);
    }

    /// <summary>Leaves whatever is being played, with its tunnels and open choices. Variables keep their values.</summary>
    public static void ReturnToGateway(Story story) => story.GoTo(GatewayPath);

    public static string ConstructStitchPath(string knotName, string stitchName) => $"{knotName}.{stitchName}";

    public static string ConstructStitchPath(KnownSystemStitch stitch) => $"{KnownInkKnot.System}.{stitch}";

    public static string ConstructStitchPath(KnownTitleScreenStitch stitch) => $"{KnownInkKnot.TitleScreen}.{stitch}";

    public static string ConstructStitchPath(KnownGlobalStitch stitch) => stitch.ToString();

    /// <summary>Whether the metadata lists the stitch in that knot or, without a knot, at the top level.</summary>
    public static bool CheckPathExistsInMetadata(string? knotName, string stitchName)
    {
        var stitches = knotName is null ? SettingsResolver.GameMetadata.Story?.Stitches : GetKnotFromMetadata(knotName)?.Stitches;
        return stitches?.Contains(stitchName) ?? false;
    }

    public static bool CheckPathExistsInMetadata(string stitchPath) =>
        stitchPath.Split('.', 2) is [var knotName, var stitchName]
            ? CheckPathExistsInMetadata(knotName, stitchName)
            : CheckPathExistsInMetadata(null, stitchPath);

    /// <summary>Looks at the top level or in the current scene's knot.</summary>
    public static bool CheckPathExistsInMetadata(string stitchName, bool isGlobal) =>
        CheckPathExistsInMetadata(isGlobal ? null : SettingsResolver.CurrentSceneName, stitchName);

    public static KnotMeadata? GetKnotFromMetadata(string knotName) =>
        SettingsResolver.GameMetadata.Story?.Knots.FirstOrDefault(knot => knot.Name == knotName);

    public static bool CheckIsSceneKnotName(string knotName) => SettingsResolver.Scenes.Any(scene => scene.Name == knotName);

    /// <summary>"Old Rope" becomes "_Old_Rope".</summary>
    public static string GameNameToInkListItemName(string gameName) => "_" + NotBlank(gameName).Replace(' ', '_');

    /// <summary>"_Old_Rope" becomes "Old Rope".</summary>
    public static string InkListItemNameToGameName(string inkVarName) => NotBlank(inkVarName)[1..].Replace('_', ' ');

    /// <summary>Why no scene has this game name. A list item that was written without its "_" has lost its first letter.</summary>
    public static string DescribeUnknownScene(string sceneName)
    {
        SceneData? meant = Array.Find(SettingsResolver.Scenes, scene => scene.Name[1..] == sceneName);
        return meant is null
            ? $"Scene \"{sceneName}\" not recognized - make sure it's defined in GameSettings"
            : $"Scene \"{meant.Name}\" not recognized - the story calls it \"{GameNameToInkListItemName(meant.Name)}\"";
    }

    /// <summary>The story calls a cursor icon by the first word of its label.</summary>
    public static string GetCursorIconInkName(string cursorIconLabel) => NotBlank(cursorIconLabel).Split(' ', 2)[0];

    public static string GetCursorIconInkName(CursorIcon cursorIcon) => GetCursorIconInkName(cursorIcon.label);

    /// <summary>Whether a design-time check meets an inline expression, whose value exists only while the story runs.</summary>
    public static bool IsRuntimeValue(string? value) => !App.IsPlaying && value is ['{', .., '}'];

    /// <summary>The configured player that a name, an alias or "p" stands for; "@" characters are ignored.</summary>
    public static PlayerData? TryGetPlayer(string text, bool acceptDummyPlayer = false)
    {
        if (!IsRuntimeValue(text))
            return SettingsResolver.GetPlayerByNameOrAlias(text.Replace("@", ""), acceptDummyPlayer, throwOnError: false);
        return SettingsResolver.IsInTitleScreenScene
            ? SettingsResolver.DefaultPlayer
            : SettingsResolver.CurrentSceneData.Players[0];
    }

    public static string FormatInkLineError(string message, string fileName, int lineNr) => $"({fileName}:{lineNr}): {message}";

    public static string FormatInkLineError(string message, InkProcessingInfo processingInfo) =>
        $"{FormatInkLineError(message, processingInfo.FileName, processingInfo.LineNr)}\n\"{processingInfo.Line}\"";

    private static string NotBlank(string? text, [CallerArgumentExpression(nameof(text))] string parameter = "") =>
        string.IsNullOrWhiteSpace(text) ? throw new ArgumentNullException(parameter) : text;
}

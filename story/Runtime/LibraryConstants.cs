/*
 * Gathers the fixed values that scenes, story text and code share, so that a change on one side
 * has to be matched on the other. Being constants, they are copied into the code that uses them
 * when it is compiled, so dependent assemblies must be rebuilt after a change.
 * TeleportInsteadOfWalkTime lies between normal speed, 1, and the first faster step in Shortcuts,
 * 2.
 */
namespace Corvel;

/// <summary>The names, tokens and numbers that content and code must agree on.</summary>
public static class LibraryConstants
{
    // Scenes and objects
    public const string TitleScreenSceneName = "TitleScreen";
    /// <summary>
    /// An alias, so renaming the title screen's scene moves the first scene with it.
    /// </summary>
    public const string FirstSceneName = TitleScreenSceneName;
    public const string LoaderSceneName = "Loader";
    public const string ExtendedPersistentLogicPrefabName = "ExtendedPersistentLogic";
    public const string UIAudioSourceName = "UISound";
    public const string SceneAudioSourceName = "SceneSound";
    public const string DefaultReverbZoneName = "DefaultReverbZone";
    public const string TriggerSceneDefaultFootstepSound = "[SceneDefault]";
    public const string NewGameStartedLogMessage = "New game started";
    public const string DoNotWaitUntilFinishedComment = "_DoNotAwait";

    // Story names and tokens
    public const string Ink_CommandPrefix = "$";
    public const string Ink_AwaitCommandPrefix = "<<";
    public const string Ink_AwaitMarker = "marker";
    public const string Ink_AwaitPhase = "phase";
    public const string Ink_ParamEmptyToken = "_";
    /// <summary>
    /// A single letter also occurs inside ordinary words, so it can only be recognized by comparing
    /// a whole parameter.
    /// </summary>
    public const string Ink_CurrentPlayerToken = "p";
    public const string Ink_NullToken = "[null]";
    public const string Ink_PrefabReferencePrefix = "prefab:";
    public const string Ink_NewLineToken = "[@line-break]";
    public const string Ink_NoTextToken = "[@no_text]";
    public const string Ink_SurveyUrlToken = "[@survey-url]";
    public const string Ink_FeedbackUrlToken = "[@feedback-url]";
    public const string Ink_DiscordUrlToken = "[@discord-url]";
    public const string Ink_AutomationKnotName = "Automation";
    public const string Ink_Tunnel1StitchPath = "tunnel_gateway";
    public const string Ink_PlaythroughStitchName = "playthrough";
    /// <summary>
    /// The slashes belong to the value; text already stripped of its comments no longer contains
    /// it.
    /// </summary>
    public const string Ink_NotTranslatableComment = "// Not translatable";
    public const string Ink_GameMetadataFileName = "DynamicGameMetadata.json";

    /// <summary>How names are compared unless their reader says otherwise.</summary>
    public const StringComparison StringComparison = System.StringComparison.InvariantCulture;
    public const int DummyPlayerId = 0;
    /// <summary>
    /// Log.Highlight puts this into a color tag, so it must stay in a form that the tag accepts.
    /// </summary>
    public const string HighlightColor = "#7DADF3";

    /// <summary>The time scale above which characters are teleported instead of walking.</summary>
    public const float TeleportInsteadOfWalkTime = 1.5f;
    public const int MarkerSortingOrder = 1000;
}

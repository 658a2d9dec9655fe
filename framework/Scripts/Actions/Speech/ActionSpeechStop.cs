/*
 * Ends speech by passing its filter fields to KickStarter.dialog.KillDialog, which picks the lines
 * to stop. It keeps no state between calls.
 */
namespace TLW;

/// <summary>Ends the live lines that pass a filter.</summary>
public class ActionSpeechStop : Action
{
    /// <summary>
    /// Handed to KillDialog next to the filter; CreateNew fills it from forceOffSubtitles.
    /// </summary>
    public bool forceMenus;
    public SpeechMenuLimit speechMenuLimit;
    public SpeechMenuType speechMenuType;
    public string limitToCharacters = "";

    public override ActionCategory Category => ActionCategory.Dialogue;
    public override string Title => "Stop speech";
    public override string Description => "Ends speech at once.";

    public static ActionSpeechStop CreateNew(
        SpeechMenuLimit speechToStop,
        SpeechMenuType charactersToStop,
        string specificCharacters = "",
        bool forceOffSubtitles = false
    ) =>
        new()
        {
            speechMenuLimit = speechToStop,
            speechMenuType = charactersToStop,
            limitToCharacters = specificCharacters,
            forceMenus = forceOffSubtitles,
        };

    public override float Run()
    {
        KickStarter.dialog.KillDialog(stopCharacter: true, forceMenus, speechMenuLimit, speechMenuType, limitToCharacters);
        // Zero means no wait, so the list goes on in the same step.
        return 0;
    }
}

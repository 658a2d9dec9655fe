/*
 * Turns a line ID into the text, line ID and speaker that the inherited speech action works with.
 * AssignValues does the whole lookup, so it has to come before the run.
 */
namespace Corvel;

/// <summary>Speaks a line of the speech manager's table, by the character who owns it.</summary>
public class ActionCustomSpeechId : ActionSpeech
{
    public int sharedLineID;
    public int sharedLineParameterID = -1;

    public SpeechLine? sharedSpeechLine { get; private set; }

    public override ActionCategory Category => ActionCategory.Dialogue;
    public override string Title => "Play speech ID (Pellwick)";
    public override string Description =>
        "Plays dialogue already gathered in the Speech Manager from another 'Dialogue: Play speech' Action.";

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        speech = null;
        ownParameters = parameters;
        sharedLineID = AssignInteger(parameters, sharedLineParameterID, sharedLineID);
        sharedSpeechLine = KickStarter.speechManager.GetLine(sharedLineID);
        // An ID without a line gives an empty text, line ID -1 and no speaker instead of an
        // exception.
        messageText = sharedSpeechLine?.text ?? "";
        lineID = sharedSpeechLine?.lineID ?? -1;
        runtimeSpeaker = sharedSpeechLine is null ? null : FindSpeaker(sharedSpeechLine);
    }

    /// <summary>
    /// A player's line goes to the current player, whatever its owner is called. Any other goes to
    /// the first character whose name equals the owner exactly, or to null.
    /// </summary>
    private static Char? FindSpeaker(SpeechLine line)
    {
        if (line.isPlayer)
            return KickStarter.player;
        foreach (Char character in KickStarter.stateHandler.Characters)
        {
            if (character.Name == line.owner)
                return character;
        }
        return null;
    }
}

/*
 * Holds up an action list for as long as the dialog reports matching speech. AssignValues resolves
 * the speaker or line ID that the chosen method needs, and each Run asks the dialog again and
 * passes the answer to WaitWhile.
 */
namespace TLW;

public enum SpeechWaitMethod
{
    Speaker,
    LineID,
    AnySpeech,
}

/// <summary>Waits until a speaker, a line or all speech has finished.</summary>
public class ActionSpeechWait : Action
{
    public SpeechWaitMethod speechWaitMethod;
    public int lineID;
    public int lineIDParameterID = -1;
    public int constantID;
    public int parameterID = -1;
    public bool isPlayer;
    public int playerID = -1;
    public int playerParameterID = -1;

    /// <summary>None for narration.</summary>
    public Char? speaker;

    protected Char? runtimeSpeaker;

    public override ActionCategory Category => ActionCategory.Dialogue;
    public override string Title => "Wait for speech";
    public override string Description => "Waits until a speaker, a line or all speech has finished.";

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        // Just the value that the chosen method uses is resolved; for AnySpeech there is nothing
        // to look up.
        if (speechWaitMethod == SpeechWaitMethod.LineID)
            lineID = AssignInteger(parameters, lineIDParameterID, lineID);
        else if (speechWaitMethod == SpeechWaitMethod.Speaker)
        {
            runtimeSpeaker = isPlayer
                ? AssignPlayer(playerID, parameters, playerParameterID)
                : AssignFile(parameters, parameterID, constantID, speaker);
        }
    }

    public override float Run()
    {
        // Logged on the first call only, as later calls find isRunning set. A null speaker is
        // valid here.
        if (!isRunning && speechWaitMethod == SpeechWaitMethod.Speaker && runtimeSpeaker is null)
            Log("No speaker set - checking for narration");
        bool isSpeaking = speechWaitMethod switch
        {
            SpeechWaitMethod.Speaker => KickStarter.dialog.CharacterIsSpeaking(runtimeSpeaker),
            SpeechWaitMethod.LineID => KickStarter.dialog.LineIsPlaying(lineID),
            _ => KickStarter.dialog.IsAnySpeechPlaying(),
        };
        return WaitWhile(isSpeaking);
    }

    /// <summary>
    /// Waiting changes nothing in the game, so a skip has nothing to catch up on.
    /// </summary>
    public override void Skip() { }
}

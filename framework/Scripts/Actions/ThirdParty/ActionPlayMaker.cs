/*
 * Passes a named event to a state machine on the player's object or on a linked one. AssignValues
 * resolves the target and both names, and Run then makes the call once and returns zero, so the
 * list does not wait for what the event sets off.
 */
namespace TLW;

/// <summary>Sends an event to a visual state machine through <see cref="PlayMakerIntegration"/>.</summary>
public class ActionPlayMaker : Action
{
    public bool isPlayer;
    public int playerID = -1;
    public int playerParameterID = -1;
    public GameObject? linkedObject;
    public int constantID;
    public int parameterID = -1;

    /// <summary>Empty: any state machine of the object.</summary>
    public string fsmName = "";
    public int fsmNameParameterID = -1;
    public string eventName = "";
    public int eventNameParameterID = -1;

    private GameObject? _object;

    public override ActionCategory Category => ActionCategory.ThirdParty;
    public override string Title => "PlayMaker";
    public override string Description => "Sends an event to a state machine of a third-party package.";

    public static ActionPlayMaker CreateNew(GameObject playmakerFSM, string eventToCall, string fsmName = "") =>
        new()
        {
            linkedObject = playmakerFSM,
            eventName = eventToCall,
            fsmName = fsmName,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        // If no player is found, the object stays null, which Run reports.
        _object = isPlayer
            ? AssignPlayer(playerID, parameters, playerParameterID)?.GameObject
            : AssignFile(parameters, parameterID, constantID, linkedObject);
        fsmName = AssignString(parameters, fsmNameParameterID, fsmName);
        eventName = AssignString(parameters, eventNameParameterID, eventName);
    }

    public override float Run()
    {
        // A missing player is worth a warning. A missing linked object or an empty event name
        // passes silently, and no event is sent.
        if (isPlayer && !_object.Alive())
            LogWarning("Cannot use Player's FSM since no Player was found!");
        else if (_object.Alive() && eventName.Length > 0)
            PlayMakerIntegration.CallEvent(_object, eventName, fsmName);
        return 0;
    }
}

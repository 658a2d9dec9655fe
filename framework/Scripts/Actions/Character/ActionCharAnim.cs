namespace TLW;

/// <summary>Plays a character's own animation, or changes one of those that he always has.</summary>
public class ActionCharAnim : Action
{
    // Whom
    public bool isPlayer;
    public int playerID = -1;
    public int playerParameterID = -1;
    public Char? animChar;
    public int constantID;
    public int parameterID = -1;

    // What he shows
    public AnimMethodChar method;
    public string clip2D = "";
    public int clip2DParameterID = -1;
    public int layerInt;
    public bool includeDirection;
    public bool hideHead;
    public AnimPlayMode playMode;
    public float fadeTime;
    public bool idleAfter = true;
    public bool idleAfterCustom;

    // Which standard animation changes, with its speed and sound
    public AnimStandard standard;
    public bool changeSpeed;
    public float newSpeed;
    public int newSpeedParameterID = -1;
    public bool changeSound;
    public AudioClip? newSound;
    public int newSoundParameterID = -1;

    // Characters that are animated by parameters
    public AnimMethodCharMotivo methodMotivo;
    public MotivoCharParameter motivoCharParameter;
    public MotivoParameterType motivoParameterType;
    public string parameterName = "";
    public int parameterNameID = -1;
    public float parameterValue;
    public int parameterValueParameterID = -1;

    // What the character's engine keeps from one call to the next
    internal string runtimeClip2D = "";
    internal long startFrame;
    internal float runtimeSpeed;
    internal AudioClip? runtimeSound;
    internal string runtimeParameterName = "";

    private Char? _character;

    public override ActionCategory Category => ActionCategory.Character;
    public override string Title => "Animate";
    public override string Description => "Plays a character's own animation, or changes one of those that he always has.";

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        runtimeSound = AssignObject(parameters, newSoundParameterID, newSound);
        runtimeSpeed = AssignFloat(parameters, newSpeedParameterID, newSpeed);
        runtimeParameterName = AssignString(parameters, parameterNameID, parameterName);
        runtimeClip2D = AssignString(parameters, clip2DParameterID, clip2D);
        _character = isPlayer
            ? AssignPlayer(playerID, parameters, playerParameterID)
            : AssignFile(parameters, parameterID, constantID, animChar);
        _character?.GetAnimEngine()?.ActionCharAnimAssignValues(this, parameters);
    }

    public override float Run() => FindEngine()?.ActionCharAnimRun(this) ?? 0;

    public override void Skip() => FindEngine()?.ActionCharAnimSkip(this);

    internal void ReportWarning(string message, FerrowObject? context = null) => LogWarning(message, context);

    private AnimEngine? FindEngine()
    {
        if (_character == null)
            LogWarning("No character found!");
        else if (_character.GetAnimEngine() is { } engine)
            return engine;
        else
            LogWarning($"Could not create animation engine for {_character.Name}", _character);
        return null;
    }
}

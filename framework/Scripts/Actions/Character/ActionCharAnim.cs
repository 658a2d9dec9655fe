/*
 * Holds the settings for animating a character and leaves the work to that character's animation
 * engine. AssignValues finds the character and lets its engine resolve the values it needs; Run
 * and Skip then look up the engine and pass it this action. Engines differ in the fields they use,
 * so the factory methods come in families, each filling the group for one kind of engine. State
 * that must last from one Run to the next is kept on the action.
 */
namespace TLW;

/// <summary>Plays a custom animation on a character, or replaces a standard one. The character's animation engine does the work.</summary>
public class ActionCharAnim : Action
{
    public bool isPlayer;
    /// <summary>
    /// Counts only with isPlayer, in which case animChar and constantID are not consulted.
    /// </summary>
    public int playerID = -1;
    public Char? animChar;
    public int constantID;
    public int parameterID = -1;

    // Custom animations
    public AnimMethodChar method;
    /// <summary>
    /// The clip to play or, when a standard animation is replaced, the new name for that standard.
    /// </summary>
    public string clip2D = "";
    public int clip2DParameterID = -1;
    public int layerInt;
    public bool includeDirection;
    public bool hideHead;
    public AnimPlayMode playMode;
    public float fadeTime;
    public bool idleAfter = true;
    public bool idleAfterCustom;

    // The legacy engine
    public Clip? clip;
    public int clipParameterID = -1;
    public AnimLayer layer;
    public AnimationBlendMode blendMode;
    public AnimPlayModeBase playModeBase = AnimPlayModeBase.PlayOnceAndClamp;

    // Standard animations
    public AnimStandard standard;
    public bool changeSpeed;
    public float newSpeed;
    public int newSpeedParameterID = -1;
    public bool changeSound;
    public AudioClip? newSound;
    public int newSoundParameterID = -1;

    // Engines that are driven by animator parameters
    public AnimMethodCharMotivo methodMotivo;
    public MotivoCharParameter motivoCharParameter;
    public MotivoParameterType motivoParameterType;
    public string parameterName = "";
    /// <summary>
    /// The ID of the list parameter that can supply parameterName, not an ID of the animator
    /// parameter itself.
    /// </summary>
    public int parameterNameID = -1;
    /// <summary>
    /// One float serves all types: an int of 3 is kept as 3, and a bool as 1 or 0.
    /// </summary>
    public float parameterValue;
    public int parameterValueParameterID = -1;

    // The engine's state between calls
    internal string runtimeClip2D = "";
    internal long startFrame;

    /// <summary>
    /// The character that Run and Skip work on, set by AssignValues; null when none was found.
    /// </summary>
    public Char? runtimeAnimChar { get; set; }

    public override ActionCategory Category => ActionCategory.Character;
    public override string Title => "Animate";
    public override string Description => "Plays a custom animation on a character, or replaces a standard one.";

    public static ActionCharAnim CreateNew_SpritesFerrow_PlayCustom(
        Char characterToAnimate,
        string clipName,
        bool addDirectionalSuffix = false,
        int layerIndex = 0,
        float transitionTime = 0,
        bool waitUntilFinish = true,
        bool returnToIdleAfter = true
    ) =>
        new()
        {
            animChar = characterToAnimate,
            clip2D = clipName,
            includeDirection = addDirectionalSuffix,
            layerInt = layerIndex,
            fadeTime = transitionTime,
            willWait = waitUntilFinish,
            idleAfter = returnToIdleAfter,
        };

    /// <summary>
    /// A speed of 0 or less leaves the speed alone: 1.5 sets changeSpeed and is stored, while -1
    /// leaves changeSpeed off and is stored as 0. In the same way, leaving out newSound keeps the
    /// current sound.
    /// </summary>
    public static ActionCharAnim CreateNew_SpritesFerrow_SetStandard(
        Char characterToAnimate,
        AnimStandard standardToChange,
        string newStandardName,
        AudioClip? newSound = null,
        float newSpeed = 0
    ) =>
        new()
        {
            animChar = characterToAnimate,
            method = AnimMethodChar.SetStandard,
            standard = standardToChange,
            clip2D = newStandardName,
            changeSound = newSound.Alive(),
            newSound = newSound,
            changeSpeed = newSpeed > 0,
            newSpeed = MathF.Max(newSpeed, 0),
        };

    public static ActionCharAnim CreateNew_SpritesFerrow_ResetToIdle(
        Char characterToAnimate,
        bool waitForCustomAnimationToFinish = false
    ) =>
        new()
        {
            animChar = characterToAnimate,
            method = AnimMethodChar.ResetToIdle,
            idleAfterCustom = waitForCustomAnimationToFinish,
        };

    /// <summary>
    /// Takes the settings of the simpler sprite engine and adds methodMotivo, the choice that
    /// belongs to engines driven by animator parameters. There is no argument for the return to
    /// idle, so idleAfter stays true.
    /// </summary>
    public static ActionCharAnim CreateNew_SpritesFerrowComplex_PlayCustom(
        Char characterToAnimate,
        string clipName,
        bool addDirectionalSuffix = false,
        int layerIndex = 0,
        float transitionTime = 0,
        bool waitUntilFinish = true
    )
    {
        ActionCharAnim action = CreateNew_SpritesFerrow_PlayCustom(
            characterToAnimate,
            clipName,
            addDirectionalSuffix,
            layerIndex,
            transitionTime,
            waitUntilFinish
        );
        action.methodMotivo = AnimMethodCharMotivo.PlayCustom;
        return action;
    }

    /// <summary>
    /// The same settings as for complex sprites, except that the directional suffix is fixed to
    /// off.
    /// </summary>
    public static ActionCharAnim CreateNew_Motivo_PlayCustom(
        Char characterToAnimate,
        string clipName,
        int layerIndex = 0,
        float transitionTime = 0,
        bool waitUntilFinish = true
    ) =>
        CreateNew_SpritesFerrowComplex_PlayCustom(
            characterToAnimate,
            clipName,
            false,
            layerIndex,
            transitionTime,
            waitUntilFinish
        );

    /// <param name="parameterValue">An int, a float or a bool; without one, the parameter is a trigger.</param>
    public static ActionCharAnim CreateNew_Motivo_ChangeParameterValue(
        Char characterToAnimate,
        string parameterName,
        AnimatorValue? parameterValue = null
    ) =>
        new()
        {
            animChar = characterToAnimate,
            parameterName = parameterName,
            motivoParameterType = parameterValue?.Type ?? MotivoParameterType.Trigger,
            parameterValue = parameterValue?.Value ?? 0,
        };

    /// <inheritdoc cref="CreateNew_Motivo_ChangeParameterValue"/>
    public static ActionCharAnim CreateNew_SpritesFerrowComplex_ChangeParameterValue(
        Char characterToAnimate,
        string parameterName,
        AnimatorValue? parameterValue = null
    ) => CreateNew_Motivo_ChangeParameterValue(characterToAnimate, parameterName, parameterValue);

    /// <summary>
    /// Here parameterName holds the new name for the chosen standard parameter, and parameterValue
    /// plays no part.
    /// </summary>
    public static ActionCharAnim CreateNew_Motivo_SetStandard(
        Char characterToAnimate,
        MotivoCharParameter parameterToChange,
        string newParameterName
    ) =>
        new()
        {
            animChar = characterToAnimate,
            methodMotivo = AnimMethodCharMotivo.SetStandard,
            motivoCharParameter = parameterToChange,
            parameterName = newParameterName,
        };

    public static ActionCharAnim CreateNew_SpritesFerrowComplex_SetStandard(
        Char characterToAnimate,
        MotivoCharParameter parameterToChange,
        string newParameterName
    ) => CreateNew_Motivo_SetStandard(characterToAnimate, parameterToChange, newParameterName);

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        newSound = AssignObject(parameters, newSoundParameterID, newSound);
        newSpeed = AssignFloat(parameters, newSpeedParameterID, newSpeed);
        parameterName = AssignString(parameters, parameterNameID, parameterName);
        clip2D = AssignString(parameters, clip2DParameterID, clip2D);
        runtimeAnimChar = isPlayer
            ? AssignPlayer(playerID, parameters, parameterID)
            : AssignFile(parameters, parameterID, constantID, animChar);
        // Comes last because the engine is found through the character. The engine gets the list
        // parameters too, so it can call back AssignClip or AssignParameterValue for the values it
        // uses. A missing character or engine is passed over silently here, and Run or Skip logs
        // it later.
        runtimeAnimChar.OrNull()?.GetAnimEngine()?.ActionCharAnimAssignValues(this, parameters);
    }

    public override float Run()
    {
        // Taken this late because derived actions choose the clip just before they call this.
        if (!isRunning)
            runtimeClip2D = clip2D;
        // With no engine, FindEngine has already logged the reason, and the action ends at once
        // instead of holding up its list.
        return FindEngine()?.ActionCharAnimRun(this) ?? StopWaiting();
    }

    public override void Skip()
    {
        // Copied here too, because a skip can come without a Run before it; the engine would
        // otherwise find an empty or earlier clip name.
        runtimeClip2D = clip2D;
        FindEngine()?.ActionCharAnimSkip(this);
    }

    // Each engine resolves the values that it uses.
    public void AssignClip(List<ActionParameter>? parameters) => clip = AssignObject(parameters, clipParameterID, clip);

    /// <summary>
    /// The type goes along because parameterValue is a float whatever the animator parameter is, so
    /// the list parameter's value has to be converted to suit.
    /// </summary>
    public void AssignParameterValue(List<ActionParameter>? parameters) =>
        parameterValue = AssignAnimatorValue(parameters, parameterValueParameterID, motivoParameterType, parameterValue);

    /// <summary>Changes the speed and the footstep sound of the walk or the run, whichever is the chosen standard.</summary>
    internal void ApplySpeedAndSound(Char character)
    {
        // With Walk and a newSpeed of 1.5, walkSpeedScale becomes 1.5 and the run keeps its own
        // scale. Standards other than Walk and Run change nothing, here or in ApplySound.
        if (changeSpeed && standard == AnimStandard.Walk)
            character.walkSpeedScale = newSpeed;
        else if (changeSpeed && standard == AnimStandard.Run)
            character.runSpeedScale = newSpeed;
        ApplySound(character);
    }

    /// <summary>
    /// Separate from the speed, so that a caller can change the sound alone. A null newSound is
    /// stored as well when changeSound is set, and so removes the character's sound.
    /// </summary>
    internal void ApplySound(Char character)
    {
        if (changeSound && standard == AnimStandard.Walk)
            character.walkSound = newSound;
        else if (changeSound && standard == AnimStandard.Run)
            character.runSound = newSound;
    }

    /// <summary>
    /// Looks the engine up afresh on each call, since the character may have gone since the last
    /// one. A missing character and a missing engine each get their own warning, and both give
    /// null, on which Run ends the action and Skip does nothing.
    /// </summary>
    private AnimEngine? FindEngine()
    {
        // Must be tested first, as the other branches call into the character and use its name.
        if (!runtimeAnimChar.Alive())
            LogWarning("No character found!");
        else if (runtimeAnimChar.GetAnimEngine() is { } engine)
            return engine;
        else
            LogWarning($"Could not create animation engine for {runtimeAnimChar.Name}", runtimeAnimChar);
        return null;
    }
}

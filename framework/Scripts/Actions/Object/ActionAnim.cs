/*
 * Holds the settings of an animation step and hands the work to an engine object chosen by
 * animationEngine. AssignValues creates or reuses that engine, which calls back into the public
 * Assign methods to resolve the targets it needs into the runtime properties. Run and Skip then
 * pass this action to the same engine, which reads the settings and also keeps state on the
 * action. AssignValues has to come before either, since without an engine both do no more than
 * warn.
 */
namespace TLW;

/// <summary>Plays an animation on an object, or changes a parameter of its animator. The chosen animation engine does the work.</summary>
public class ActionAnim : Action
{
    public Animator? animator;
    public int constantID;
    public int parameterID = -1;

    public AnimationEngine animationEngine = AnimationEngine.SpritesFerrow;
    public string customClassName = "";

    public AnimMethod method;
    public string clip2D = "";
    public int clip2DParameterID;
    public int layerInt;
    public float fadeTime;

    // The legacy engine
    public ClipPlayer? _anim;
    public Clip? clip;
    public int clipParameterID = -1;
    public AnimationBlendMode blendMode;
    public AnimPlayMode playMode;

    // The 2D Toolkit engine
    public Transform? _anim2D;
    public WrapMode2D wrapMode2D;

    // Blend shapes
    public bool isPlayer;
    public Shapeable? shapeObject;
    public int shapeKey;
    public float shapeValue;

    // Engines that are driven by animator parameters
    public AnimMethodMotivo methodMotivo;
    public MotivoParameterType motivoParameterType;
    public string parameterName = "";
    public int parameterNameID = -1;
    public float parameterValue;
    public int parameterValueParameterID = -1;

    // The engine's state between calls
    internal string runtimeClip2D = "";
    internal long startFrame;

    /// <summary>
    /// Kept from one AssignValues call to the next and replaced only when the chosen class changes;
    /// null until the first call, or when no engine could be created.
    /// </summary>
    private AnimEngine? _engine;

    /// <summary>
    /// The targets of the current run live in these properties, filled by the Assign methods below,
    /// so that configured fields such as animator stay unchanged.
    /// </summary>
    public Animator? runtimeAnimator { get; set; }
    public ClipPlayer? runtimeAnim { get; set; }
    public Transform? runtimeAnim2D { get; set; }
    public Shapeable? runtimeShapeObject { get; set; }

    public override ActionCategory Category => ActionCategory.Object;
    public override string Title => "Animate";
    public override string Description => "Plays an animation on an object, or changes a parameter of its animator.";

    /// <summary>
    /// The Motivo engine is set up through methodMotivo and the others through method, so only the
    /// matching field counts. With Motivo selected, method may be BlendShape and this is still
    /// false if methodMotivo is PlayCustom.
    /// </summary>
    private bool BlendsPlayer =>
        isPlayer
        && (
            animationEngine == AnimationEngine.Motivo
                ? methodMotivo == AnimMethodMotivo.BlendShape
                : method == AnimMethod.BlendShape
        );

    public static ActionAnim CreateNew_SpritesFerrow_PlayCustom(
        Animator animator,
        string clipName,
        int layerIndex = 0,
        float transitionTime = 0,
        bool waitUntilFinish = false
    ) => PlayCustom(AnimationEngine.SpritesFerrow, animator, clipName, layerIndex, transitionTime, waitUntilFinish);

    public static ActionAnim CreateNew_SpritesFerrowComplex_PlayCustom(
        Animator animator,
        string clipName,
        int layerIndex = 0,
        float transitionTime = 0,
        bool waitUntilFinish = false
    ) => PlayCustom(AnimationEngine.SpritesFerrowComplex, animator, clipName, layerIndex, transitionTime, waitUntilFinish);

    public static ActionAnim CreateNew_Motivo_PlayCustom(
        Animator animator,
        string clipName,
        int layerIndex = 0,
        float transitionTime = 0,
        bool waitUntilFinish = false
    ) => PlayCustom(AnimationEngine.Motivo, animator, clipName, layerIndex, transitionTime, waitUntilFinish);

    /// <param name="newValue">An int, a float or a bool; without one, the parameter is a trigger.</param>
    public static ActionAnim CreateNew_SpritesFerrowComplex_ChangeParameterValue(
        Animator animator,
        string parameterName,
        AnimatorValue? newValue = null
    ) => ChangeParameter(AnimationEngine.SpritesFerrowComplex, animator, parameterName, newValue);

    /// <inheritdoc cref="CreateNew_SpritesFerrowComplex_ChangeParameterValue"/>
    public static ActionAnim CreateNew_Motivo_ChangeParameterValue(
        Animator animator,
        string parameterName,
        AnimatorValue? newValue = null
    ) => ChangeParameter(AnimationEngine.Motivo, animator, parameterName, newValue);

    public static ActionAnim CreateNew_BlendShape(
        Shapeable shapeable,
        int shapeKey,
        float shapeValue,
        float transitionTime = 0,
        bool waitUntilFinish = false
    ) =>
        new()
        {
            animationEngine = AnimationEngine.Motivo,
            methodMotivo = AnimMethodMotivo.BlendShape,
            shapeObject = shapeable,
            shapeKey = shapeKey,
            shapeValue = shapeValue,
            fadeTime = transitionTime,
            willWait = waitUntilFinish,
        };

    /// <summary>
    /// parameterName and clip2D are overwritten with the resolved values, so a second call passes
    /// the earlier results as defaults, not the values first configured.
    /// </summary>
    public override void AssignValues(List<ActionParameter>? parameters)
    {
        parameterName = AssignString(parameters, parameterNameID, parameterName);
        clip2D = AssignString(parameters, clip2DParameterID, clip2D);

        // For SpritesFerrow this gives AnimEngine_SpritesFerrow, the class name an existing engine
        // must have to be kept.
        string className = animationEngine == AnimationEngine.Custom ? customClassName : $"AnimEngine_{animationEngine}";
        // With no engine yet, the left side is null and differs from the name, so this covers the
        // first creation as well as a change of engine.
        if (_engine?.GetType().Name != className)
            _engine = AnimEngine.Create(animationEngine, customClassName);
        _engine?.ActionAnimAssignValues(this, parameters);
        // This has to follow the engine's own assignment, which may call AssignShapeable and fill
        // the same property from shapeObject; the player's Shapeable must win.
        if (BlendsPlayer)
            runtimeShapeObject = KickStarter.player?.GetShapeable();
    }

    public override float Run()
    {
        if (BlendsPlayer && !runtimeShapeObject.Alive())
            LogWarning("Cannot BlendShape Player since cannot find Shapeable script on Player.");
        // Starts the engine from the resolved clip name at each call, so a name the engine changed
        // during an earlier call is dropped.
        runtimeClip2D = clip2D;
        // The engine's return value decides how long the action waits; without an engine, 0 ends
        // it.
        return FindEngine()?.ActionAnimRun(this) ?? 0;
    }

    public override void Skip()
    {
        runtimeClip2D = clip2D;
        FindEngine()?.ActionAnimSkip(this);
    }

    // Each engine resolves the targets and values that it uses.
    public void AssignAnimator(List<ActionParameter>? parameters) =>
        runtimeAnimator = AssignFile(parameters, parameterID, constantID, animator);

    public void AssignClipPlayerAndClip(List<ActionParameter>? parameters)
    {
        runtimeAnim = AssignFile(parameters, parameterID, constantID, _anim);
        clip = AssignObject(parameters, clipParameterID, clip);
    }

    public void AssignSpriteTransform(List<ActionParameter>? parameters) =>
        runtimeAnim2D = AssignFile(parameters, parameterID, constantID, _anim2D);

    public void AssignShapeable(List<ActionParameter>? parameters) =>
        runtimeShapeObject = AssignFile(parameters, parameterID, constantID, shapeObject);

    /// <summary>
    /// motivoParameterType tells how the parameter is to be read; the result is stored as a float,
    /// so an int or a bool shares this one field.
    /// </summary>
    public void AssignParameterValue(List<ActionParameter>? parameters) =>
        parameterValue = AssignAnimatorValue(parameters, parameterValueParameterID, motivoParameterType, parameterValue);

    private static ActionAnim PlayCustom(
        AnimationEngine engine,
        Animator animator,
        string clip,
        int layer,
        float seconds,
        bool waits
    ) =>
        new()
        {
            animationEngine = engine,
            methodMotivo = AnimMethodMotivo.PlayCustom,
            animator = animator,
            clip2D = clip,
            layerInt = layer,
            fadeTime = seconds,
            willWait = waits,
        };

    /// <summary>
    /// A null value yields Trigger with 0, while a given one supplies both type and number.
    /// methodMotivo is left at its zero value, so what zero means in that enum matters here.
    /// </summary>
    private static ActionAnim ChangeParameter(AnimationEngine engine, Animator animator, string name, AnimatorValue? value) =>
        new()
        {
            animationEngine = engine,
            animator = animator,
            parameterName = name,
            motivoParameterType = value?.Type ?? MotivoParameterType.Trigger,
            parameterValue = value?.Value ?? 0,
        };

    private AnimEngine? FindEngine()
    {
        if (_engine is null)
            LogWarning("Could not create animation engine!");
        return _engine;
    }
}

namespace TLW;

/// <summary>Plays an animation of an object, or changes a parameter of its animator.</summary>
public class ActionAnim : Action
{
    public Animator? animator;
    public int constantID;
    public int parameterID = -1;

    public AnimationEngine animationEngine = AnimationEngine.SpritesFerrow;
    public string customClassName = "";

    public AnimMethod method;
    public string clip2D = "";
    public int clip2DParameterID = -1;
    public int layerInt;
    public float fadeTime;

    // Objects that are animated by parameters
    public AnimMethodMotivo methodMotivo;
    public MotivoParameterType motivoParameterType;
    public string parameterName = "";
    public int parameterNameID = -1;
    public float parameterValue;
    public int parameterValueParameterID = -1;

    // What the engine keeps from one call to the next
    internal Animator? runtimeAnimator;
    internal string runtimeClip2D = "";
    internal string runtimeParameterName = "";
    internal long startFrame;

    private AnimEngine? _engine;

    public override ActionCategory Category => ActionCategory.Object;
    public override string Title => "Animate";
    public override string Description => "Plays an animation of an object, or changes a parameter of its animator.";

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        runtimeAnimator = AssignFile(parameters, parameterID, constantID, animator);
        runtimeParameterName = AssignString(parameters, parameterNameID, parameterName);
        runtimeClip2D = AssignString(parameters, clip2DParameterID, clip2D);

        string className = animationEngine == AnimationEngine.Custom ? customClassName : $"AnimEngine_{animationEngine}";
        if (_engine?.GetType().Name != className)
            _engine = Types.Create(className) as AnimEngine;
        _engine?.ActionAnimAssignValues(this, parameters);
    }

    public override float Run() => FindEngine()?.ActionAnimRun(this) ?? 0;

    public override void Skip() => FindEngine()?.ActionAnimSkip(this);

    internal void ReportWarning(string message, FerrowObject? context = null) => LogWarning(message, context);

    private AnimEngine? FindEngine()
    {
        if (_engine == null)
            LogWarning("Could not create animation engine!");
        return _engine;
    }
}

/*
 * Starts an event on the shared playerQTE and polls it until it is no longer active. The first
 * call of Run starts the event through StartEvent and turns the menu on. Later calls return a
 * pause until the event has ended, then turn the menu off and return 0. CheckCondition afterwards
 * takes the result from playerQTE, guarded by _hasStarted. AssignValues must come before Run,
 * since it puts the parameter values into the public fields that StartEvent passes on.
 */
namespace TLW;

/// <summary>Runs a quick-time event, with a menu on screen if one is named. An event that cannot start counts as lost.</summary>
public class ActionQTE : ActionCheck
{
    /// <summary>
    /// Passed as the limit in place of duration when runIndefinitely is set.
    /// </summary>
    private const float NoTimeLimit = -1;

    public QTEType qteType;
    public QTEHoldReleaseBehaviour qteHoldReleaseBehaviour;
    public string menuName = "";
    public int menuNameParameterID = -1;

    /// <summary>The event drives the animator of the menu's canvas.</summary>
    public bool animateUI;
    public bool wrongKeyFails;
    public float axisThreshold = 0.2f;
    public string inputName = "";
    public int inputNameParameterID = -1;
    public float duration;
    public int durationParameterID = -1;
    public float holdDuration;
    public float cooldownTime;
    public int targetPresses;
    public int targetPressesParameterID = -1;
    public bool doCooldown;
    public bool runIndefinitely;
    public string verticalInputName = "";
    public int verticalInputNameParameterID = -1;
    public bool rotationIsClockwise = true;
    public float targetRotations = 1;
    public int targetRotationsParameterID = -1;

    /// <summary>
    /// False when the latest Run could not start its event. GetState does not say which event it
    /// speaks of, so without this flag a win left by an earlier event could be taken for this one's
    /// result.
    /// </summary>
    private bool _hasStarted;

    public override ActionCategory Category => ActionCategory.Input;
    public override string Title => "QTE";
    public override string Description => "Runs a quick-time event and branches on its result.";

    /// <summary>
    /// Looked up by name at each use and not stored. An empty name gives null, and the calls made
    /// through it are then left out.
    /// </summary>
    private Menu? Menu => menuName.Length > 0 ? PlayerMenus.GetMenuWithName(menuName) : null;

    public static ActionQTE CreateNew_SingleKeypress(
        string inputButtonName,
        float duration,
        bool wrongButtonFails = false,
        string menuToDisplay = "",
        bool animateUI = false
    ) => Create(QTEType.SingleKeypress, inputButtonName, duration, wrongButtonFails, menuToDisplay, animateUI);

    public static ActionQTE CreateNew_SingleAxis(
        string inputAxisName,
        float duration,
        float axisThreshold = 0.2f,
        bool wrongDirectionFails = false,
        string menuToDisplay = "",
        bool animateUI = false
    )
    {
        // wrongDirectionFails is stored in wrongKeyFails, the same flag that the key events use.
        ActionQTE action = Create(QTEType.SingleAxis, inputAxisName, duration, wrongDirectionFails, menuToDisplay, animateUI);
        action.axisThreshold = axisThreshold;
        return action;
    }

    public static ActionQTE CreateNew_HoldKey(
        string inputButtonName,
        float duration,
        float requiredDuration,
        bool wrongButtonFails = false,
        string menuToDisplay = "",
        bool animateUI = false
    )
    {
        ActionQTE action = Create(QTEType.HoldKey, inputButtonName, duration, wrongButtonFails, menuToDisplay, animateUI);
        // Kept apart from duration: StartEvent passes this one as the hold time and duration as
        // the limit of the event.
        action.holdDuration = requiredDuration;
        return action;
    }

    /// <param name="cooldownTime">Negative: presses never decay.</param>
    public static ActionQTE CreateNew_ButtonMash(
        string inputButtonName,
        float duration,
        int requiredPresses,
        float cooldownTime = -1,
        bool wrongButtonFails = false,
        string menuToDisplay = "",
        bool animateUI = false
    )
    {
        ActionQTE action = Create(QTEType.ButtonMash, inputButtonName, duration, wrongButtonFails, menuToDisplay, animateUI);
        action.targetPresses = requiredPresses;
        action.cooldownTime = cooldownTime;
        // The default of -1 gives false. Zero or more gives true, so 0.5 turns the cooldown on and
        // is itself passed along as the cooldown time.
        action.doCooldown = cooldownTime >= 0;
        return action;
    }

    /// <summary>
    /// Overwrites the public fields themselves, so the Menu property also searches by the resolved
    /// name from here on.
    /// </summary>
    public override void AssignValues(List<ActionParameter>? parameters)
    {
        menuName = AssignString(parameters, menuNameParameterID, menuName);
        inputName = AssignString(parameters, inputNameParameterID, inputName);
        verticalInputName = AssignString(parameters, verticalInputNameParameterID, verticalInputName);
        duration = AssignFloat(parameters, durationParameterID, duration);
        targetPresses = AssignInteger(parameters, targetPressesParameterID, targetPresses);
        targetRotations = AssignFloat(parameters, targetRotationsParameterID, targetRotations);
    }

    public override float Run()
    {
        if (!isRunning)
        {
            // A limited event needs a duration above 0. With duration 0 and runIndefinitely false,
            // StartEvent is not called, Run returns 0 and CheckCondition gives false. Both flags
            // get the same value here, but isRunning is cleared when the event ends, while
            // _hasStarted stays set for CheckCondition.
            _hasStarted = isRunning = (runIndefinitely || duration > 0) && StartEvent();
            // The menu is turned on only after a successful start, because a failed one gets no
            // later call of Run that would turn it off.
            if (isRunning)
                Menu?.TurnOn(false);
        }
        else if (!KickStarter.playerQTE.QTEIsActive())
        {
            Menu?.TurnOff(true);
            isRunning = false;
        }
        return isRunning ? defaultPauseTime : 0;
    }

    public override void Skip()
    {
        // Lets CheckCondition use the state that SkipQTE leaves behind, even if Run was never
        // called or could not start the event.
        _hasStarted = true;
        KickStarter.playerQTE.SkipQTE();
        Menu?.TurnOff(false);
    }

    public override bool CheckCondition() => _hasStarted && KickStarter.playerQTE.GetState() == QTEState.Win;

    private static ActionQTE Create(
        QTEType type,
        string inputName,
        float duration,
        bool wrongKeyFails,
        string menuName,
        bool animateUI
    ) =>
        new()
        {
            qteType = type,
            inputName = inputName,
            duration = duration,
            wrongKeyFails = wrongKeyFails,
            menuName = menuName,
            animateUI = animateUI,
        };

    /// <summary>
    /// Returns what playerQTE answers to the start call. Run treats false as an event that did not
    /// start.
    /// </summary>
    private bool StartEvent()
    {
        PlayerQTE qte = KickStarter.playerQTE;
        float limit = runIndefinitely ? NoTimeLimit : duration;
        // Null unless animateUI is set and the named menu has a canvas. The event is then started
        // without an animator.
        Animator? animator = animateUI ? Menu?.runtimeCanvas?.GameObject.Get<Animator>() : null;
        // Thumbstick rotation is the default arm and the one that uses verticalInputName. A new
        // QTEType member would land there until it gets an arm of its own.
        return qteType switch
        {
            QTEType.SingleKeypress => qte.StartSinglePressQTE(inputName, limit, animator, wrongKeyFails),
            QTEType.HoldKey => qte.StartHoldKeyQTE(
                inputName,
                limit,
                holdDuration,
                qteHoldReleaseBehaviour,
                animator,
                wrongKeyFails
            ),
            QTEType.ButtonMash => qte.StartButtonMashQTE(
                inputName,
                limit,
                targetPresses,
                doCooldown,
                cooldownTime,
                animator,
                wrongKeyFails
            ),
            QTEType.SingleAxis => qte.StartSingleAxisQTE(inputName, limit, axisThreshold, animator, wrongKeyFails),
            _ => qte.StartThumbstickRotationQTE(
                inputName,
                verticalInputName,
                limit,
                targetRotations,
                rotationIsClockwise,
                animator,
                wrongKeyFails
            ),
        };
    }
}

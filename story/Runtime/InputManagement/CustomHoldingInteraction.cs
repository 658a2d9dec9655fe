/*
 * Repeats an action while its control is held, by counting time itself. Process only notices the
 * press and hooks OnUpdate to the input updates; OnUpdate then moves the phase from Waiting to
 * Started to Performed and performs again at each interval. Release, or a disabled action or map,
 * ends in Cancel, which unhooks and clears the time. Reset and a device change clean up in the
 * same way but do not cancel the context.
 */
using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Corvel;

/// <summary>
/// Key repeat: performs its action after a hold, and then at a fixed interval for as long as the control stays held.
/// It counts game time. Action maps call it "CustomHolding".
/// </summary>
public sealed class CustomHoldingInteraction : InputInteraction
{
    private const float DefaultPressPoint = 0.5f;
    private const float DefaultHoldTime = 0.4f;

    /// <summary>Seconds between repeats; 0 repeats in every frame.</summary>
    public float delayBetweenPerformed;

    /// <summary>The action starts at the press instead of after the hold.</summary>
    public bool triggerStartedOnPressPoint;
    public bool useDefaultSettingsPressPoint = true;
    public float pressPoint = DefaultPressPoint;
    public bool useDefaultSettingsDuration = true;
    public float duration = DefaultHoldTime;

    private float _heldTime;
    private InteractionContext? _context;

    /// <summary>
    /// A press point of 0 or less falls back to the default, because a control at rest would count
    /// as pressed.
    /// </summary>
    public float pressPointOrDefault => useDefaultSettingsPressPoint || pressPoint <= 0 ? DefaultPressPoint : pressPoint;
    /// <summary>
    /// Unlike the press point, 0 is accepted here and means no hold time; only negative values fall
    /// back.
    /// </summary>
    public float durationOrDefault => useDefaultSettingsDuration || duration < 0 ? DefaultHoldTime : duration;

    public override void Process(InteractionContext context)
    {
        // Kept because OnUpdate gets no context of its own.
        _context = context;
        if (!context.IsActuated(pressPointOrDefault))
            Cancel(context);
        else if (context.Phase is not (InputPhase.Started or InputPhase.Performed))
            EnableInputHooks();
    }

    public override void Reset() => Cleanup();

    [ModuleInitializer]
    [SuppressMessage("Usage", "CA2255", Justification = "The name must be known before the first action map is read.")]
    internal static void RegisterInteraction() => Types.Register("CustomHolding", typeof(CustomHoldingInteraction));

    private void OnUpdate()
    {
        // Not null here: only Process hooks this method, after it has stored the context.
        InteractionContext context = _context!;
        bool isOver = context.Phase is InputPhase.Disabled or InputPhase.Canceled || !context.Action.Map.Enabled;
        if (isOver || !context.IsActuated(pressPointOrDefault))
        {
            Cancel(context);
            return;
        }

        _heldTime += Time.Delta;
        bool isHeldLongEnough = _heldTime >= durationOrDefault;
        // At most one step is taken per update, so the first perform comes at least one update
        // after the start, even if the hold time has already passed.
        switch (context.Phase)
        {
            case InputPhase.Waiting when isHeldLongEnough || triggerStartedOnPressPoint:
                context.Start();
                break;
            case InputPhase.Started when isHeldLongEnough:
                context.Perform(stays: true);
                break;
            // Taking off one interval instead of resetting keeps the surplus, so the rhythm does
            // not drift. With a duration of 0.4 and a delay of 0.1, a held time of 0.53 repeats
            // and goes on from 0.43.
            case InputPhase.Performed when _heldTime - delayBetweenPerformed >= durationOrDefault:
                _heldTime -= delayBetweenPerformed;
                context.Perform(stays: true);
                break;
        }
    }

    private void Cancel(InteractionContext context)
    {
        // Cleans up first, so that whatever the cancel sets off finds the hooks removed and the
        // time at 0.
        Cleanup();
        context.Cancel();
    }

    private void Cleanup()
    {
        DisableInputHooks();
        _heldTime = 0;
    }

    private void EnableInputHooks()
    {
        // Unhooking first keeps it to one subscription when Process runs repeatedly before the
        // start; otherwise time would be counted twice per update.
        DisableInputHooks();
        Input.Updated += OnUpdate;
        Input.DevicesChanged += Cleanup;
    }

    private void DisableInputHooks()
    {
        Input.Updated -= OnUpdate;
        Input.DevicesChanged -= Cleanup;
    }
}

/*
 * Applies a set of on, off or leave-alone settings to the framework's systems. Run first changes
 * the movement method if asked, then sends each lock through Apply, which calls the system's
 * setter unless the lock is NoChange. Most setters belong to the state handler; saving and
 * keyboard menu control go through the menus and the player input instead. All locks begin as
 * NoChange, so an action affects just the systems that were named.
 */
namespace TLW;

/// <summary>Switches the framework's systems on and off, and can change the movement method.</summary>
public class ActionSystemLock : Action
{
    /// <summary>
    /// Has to be true for newMovementMethod to count. Without it Run ignores that field, whatever
    /// value it holds.
    /// </summary>
    public bool changeMovementMethod;
    public MovementMethod newMovementMethod;

    public LockType cursorLock = LockType.NoChange;
    public LockType inputLock = LockType.NoChange;
    public LockType interactionLock = LockType.NoChange;
    public LockType draggableLock = LockType.NoChange;
    public LockType menuLock = LockType.NoChange;
    public LockType movementLock = LockType.NoChange;
    public LockType cameraLock = LockType.NoChange;
    public LockType triggerLock = LockType.NoChange;
    public LockType playerLock = LockType.NoChange;
    public LockType saveLock = LockType.NoChange;

    /// <summary>Whether keys and controllers may navigate menus during gameplay.</summary>
    public LockType keyboardGameplayMenusLock = LockType.NoChange;

    public override ActionCategory Category => ActionCategory.Engine;
    public override string Title => "Manage systems";
    public override string Description => "Switches the framework's systems on and off.";

    /// <summary>
    /// Arguments that are left out stay NoChange, so naming cursorLock alone touches just the
    /// cursor. directControlInGameMenusLock is stored in keyboardGameplayMenusLock.
    /// </summary>
    public static ActionSystemLock CreateNew(
        LockType cursorLock = LockType.NoChange,
        LockType inputLock = LockType.NoChange,
        LockType interactionLock = LockType.NoChange,
        LockType menuLock = LockType.NoChange,
        LockType movementLock = LockType.NoChange,
        LockType cameraLock = LockType.NoChange,
        LockType triggerLock = LockType.NoChange,
        LockType playerLock = LockType.NoChange,
        LockType saveLock = LockType.NoChange,
        LockType directControlInGameMenusLock = LockType.NoChange,
        LockType draggableLock = LockType.NoChange
    ) =>
        new()
        {
            cursorLock = cursorLock,
            inputLock = inputLock,
            interactionLock = interactionLock,
            menuLock = menuLock,
            movementLock = movementLock,
            cameraLock = cameraLock,
            triggerLock = triggerLock,
            playerLock = playerLock,
            saveLock = saveLock,
            keyboardGameplayMenusLock = directControlInGameMenusLock,
            draggableLock = draggableLock,
        };

    /// <summary>
    /// A MovementMethod as the first argument selects this overload, which also turns on
    /// changeMovementMethod.
    /// </summary>
    public static ActionSystemLock CreateNew(
        MovementMethod newMovementMethod,
        LockType cursorLock = LockType.NoChange,
        LockType inputLock = LockType.NoChange,
        LockType interactionLock = LockType.NoChange,
        LockType menuLock = LockType.NoChange,
        LockType movementLock = LockType.NoChange,
        LockType cameraLock = LockType.NoChange,
        LockType triggerLock = LockType.NoChange,
        LockType playerLock = LockType.NoChange,
        LockType saveLock = LockType.NoChange,
        LockType directControlInGameMenusLock = LockType.NoChange,
        LockType draggableLock = LockType.NoChange
    )
    {
        // The locks are passed by position and share one type, so a swapped pair would still
        // compile and switch the wrong systems. Keep this order equal to the parameter order of
        // the overload above.
        ActionSystemLock action = CreateNew(
            cursorLock,
            inputLock,
            interactionLock,
            menuLock,
            movementLock,
            cameraLock,
            triggerLock,
            playerLock,
            saveLock,
            directControlInGameMenusLock,
            draggableLock
        );
        action.changeMovementMethod = true;
        action.newMovementMethod = newMovementMethod;
        return action;
    }

    public override float Run()
    {
        SettingsManager settings = KickStarter.settingsManager;
        if (changeMovementMethod)
        {
            // Runs before the setting is written, so settings.movementMethod still holds the old
            // method during this call and the new one arrives as the argument.
            KickStarter.playerInput.InitialiseCursorLock(newMovementMethod);
            // Written to the shared settings manager, so the new method stays in force after this
            // action ends.
            settings.movementMethod = newMovementMethod;
        }

        StateHandler systems = KickStarter.stateHandler;
        Apply(cursorLock, systems.SetCursorSystem);
        Apply(inputLock, systems.SetInputSystem);
        Apply(interactionLock, systems.SetInteractionSystem);
        Apply(draggableLock, systems.SetDraggableSystem);
        Apply(menuLock, systems.SetMenuSystem);
        Apply(movementLock, systems.SetMovementSystem);
        Apply(cameraLock, systems.SetCameraSystem);
        Apply(triggerLock, systems.SetTriggerSystem);
        Apply(playerLock, systems.SetPlayerSystem);
        // The meaning is turned round here, since the menus take a lock and not an enabled flag:
        // Enabled sends false and Disabled sends true.
        Apply(saveLock, static isOn => KickStarter.playerMenus.SetManualSaveLock(!isOn));
        // With touch screen input the keyboard setting is left alone, whatever the lock says.
        if (settings.inputMethod != InputMethod.TouchScreen)
            Apply(keyboardGameplayMenusLock, static isOn => KickStarter.playerInput.CanKeyboardControlMenusDuringGameplay = isOn);
        return 0;
    }

    /// <summary>
    /// NoChange makes no call, Enabled sends true, and any other value sends false.
    /// </summary>
    private static void Apply(LockType change, Action<bool> setEnabled)
    {
        if (change != LockType.NoChange)
            setEnabled(change == LockType.Enabled);
    }
}

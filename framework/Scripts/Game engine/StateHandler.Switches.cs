/*
 * Keeps one flag per system, stored as "off" so that a new object starts with everything on. The
 * setters take true for on and invert it, and the queries read the flags back. Switching off
 * interaction or draggables also drops what is selected or held at that moment. SaveSwitches and
 * LoadSwitches copy the flags to and from MainData, except the one for the whole framework and the
 * one for draggables.
 */
namespace TLW;

/// <summary>The systems that can be switched off.</summary>
public partial class StateHandler
{
    private bool _isTLWDisabled;
    private bool _cursorIsOff;
    private bool _inputIsOff;
    private bool _interactionIsOff;
    private bool _draggablesIsOff;
    private bool _menuIsOff;
    private bool _movementIsOff;
    private bool _cameraIsOff;
    private bool _triggerIsOff;
    private bool _playerIsOff;

    /// <summary>
    /// The flags of the single systems play no part here; only the master flag and a living kick
    /// starter count.
    /// </summary>
    public bool CanRun() => !_isTLWDisabled && _activeKickStarter.Alive();

    public bool IsTLWEnabled() => !_isTLWDisabled;

    public bool CanReceiveInput() => !_inputIsOff;

    public bool CanInteract() => !_interactionIsOff;

    public bool CanInteractWithDraggables() => !_draggablesIsOff;

    public bool MovementIsOff => _movementIsOff;

    public bool AreCamerasDisabled() => _cameraIsOff;

    public bool AreTriggersDisabled() => _triggerIsOff;

    public void SetTLWState(bool state) => _isTLWDisabled = !state;

    public void SetCursorSystem(bool state) => _cursorIsOff = !state;

    public void SetInputSystem(bool state) => _inputIsOff = !state;

    public void SetMenuSystem(bool state) => _menuIsOff = !state;

    public void SetMovementSystem(bool state) => _movementIsOff = !state;

    public void SetCameraSystem(bool state) => _cameraIsOff = !state;

    public void SetTriggerSystem(bool state) => _triggerIsOff = !state;

    public void SetPlayerSystem(bool state) => _playerIsOff = !state;

    public void SetInteractionSystem(bool state)
    {
        _interactionIsOff = !state;
        // The flag alone deselects nothing, so the current hotspot is dropped here. Switching back
        // on does not select it again.
        if (!state)
            KickStarter.playerInteraction.DeselectHotspot(true);
    }

    /// <summary>When off, draggable objects keep moving but cannot be held.</summary>
    public void SetDraggableSystem(bool state)
    {
        _draggablesIsOff = !state;
        if (!state)
            KickStarter.playerInput.LetGo();
    }

    private void SaveSwitches(MainData mainData)
    {
        mainData.cursorIsOff = _cursorIsOff;
        mainData.inputIsOff = _inputIsOff;
        mainData.interactionIsOff = _interactionIsOff;
        mainData.menuIsOff = _menuIsOff;
        mainData.movementIsOff = _movementIsOff;
        mainData.cameraIsOff = _cameraIsOff;
        mainData.triggerIsOff = _triggerIsOff;
        mainData.playerIsOff = _playerIsOff;
    }

    private void LoadSwitches(MainData mainData)
    {
        // Writes the fields directly, so loading a state with interaction off does not deselect a
        // hotspot as SetInteractionSystem would.
        _cursorIsOff = mainData.cursorIsOff;
        _inputIsOff = mainData.inputIsOff;
        _interactionIsOff = mainData.interactionIsOff;
        _menuIsOff = mainData.menuIsOff;
        _movementIsOff = mainData.movementIsOff;
        _cameraIsOff = mainData.cameraIsOff;
        _triggerIsOff = mainData.triggerIsOff;
        _playerIsOff = mainData.playerIsOff;
    }
}

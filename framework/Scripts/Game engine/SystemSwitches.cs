/*
 * Packs the state of the systems into one enum value in which a set bit means off, so the initial
 * zero leaves everything on. IsOn and Set translate between this and the callers' "on", and Save
 * and Load use them to reach the separate booleans of MainData.
 */
namespace TLW;

/// <summary>The systems of the frame loop that a game can switch off.</summary>
[Flags]
internal enum GameSystem
{
    /// <summary>
    /// Several systems can be off together, so each needs a bit of its own. A new one that is to be
    /// saved also needs a line in both Save and Load.
    /// </summary>
    Cursor = 1 << 0,
    Input = 1 << 1,
    Interaction = 1 << 2,
    Draggables = 1 << 3,
    Menus = 1 << 4,
    Movement = 1 << 5,
    Cameras = 1 << 6,
    Triggers = 1 << 7,
    Players = 1 << 8,
}

/// <summary>Which systems are switched on; all are at first. All switches but that of the draggables are saved.</summary>
internal sealed class SystemSwitches
{
    private GameSystem _switchedOff;

    public bool IsOn(GameSystem system) => (_switchedOff & system) == 0;

    /// <summary>
    /// With Input (2) and Menus (16) off the value is 18; switching Input on gives 18 &amp; ~2 =
    /// 16. Repeating a call changes nothing.
    /// </summary>
    public void Set(GameSystem system, bool isOn) => _switchedOff = isOn ? _switchedOff & ~system : _switchedOff | system;

    public void SetAllOn() => _switchedOff = 0;

    public void Save(MainData mainData)
    {
        mainData.cursorIsOff = !IsOn(GameSystem.Cursor);
        mainData.inputIsOff = !IsOn(GameSystem.Input);
        mainData.interactionIsOff = !IsOn(GameSystem.Interaction);
        mainData.menuIsOff = !IsOn(GameSystem.Menus);
        mainData.movementIsOff = !IsOn(GameSystem.Movement);
        mainData.cameraIsOff = !IsOn(GameSystem.Cameras);
        mainData.triggerIsOff = !IsOn(GameSystem.Triggers);
        mainData.playerIsOff = !IsOn(GameSystem.Players);
    }

    /// <summary>
    /// The draggables bit keeps the value it had before loading.
    /// </summary>
    public void Load(MainData mainData)
    {
        Set(GameSystem.Cursor, !mainData.cursorIsOff);
        Set(GameSystem.Input, !mainData.inputIsOff);
        Set(GameSystem.Interaction, !mainData.interactionIsOff);
        Set(GameSystem.Menus, !mainData.menuIsOff);
        Set(GameSystem.Movement, !mainData.movementIsOff);
        Set(GameSystem.Cameras, !mainData.cameraIsOff);
        Set(GameSystem.Triggers, !mainData.triggerIsOff);
        Set(GameSystem.Players, !mainData.playerIsOff);
    }
}

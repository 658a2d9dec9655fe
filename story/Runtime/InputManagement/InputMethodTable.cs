/*
 * Ties each input method to a way of creating its handler, the device names that belong to it and
 * its settings. RuntimeInput takes a row's Handler, which is created on the first read, and
 * publishes the row through RuntimeGameState, where other code reads the Settings. A reset drops
 * the handlers but keeps the rows, so the next read of Handler creates a new one.
 */
namespace Corvel;

/// <summary>The handler, device names and settings of each input method.</summary>
internal static class InputMethodTable
{
    /// <summary>
    /// Each row gets a factory and not a handler, so building the table creates no handlers.
    /// </summary>
    public static readonly InputHandlerInfo[] Rows =
    [
        new(() => new MouseInputHandler())
        {
            // A setting that a row leaves out keeps its default from InputHandlerSettings: the
            // camera follows at 10 here, but at 0 with a controller.
            InputMethod = InputMethod.MouseAndKeyboard,
            DeviceDisplayNameStrings = ["Keyboard", "Mouse"],
            Settings = new()
            {
                MenuButtonHeight = 38,
                InventoryScale = new(0.85f, 0.85f, 0),
                InteractionTooltipScale = new(0.8f, 0.8f, 0),
                MenuLabelFontModifier = 0.8f,
                DocumentReplacements = { ["Help"] = "Help_Mouse" },
            },
        },
        new(() => new GamepadInputHandler())
        {
            InputMethod = InputMethod.KeyboardOrController,
            DeviceDisplayNameStrings = ["Controller"],
            Settings = new()
            {
                CameraFollowSpeed = 0,
                InventoryScale = new(0.94f, 0.94f, 0),
                ConversationScale = new(1.6f, 1.6f, 0),
                WalkSpeedModifier = 1.4f,
                RunSpeedModifier = 1.4f,
                DialogueFontModifier = 1.3f,
                ShowCursorSpeedOption = true,
                ShowHelpOnGameStarted = true,
                InterceptsPoint = true,
                HasInGameSaves = true,
                DocumentReplacements = { ["Help"] = "Help_Gamepad" },
            },
        },
        new(() => new TouchInputHandler())
        {
            InputMethod = InputMethod.TouchScreen,
            DeviceDisplayNameStrings = ["Touch"],
            Settings = new()
            {
                MenuButtonHeight = 55,
                InventoryCursorModifier = 1.6f,
                SupportsTabletUI = true,
                TabletScreenRatioLowerLimit = 1.77f,
                TabletUIScaleFactor = 0.8f,
                InventoryScale = new(0.94f, 0.94f, 0),
                InGameScale = new(1.1400001f, 1.1400001f, 0),
                ConversationScale = new(1.6f, 1.6f, 0),
                InteractionScale = new(1.55f, 1.55f, 0),
                DialogueFontModifier = 1.4f,
                HotspotFontModifier = 1.2f,
                ShowHelpOnGameStarted = true,
                PhoneStyleBackFunctionality = true,
                DocumentReplacements = { ["Help"] = "Help_Touch" },
            },
        },
    ];

    /// <summary>
    /// Field initializers run before this body, so Rows is filled by the time the callback is
    /// registered.
    /// </summary>
    static InputMethodTable() => GameRun.RegisterReset(() => Array.ForEach(Rows, row => row.ForgetHandler()));
}

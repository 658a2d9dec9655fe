namespace Corvel;

/// <summary>
/// Creates and starts the input handler of the framework's input method, and keeps the cursor icons' sizes in proportion to the
/// playable screen's aspect ratio.
/// </summary>
public sealed class RuntimeInput : Component
{
    /// <summary>The aspect ratio at which the sizes below, all shares of the screen, apply unchanged.</summary>
    public float baseAspectRatio = 1.78f;
    public float pointerIconSize = 0.03f;
    public float mouseOverIconSize = 0.03f;
    public float inventoryCursorSize = 0.05f;
    public float interactionIconsSize = 0.03f;

    private double _lastAspect;

    public InputHandler inputHandler { get; private set; } = null!;

    public override void OnWake()
    {
        SetInputHandlerInfo(InputHandler.Resolve(KickStarter.settingsManager.inputMethod));
        inputHandler.OnHandlerCreated();
    }

    public override void OnReady() => inputHandler.OnHandlerStarted();

    public override void OnUpdate()
    {
        if (KickStarter.mainCamera is not { } mainCamera)
            return;
        Rect area = mainCamera.GetPlayableScreenArea(relativeToScreenSize: false);
        double aspect = Math.Round((double)(area.Width / area.Height), 2);
        if (aspect == _lastAspect)
            return;
        ScaleCursors((float)(baseAspectRatio / aspect));
        _lastAspect = aspect;
    }

    public void SetInputHandlerInfo(InputHandlerInfo inputHandlerInfo)
    {
        inputHandler = inputHandlerInfo.Handler;
        RuntimeGameState.InputHandlerInfo = inputHandlerInfo;
    }

    private void ScaleCursors(float factor)
    {
        CursorManager cursors = KickStarter.cursorManager;
        cursors.pointerIcon.size = pointerIconSize * factor;
        cursors.mouseOverIcon.size = mouseOverIconSize * factor;
        cursors.inventoryCursorSize =
            inventoryCursorSize * factor * RuntimeGameState.InputHandlerInfo.Settings.InventoryCursorModifier;
        foreach (CursorIcon icon in cursors.cursorIcons)
            icon.size = interactionIconsSize * factor;
    }
}

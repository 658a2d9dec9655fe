using System.Collections;

namespace TLW;

/// <summary>
/// Reads the player's input once a frame and turns it into the values that the rest of the framework consumes:
/// cursor position, mouse state, drag state, movement keys, free aim and the grip on draggable objects.
/// </summary>
public partial class PlayerInput : Component
{
    public float timeScale = 1;
    public float directMovementResponsiveness = 50;

    /// <summary>Blocks further clicks after a click. Click timers run at four times real time: 0.3 lasts 0.075 s.</summary>
    public float clickDelay = 0.3f;

    /// <summary>The double-click window, on the same clock as <see cref="clickDelay"/>.</summary>
    public float doubleClickDelay = 1;

    /// <summary>When named, this button replaces the left button for holding and dragging.</summary>
    public string dragOverrideInput = "";

    /// <summary>The dead zone of the axes that navigate menus.</summary>
    public float directMenuThreshold = 0.05f;

    /// <summary>The button that skips the playing movie. It is cleared when pressed.</summary>
    public string skipMovieKey = "";

    private readonly CursorTracker _cursor;
    private readonly ClickTracker _clicks;
    private readonly DragTracker _drag;
    private readonly HeldObjects _held;
    private readonly DirectMovementInput _movement;
    private readonly FreeAimInput _freeAim;
    private readonly InteractionKeys _interactionKeys;
    private readonly MenuNavigationInput _menuNavigation;
    private readonly TouchTimer _touch = new();
    private readonly TimeScaleCurve _timeCurve = new();

    /// <summary>The physics step at normal speed. It is read once a run, because slow motion can outlast a scene.</summary>
    private static float _defaultFixedDeltaTime;

    static PlayerInput() => GameRun.RegisterReset(static () => _defaultFixedDeltaTime = 0);

    public PlayerInput()
    {
        _held = new HeldObjects(this);
        _cursor = new CursorTracker(this, _touch, _held);
        _drag = new DragTracker(this, _cursor, _held);
        _clicks = new ClickTracker(this, _touch, _drag);
        _movement = new DirectMovementInput(this, _drag);
        _freeAim = new FreeAimInput(this);
        _interactionKeys = new InteractionKeys(this);
        _menuNavigation = new MenuNavigationInput(this);
    }

    /// <summary>The cursor position in screen pixels, from the bottom left.</summary>
    public Vector2 mousePosition => _cursor.Position;
    public bool mouseIsOnScreen => _cursor.IsOnScreen;
    public bool cursorIsLocked => _cursor.IsLocked;
    public ForceGameplayCursor forceGameplayCursor { get; set; }
    public Vector2 LockedCursorPosition => _cursor.LockedPosition;
    public DragState dragState => _drag.State;
    public MenuDrag? activeDragElement { get; private set; }
    public IReadOnlyList<HeldObjectData> heldObjectDatas => _held.Records;

    /// <summary>The direct-movement input: x to the right, y up.</summary>
    public Vector2 moveKeys => _movement.Keys;
    public bool playerIsControlledRunning => _movement.IsRunning;

    /// <summary>After a camera cut, direct movement keeps its old direction until the input changes.</summary>
    public bool cameraLockSnap => _movement.IsCameraLockSnapping;

    /// <summary>The conversation whose options are shown.</summary>
    public Conversation? activeConversation { get; set; }

    /// <summary>The conversation whose chosen option is waiting for its delay.</summary>
    public Conversation? PendingOptionConversation { get; set; }
    public ArrowPrompt? activeArrows { get; set; }
    public Container? activeContainer { get; set; }

    public bool CanKeyboardControlMenusDuringGameplay
    {
        get;
        set
        {
            if (field && !value)
                MenuNavigationInput.DeselectControlledMenu();
            field = value;
        }
    }

    private static SettingsManager Settings => KickStarter.settingsManager;

    public override void OnEnable()
    {
        EventManager.OnGrabMoveable += _held.OnGrab;
        EventManager.OnDropMoveable += _held.OnDrop;
    }

    public override void OnDisable()
    {
        EventManager.OnGrabMoveable -= _held.OnGrab;
        EventManager.OnDropMoveable -= _held.OnDrop;
    }

    public void OnInitGameEngine()
    {
        if (_defaultFixedDeltaTime == 0)
            _defaultFixedDeltaTime = Time.Step;
        if (Time.Scale > 0)
            timeScale = Time.Scale;
        InitialiseCursorLock(Settings.movementMethod);
        ResetMouseClick();
        ResetClick();
        _cursor.Centre();
    }

    public void UpdateInput()
    {
        _timeCurve.Update(this);
        _clicks.UpdateTimers();
        if (!KickStarter.Optional.stateHandler.Alive() || !KickStarter.Optional.settingsManager.Alive())
            return;

        DetectSkipInputs();
        if (KickStarter.stateHandler.IsInGameplay() && InputGetButtonDown("ToggleCursor"))
            ToggleCursor();

        _touch.Update(InputTouchCount());
        _cursor.Update();
        _clicks.Update();
        _held.CanGrab |= _clicks.State == MouseState.Normal;
        _held.ReleaseFinished();
        _drag.Update();
        _freeAim.Update();
        _interactionKeys.Update();
        UpdateActiveInputs();
    }

    public void UpdateDirectInput(bool isInGameplay)
    {
        if (!isInGameplay)
        {
            _movement.Stop();
            return;
        }

        if (activeArrows.Alive())
            ArrowPromptInput.Update(this, activeArrows);
        else
            _movement.Update();
        if (InputGetButtonDown("FlashHotspots"))
            FlashHotspots();
    }

    /// <summary>The click state of this frame. With an offset touch cursor, the scene can get its click on release.</summary>
    public MouseState GetMouseState(bool forScene = true) => forScene ? _clicks.SceneState : _clicks.State;

    /// <summary>True in the frame in which a press ends that was too short to become <see cref="MouseState.LetGo"/>.</summary>
    internal bool WasReleasedQuickly => _clicks.WasReleasedQuickly;

    /// <summary>Whether the current press has done something already, so that the rest of it must not do more.</summary>
    internal bool IsPressSpent => _clicks.IsSpent;

    /// <inheritdoc cref="ClickTracker.HasClickedMenuWhileHeld"/>
    internal bool HasClickedMenuWhileHeld
    {
        get => _clicks.HasClickedMenuWhileHeld;
        set => _clicks.HasClickedMenuWhileHeld = value;
    }

    /// <inheritdoc cref="ClickTracker.HasPointerMoved"/>
    internal bool HasPointerMovedSinceClick => _clicks.HasPointerMoved;

    /// <inheritdoc cref="ClickTracker.ClickedElement"/>
    internal MenuElement? ClickedElement => _clicks.ClickedElement;

    public bool CanClick() => _clicks.CanClick;

    public bool CanDoubleClick() => _clicks.CanDoubleClick;

    public bool LastClickWasDouble() => _clicks.LastClickWasDouble;

    public bool ClickedRecently(bool checkForDouble = false) => _clicks.ClickedRecently && LastClickWasDouble() == checkForDouble;

    /// <summary>Whether the button has been up since the last click.</summary>
    public bool HasUnclickedSinceClick() => _clicks.HasUnclickedSinceClick;

    /// <summary>Consumes the press: nothing else reacts to its click, its hold or its release.</summary>
    public void ResetMouseClick()
    {
        HideMouseClick();
        SpendPress();
    }

    /// <summary>Ends the click for this frame only. The button may still drag, and its release may still click.</summary>
    internal void HideMouseClick() => _clicks.Hide();

    /// <summary>Leaves this frame's click as it is, but keeps the hold and the release of the press from acting as well.</summary>
    internal void SpendPress() => _clicks.Spend();

    /// <inheritdoc cref="ClickTracker.RememberMenuClick"/>
    internal void RememberMenuClick(MenuElement element) => _clicks.RememberMenuClick(element);

    /// <inheritdoc cref="ClickTracker.RememberMenuNavigation"/>
    internal void RememberMenuNavigation() => _clicks.RememberMenuNavigation();

    public void ResetClick() => _clicks.RestartClickTimer();

    public void ResetDoubleClick() => _clicks.RestartDoubleClickTimer();

    public Vector2 GetMousePosition() => mousePosition;

    /// <summary>The cursor position in GUI pixels, from the top left.</summary>
    public Vector2 GetInvertedMouse() => MenuSpace.ScreenToGui(mousePosition);

    public bool IsMouseOnScreen() => mouseIsOnScreen;

    public bool IsCursorLocked() => cursorIsLocked;

    /// <summary>False while a touch screen is not touched: the last touch position then points at nothing.</summary>
    public bool IsCursorReadable()
    {
        if (Settings.inputMethod != InputMethod.TouchScreen || _clicks.State != MouseState.Normal || WasReleasedQuickly)
            return true;
        return DragTracker.IsItemDraggable
            || (Settings.offsetTouchCursor && Settings.movementMethod != MovementMethod.FirstPerson);
    }

    /// <summary>Places the cursor that a controller moves.</summary>
    public void SetSimulatedCursorPosition(Vector2 newPosition) => _cursor.SetSimulatedPosition(newPosition);

    public void InitialiseCursorLock(MovementMethod movementMethod) => _cursor.InitialiseLock(movementMethod);

    public void SetInGameCursorState(bool lockState) => _cursor.IsToggledOn = lockState;

    public void ToggleCursor()
    {
        if (_held.AllowCursorToggle())
            _cursor.IsToggledOn = !_cursor.IsToggledOn;
    }

    public void OverrideLockedCursorPosition(Vector2 position) => _cursor.LockedPositionOverride = position;

    public void ReleaseLockedCursorPositionOverride() => _cursor.LockedPositionOverride = null;

    public DragState GetDragState() => dragState;

    /// <summary>This frame's cursor movement during a camera drag; otherwise the whole drag so far, with y downwards.</summary>
    public Vector2 GetDragVector() => dragState == DragState._Camera ? _drag.FrameDelta : _drag.Vector;

    /// <summary>What a camera drag adds in this frame. The cameras' speeds are set for pixels a second, at 50 frames a second.</summary>
    internal Vector2 CameraDrag => GetDragVector() * 50;

    public bool IsDragMoveSpeedOverWalkThreshold() => _drag.Speed > Settings.dragWalkThreshold * 10;

    public void ResetDragMovement() => _drag.ResetSpeed();

    public void SetActiveDragElement(MenuDrag? menuDrag) => activeDragElement = menuDrag;

    /// <summary>Restarts the drag at the cursor, so that an item just picked up must cross the drag threshold first.</summary>
    public void EnforcePreInventoryDragState() => _drag.EnforcePreInventory();

    public void DrawDragLine() => _drag.DrawLine();

    /// <summary>The factor by which the held object slows the player's walking and looking.</summary>
    public float GetDragMovementSlowDown() =>
        heldObjectDatas is [var first, ..] ? 1 - first.DragObject.playerMovementReductionFactor : 1;

    public bool IsDragObjectHeld() => heldObjectDatas.Count > 0;

    public bool IsDragObjectHeld(DragBase _dragBase) => _held.Find(_dragBase) is not null;

    public Vector3 GetDragForce(DragBase dragBase) => _held.Find(dragBase)?.DragForce ?? Vector3.Zero;

    /// <summary>Releases all held draggables.</summary>
    public void LetGo() => _held.LetGo(ignoreInteractions: false);

    public void _FixedUpdate() => _held.Drag(KickStarter.stateHandler.CanReceiveInput() ? _drag.FrameDelta : Vector2.Zero);

    public Vector2 GetMoveKeys() => moveKeys;

    public bool IsPlayerControlledRunning() => playerIsControlledRunning;

    public void BeginCameraLockSnap() => _movement.BeginCameraLockSnap();

    public Vector2 GetFreeAim() => _freeAim.Value;

    public void ClearFreeAimInput() => _freeAim.Clear();

    public virtual Vector2 GetSmoothFreeAim(Vector2 targetFreeAim) => _freeAim.Smooth(targetFreeAim);

    public bool ActiveArrowsDisablingHotspots() => activeArrows.Alive() && activeArrows.disableHotspots;

    /// <summary>Moves the selection of a framework-drawn menu with the keyboard or a controller.</summary>
    public virtual void InputControlMenu(Menu menu) => _menuNavigation.Control(menu);

    public virtual void FlashHotspots()
    {
        Hotspot? activeHotspot = KickStarter.playerInteraction.GetActiveHotspot();
        foreach (Hotspot hotspot in KickStarter.stateHandler.Hotspots)
        {
            if (hotspot.highlight.Alive() && hotspot.IsOn() && hotspot.PlayerIsWithinBoundary() && hotspot != activeHotspot)
                hotspot.Flash();
        }
        EventManager.Call_OnHotspotsFlash();
    }

    public bool IsInConversation(bool alsoPendingOption = false) =>
        activeConversation.Alive() || (alsoPendingOption && PendingOptionConversation.Alive());

    public void EndConversation()
    {
        Conversation? conversation = activeConversation;
        activeConversation = null;
        EventManager.Call_OnEndConversation(conversation);
    }

    /// <summary>Runs the callback after the conversation delay. Loading a game in the meantime cancels it.</summary>
    public Routine DelayConversation(Conversation conversation, System.Action callback) =>
        StartRoutine(RunAfterConversationDelay(conversation, callback));

    public void DetectConversationInputs() => DialogueOptionKeys.DetectButtons(this);

    public void DetectConversationNumerics() => DialogueOptionKeys.DetectNumberKeys(this);

    public void SetTimeScale(float _timeScale, bool affectFixedDeltaTime = false)
    {
        if (_timeScale <= 0)
            return;
        timeScale = _timeScale;
        if (affectFixedDeltaTime)
            Time.Step = _defaultFixedDeltaTime * _timeScale;
        if (!KickStarter.stateHandler.IsPaused())
            Time.Scale = _timeScale;
    }

    /// <summary>Ends any slow motion, for a game that begins or has been loaded.</summary>
    internal void ResetTimeScale(float scale = 1)
    {
        SetTimeCurve(null);
        Time.Step = _defaultFixedDeltaTime;
        SetTimeScale(scale);
    }

    public void SetTimeCurve(Curve? _timeCurve, bool _timeCurveAffectsFixedDeltaTime = false) =>
        this._timeCurve.Start(_timeCurve, _timeCurveAffectsFixedDeltaTime);

    /// <summary>Goes to the time scale at which the playing curve ends.</summary>
    public void FinishTimeCurve() => _timeCurve.Finish(this);

    public bool HasTimeCurve() => _timeCurve.IsPlaying;

    public MainData SaveMainData(MainData mainData)
    {
        mainData.timeScale = _timeCurve.LastScale ?? timeScale;
        mainData.activeArrows = activeArrows.Alive() ? Serializer.GetConstantID(activeArrows.GameObject) : 0;
        mainData.activeConversation = activeConversation.Alive() ? Serializer.GetConstantID(activeConversation.GameObject) : 0;
        mainData.canKeyboardControlMenusDuringGameplay = CanKeyboardControlMenusDuringGameplay;
        return mainData;
    }

    public void LoadMainData(MainData mainData)
    {
        _held.LetGo(ignoreInteractions: true);
        RemoveActiveArrows();
        ConstantID.GetComponent<ArrowPrompt>(mainData.activeArrows)?.TurnOn();
        activeConversation = ConstantID.GetComponent<Conversation>(mainData.activeConversation);
        PendingOptionConversation = null;
        ResetTimeScale(mainData.timeScale);
        CanKeyboardControlMenusDuringGameplay = mainData.canKeyboardControlMenusDuringGameplay;
        if (mainData.toggleCursorState is 1 or 2)
            SetInGameCursorState(mainData.toggleCursorState == 1);
    }

    /// <summary>Drops the click and the dialogue choice that were made before the game was loaded.</summary>
    public void OnLoad()
    {
        PendingOptionConversation = null;
        ResetMouseClick();
    }

    public void RemoveActiveArrows() => activeArrows.OrNull()?.TurnOff();

    public void DrawStatus()
    {
        if (dragState != DragState.None)
            Gui.Label($"Dragging: {dragState}");
        if (activeConversation.Alive())
            Gui.Label($"Conversation: {activeConversation.Name}");
    }

    private static void UpdateActiveInputs()
    {
        if (KickStarter.playerMenus.IsTyping)
            return;
        foreach (ActiveInput input in Settings.activeInputs)
        {
            if (input.TestForInput())
                return;
        }
    }

    private void DetectSkipInputs()
    {
        // One press must not skip both the movie and the cutscene around it.
        if (!KickStarter.stateHandler.IsPaused() && InputGetButtonDown(skipMovieKey))
            skipMovieKey = "";
        else if (KickStarter.stateHandler.IsInCutscene() && InputGetButtonDown("EndCutscene"))
            KickStarter.actionListManager.EndCutscene();
    }

    private IEnumerator RunAfterConversationDelay(Conversation conversation, System.Action callback)
    {
        PendingOptionConversation = conversation;
        for (float waited = 0; waited < KickStarter.dialog.conversationDelay; waited += Time.Delta)
        {
            yield return Wait.FrameEnd;
            if (PendingOptionConversation != conversation)
                yield break;
        }
        PendingOptionConversation = null;
        callback();
    }
}

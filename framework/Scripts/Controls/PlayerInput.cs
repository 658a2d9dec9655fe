namespace TLW;

/// <summary>What the player does with mouse, touch, keys and controller in this frame.</summary>
public class PlayerInput : Component
{
    public float timeScale = 1;
    public Vector2 mousePosition;
    public Vector2 moveKeys;
    public DragState dragState;
    public bool playerIsControlledRunning;
    public bool cursorIsLocked;
    public bool cameraLockSnap;
    public bool mouseIsOnScreen = true;
    public ArrowPrompt? activeArrows;
    public Conversation? activeConversation;

    public void OnInitGameEngine() { }
    public void UpdateInput() => throw new NotImplementedException();
    public void UpdateDirectInput(bool isInGameplay) => throw new NotImplementedException();
    public void _FixedUpdate() { }
    public void DetectConversationInputs() { }
    public void DetectConversationNumerics() { }
    public void DrawDragLine() { }
    public void LetGo() { }

    public MouseState GetMouseState(bool forScene = true) => throw new NotImplementedException();
    public bool CanClick() => throw new NotImplementedException();
    public bool IsInConversation(bool alsoPendingOption = false) => activeConversation.Alive();
    public Vector2 GetDragVector() => throw new NotImplementedException();
    public Vector2 GetFreeAim() => throw new NotImplementedException();
    public bool IsDragMoveSpeedOverWalkThreshold() => throw new NotImplementedException();
    public float GetDragMovementSlowDown() => 1;
    public void ResetDragMovement() { }
    public void BeginCameraLockSnap() => throw new NotImplementedException();
    public void SetSimulatedCursorPosition(Vector2 position) => throw new NotImplementedException();

    public float InputGetAxis(string axis) => throw new NotImplementedException();
    public bool InputGetButton(string button) => throw new NotImplementedException();
    public bool InputGetButtonDown(string button, bool showError = false) => throw new NotImplementedException();
}

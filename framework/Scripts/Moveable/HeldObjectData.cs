namespace TLW;

/// <summary>The player's grip on one draggable: which pointer holds it, and the force that it was last given.</summary>
public class HeldObjectData(DragBase dragBase)
{
    private const float CameraMovementWeight = 100000;
    private const float ReachBeyondRay = 1.25f;

    public DragBase DragObject => dragBase;
    public Vector3 DragForce { get; private set; }

    /// <summary>The object stays held without a button or a touch, as one that a script has grabbed needs to.</summary>
    public bool IgnoreDragState { get; set; }

    /// <summary>A script calls <see cref="Drag"/> in place of the player input.</summary>
    public bool IgnoreBuiltInDragInput { get; set; }

    /// <summary>-1 for the mouse.</summary>
    public int TouchIndex { get; } = KickStarter.playerInput.InputTouchCount() - 1;

    private static PlayerInput PlayerInput => KickStarter.playerInput;

    /// <param name="deltaCamera">The camera's movement since the last physics step.</param>
    /// <param name="deltaInput">The pointer's velocity in pixels a second.</param>
    public void Drag(Vector3 deltaCamera, Vector2 deltaInput, Vector2 inputPosition)
    {
        if (KickStarter.CameraMain?.Transform is not { } view || TouchIndex >= PlayerInput.InputTouchCount())
            return;
        if (TouchIndex >= 0)
        {
            deltaInput = HeldObjects.ToVelocity(PlayerInput.InputTouchDeltaPosition(TouchIndex));
            inputPosition = PlayerInput.InputTouchPosition(TouchIndex);
        }
        else if (dragBase.invertInput)
            deltaInput = -deltaInput;

        Vector3 force = view.Right * deltaInput.X + view.Up * deltaInput.Y;
        if (dragBase.playerMovementInfluence > 0)
            force += deltaCamera * (dragBase.playerMovementInfluence * CameraMovementWeight);
        DragForce = force / (Time.Step * 50);
        dragBase.ApplyDragForce(
            DragForce,
            new Vector3(inputPosition, 0),
            Vector3.Distance(view.Position, dragBase.Transform.Position)
        );
    }

    /// <summary>Lets the object go if the hold has ended or the object is out of reach.</summary>
    public void AttemptRelease(bool force)
    {
        if (force || !dragBase.IsHeld || !IsWithinReach() || !IsPointerDown())
            dragBase.LetGo();
    }

    private bool IsWithinReach() =>
        dragBase.IsOnScreen() && dragBase.IsCloseToCamera(KickStarter.settingsManager.moveableRaycastLength * ReachBeyondRay);

    private bool IsPointerDown()
    {
        if (IgnoreDragState)
            return true;
        return TouchIndex < 0
            ? PlayerInput.dragState is DragState.Moveable or DragState.PreMoveable
            : TouchIndex < PlayerInput.InputTouchCount();
    }
}

/*
 * Puts a draggable at a position on a track, either by snapping it to a new track or by starting
 * an automatic movement along its present one. AssignValues resolves the targets and clamps the
 * position. Run's first call starts the movement, and while the action waits, further calls poll
 * the draggable until it stops moving or is switched off. Skip makes the change without waiting.
 */
namespace TLW;

/// <summary>Moves a draggable along its track, or puts it on another one.</summary>
public class ActionTrackSet : Action
{
    public Moveable_Drag? dragObject;
    public int dragConstantID;
    public int dragParameterID = -1;

    /// <summary>When set, the draggable is put on this track at once.</summary>
    public DragTrack? newTrack;
    public int newTrackConstantID;

    public float positionAlong;
    public int positionParameterID = -1;
    public float speed = 200;
    public bool removePlayerControl;
    public bool isInstant;

    /// <summary>A collision with an object on one of the layers of <see cref="layerMask"/> ends the movement.</summary>
    public bool stopOnCollide;
    public int layerMask;

    private Moveable_Drag? _dragObject;
    private DragTrack? _newTrack;
    private float _position;

    public override ActionCategory Category => ActionCategory.Moveable;
    public override string Title => "Set track position";
    public override string Description => "Moves a draggable to a position along its track.";

    /// <summary>
    /// A speed of zero or less, which is the default, makes the move instant, so waitUntilFinish
    /// then has no effect.
    /// </summary>
    public static ActionTrackSet CreateNew(
        Moveable_Drag draggableObject,
        float newTrackPosition,
        float movementSpeed = 0,
        bool removePlayerControl = false,
        bool stopUponCollision = false,
        int collisionLayerMask = 0,
        bool waitUntilFinish = false
    ) =>
        new()
        {
            dragObject = draggableObject,
            positionAlong = newTrackPosition,
            speed = movementSpeed,
            isInstant = movementSpeed <= 0,
            removePlayerControl = removePlayerControl,
            stopOnCollide = stopUponCollision,
            layerMask = collisionLayerMask,
            willWait = waitUntilFinish,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        _newTrack = AssignFile(newTrackConstantID, newTrack);
        _dragObject = AssignFile(parameters, dragParameterID, dragConstantID, dragObject);
        // The position is a fraction of the track: 1.4 becomes 1, and -0.2 becomes 0.
        _position = Math.Clamp(AssignFloat(parameters, positionParameterID, positionAlong), 0, 1);
    }

    public override float Run()
    {
        if (!_dragObject.Alive())
            return StopWaiting();
        if (_newTrack.Alive())
        {
            // A new track takes precedence: speed, collision settings and willWait are not used.
            _dragObject.SnapToTrack(_newTrack, _position);
            return StopWaiting();
        }
        // A draggable that is switched off is not updated, and would never arrive.
        if (isRunning)
            return WaitWhile(_dragObject.IsActiveAndEnabled && _dragObject.IsAutoMoving(false));

        float moveSpeed = isInstant ? 0 : speed;
        if (stopOnCollide)
            _dragObject.AutoMoveAlongTrack(_position, moveSpeed, removePlayerControl, layerMask);
        else
            _dragObject.AutoMoveAlongTrack(_position, moveSpeed, removePlayerControl);
        // With moveSpeed 0 there is nothing to wait for; without willWait the draggable moves on
        // while the action ends.
        return WaitWhile(willWait && moveSpeed > 0);
    }

    /// <summary>
    /// An instant setup repeats Run's move at speed 0, while a timed one goes through
    /// SkipAlongTrack. The layerMask is passed in neither case.
    /// </summary>
    public override void Skip()
    {
        if (_newTrack.Alive())
            _dragObject.OrNull()?.SnapToTrack(_newTrack, _position);
        else if (isInstant || speed <= 0)
            _dragObject.OrNull()?.AutoMoveAlongTrack(_position, 0, removePlayerControl);
        else
            _dragObject.OrNull()?.SkipAlongTrack(_position, removePlayerControl);
    }
}

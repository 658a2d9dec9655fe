/*
 * Turns drag input into a view offset, one axis at a time. Each _Update refreshes the background
 * limits if they are out of date, eases a speed towards the drag, adds it to the dragged position
 * and stores the sum with the fixed offset in _perspectiveOffset. SetProjection then applies this
 * as a vanishing point or as a displacement from the position recorded in OnWake, which must
 * therefore run first. The speed outlives the drag, so the view glides to rest.
 */
namespace TLW;

/// <summary>A 2D game camera that the player moves by dragging across the screen.</summary>
public class GameCamera2DDrag : _Camera
{
    /// <summary>
    /// Governs movement along an axis, not rotation: a locked axis is skipped, a limited one brakes
    /// and stays within its range.
    /// </summary>
    public enum RotationLock
    {
        Free,
        Locked,
        Limited,
    }

    /// <summary>How far before a limit the view begins to slow down.</summary>
    private const float BrakingDistance = 5;

    public RotationLock xLock;
    public RotationLock yLock;
    public float xSpeed = 5;
    public float ySpeed = 5;
    public float xAcceleration = 5;
    public float xDeceleration = 5;
    public float yAcceleration = 5;
    public float yDeceleration = 5;
    public bool invertX;
    public bool invertY;

    // The range of a limited axis
    public float minX;
    public float maxX;
    public float minY;
    public float maxY;

    /// <summary>
    /// Added after the limits are applied, so minX to maxY bound the dragged position without these
    /// offsets.
    /// </summary>
    public float xOffset;
    public float yOffset;

    /// <summary>The background that the view stays within. It sets the limits of an orthographic camera.</summary>
    public SpriteRenderer? backgroundConstraint;
    public bool autoScaleToFitBackgroundConstraint; // zooms in if the view is larger than the background

    private readonly BackgroundLimits _backgroundLimits;
    private Vector2 _position;
    private Vector2 _deltaPosition;
    private Vector2 _perspectiveOffset;
    private Vector3 _originalPosition;
    private bool _isFlatScene;

    public GameCamera2DDrag() => _backgroundLimits = new BackgroundLimits(this);

    /// <summary>How fast the view moves.</summary>
    public Vector2 DeltaPosition
    {
        get => _deltaPosition;
        set => _deltaPosition = value;
    }

    /// <summary>How far the view has been dragged.</summary>
    public Vector2 GetPosition() => _position;

    /// <summary>
    /// Leaves the speed as it is. The view follows at the next _Update, except along a locked axis.
    /// </summary>
    public void SetPosition(Vector2 position) => _position = position;

    /// <summary>
    /// When true, GameCameraData copies the perspective offset into its snapshot, so this has to
    /// agree with how SetProjection shows the view.
    /// </summary>
    public override bool Is2D() => _isFlatScene;

    public override Vector2 GetPerspectiveOffset() => _perspectiveOffset;

    public override void OnWake()
    {
        isDragControlled = true;
        targetIsPlayer = false;
        _originalPosition = Transform.Position;
        _isFlatScene = SceneSettings.IsFerrow2D();
        base.OnWake();
    }

    public override void OnEnable()
    {
        base.OnEnable();
        EventManager.OnUpdatePlayableScreenArea += UpdateBackgroundConstraint;
    }

    public override void OnDisable()
    {
        EventManager.OnUpdatePlayableScreenArea -= UpdateBackgroundConstraint;
        base.OnDisable();
    }

    public override void _Update()
    {
        if (_backgroundLimits.IsOutOfDate)
            UpdateBackgroundConstraint();

        Vector2 input = GetInputVector();
        // A locked axis keeps its last speed, position and offset, and resumes from them when
        // unlocked.
        if (xLock != RotationLock.Locked)
        {
            _deltaPosition.X = Accelerate(_deltaPosition.X, input.X, xSpeed, xAcceleration, xDeceleration);
            _position.X = Move(_position.X, ref _deltaPosition.X, invertX, xLock, minX, maxX);
            _perspectiveOffset.X = _position.X + xOffset;
        }
        if (yLock != RotationLock.Locked)
        {
            _deltaPosition.Y = Accelerate(_deltaPosition.Y, input.Y, ySpeed, yAcceleration, yDeceleration);
            _position.Y = Move(_position.Y, ref _deltaPosition.Y, invertY, yLock, minY, maxY);
            _perspectiveOffset.Y = _position.Y + yOffset;
        }
        SetProjection();
    }

    /// <summary>This frame's drag input; zero if the player is dragging something else or another camera is active.</summary>
    public virtual Vector2 GetInputVector()
    {
        bool isAttached = KickStarter.mainCamera is not { } mainCamera || mainCamera.attachedCamera == this;
        bool isDragged =
            isAttached
            && KickStarter.stateHandler.gameState == GameState.Normal
            && KickStarter.playerInput.dragState == DragState._Camera;
        return isDragged ? KickStarter.playerInput.CameraDrag : Vector2.Zero;
    }

    private static float Accelerate(float speed, float input, float fullSpeed, float acceleration, float deceleration)
    {
        bool isFree = Maths.Same(input, 0);
        // A stronger drag also reaches its speed sooner. With input 4, speed and acceleration 5
        // and a frame of 0.02 s, the target is 0.02 and the share 0.4, so a resting view gets
        // speed 0.008.
        float share = Time.Delta * (isFree ? deceleration : acceleration * MathF.Abs(input));
        return Maths.Lerp(speed, isFree ? 0 : input * fullSpeed / 1000, share);
    }

    private static float Move(float position, ref float speed, bool isInverted, RotationLock rotationLock, float min, float max)
    {
        // The view moves against the drag, so that the scene follows the finger.
        float direction = (isInverted ? 1 : -1) / 100f;
        if (rotationLock != RotationLock.Limited)
            return position + speed * direction;

        // Measures the room towards the limit ahead, so moving away from a limit is not braked by
        // it. In a range of 0 to 20, a view at 18 moving up has 2 left and keeps 2 / 5 of its
        // speed; at the limit it keeps none.
        float left = speed * direction > 0 ? max - position : position - min;
        speed *= Math.Clamp(left / BrakingDistance, 0, 1);
        return ConstrainAxis(position + speed * direction, new Vector2(min, max));
    }

    private void SetProjection()
    {
        if (_isFlatScene && !Camera.IsOrthographic)
        {
            Camera.ResetProjection();
            Camera.Projection = TaleGame.SetVanishingPoint(Camera, _perspectiveOffset);
        }
        else
        {
            // Starts from the original position each time, so offsets do not add up over frames.
            Transform.Position = _originalPosition + new Vector3(_perspectiveOffset, 0);
        }
    }

    private void UpdateBackgroundConstraint()
    {
        (Vector2? x, Vector2? y) = _backgroundLimits.Find(
            backgroundConstraint,
            xLock == RotationLock.Limited,
            yLock == RotationLock.Limited,
            autoScaleToFitBackgroundConstraint
        );
        if (x is { } horizontal)
        {
            // Converts world limits to dragged positions by removing what SetProjection and the
            // offset add. With limits -10 to 10, an original position of 2 and an offset of 1, the
            // range is -13 to 7. An axis without a result keeps its present limits.
            minX = horizontal.X - _originalPosition.X - xOffset;
            maxX = horizontal.Y - _originalPosition.X - xOffset;
        }
        if (y is { } vertical)
        {
            minY = vertical.X - _originalPosition.Y - yOffset;
            maxY = vertical.Y - _originalPosition.Y - yOffset;
        }
    }
}

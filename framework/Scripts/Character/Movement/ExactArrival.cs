namespace TLW;

/// <summary>
/// Ends a walk exactly on the path's last node instead of within the destination threshold, where the settings ask for that.
/// The character slows down on the last stretch, and once the path has ended it brakes evenly over the remaining distance.
/// </summary>
internal sealed class ExactArrival(Char character)
{
    private Vector3 _exactDestination;

    /// <summary>While braking, this class moves the character in place of the motor.</summary>
    public bool IsBraking { get; private set; }

    public bool IsEnabled =>
        KickStarter.settingsManager is { experimentalAccuracy: true, destinationAccuracy: >= 1 } settings
        && character is { retroPathfinding: false, motionControl: MotionControl.Automatic }
        && !(character.IsPlayer && settings.movementMethod == MovementMethod.StraightToCursor);

    private Vector3 Destination => character.GetSmartPosition(_exactDestination);

    public void AimAtEndOf(Paths path)
    {
        bool endsAtOrigin = path.pathType == TLW_PathType.ReverseOnly || path.nodes.Count == 0;
        _exactDestination = endsAtOrigin ? path.Transform.Position : path.nodes[^1];
        IsBraking = false;
    }

    /// <summary>Starts braking at the end of a path, unless a listener has started another path.</summary>
    public void Begin() =>
        IsBraking =
            IsEnabled && character is { activePath: null, charState: CharState.Decelerate } && !character.CanBeDirectControlled();

    public void Cancel() => IsBraking = false;

    /// <summary>Returns the speed factor, which falls with the distance left on the last stretch. A run ends there.</summary>
    public float SlowDown()
    {
        float lastStretch = 3 * character.Speed.Pace / character.GetDeceleration();
        float distance = Vector3.Distance(Destination, character.Transform.Position);
        if (distance >= lastStretch)
            return 1;
        character.isRunning = false;
        return distance / lastStretch;
    }

    /// <summary>Moves the character by one frame of braking, and returns its new velocity.</summary>
    public Vector3 Brake(Vector3 velocity)
    {
        Vector3 offset = Destination - character.Transform.Position;
        float distance = offset.Length();
        float speed = velocity.Length();
        float mostSeconds = 2 / character.GetDeceleration();
        float secondsLeft = speed * mostSeconds > 2 * distance ? 2 * distance / speed : mostSeconds;
        if (secondsLeft <= Time.Delta)
        {
            character.Transform.Position = Destination;
            character.Speed.StopAtOnce();
            return Vector3.Zero;
        }

        float shareLeft = 1 - Time.Delta / secondsLeft;
        character.Transform.Position += offset * (1 - shareLeft * shareLeft);
        character.moveSpeed *= shareLeft;
        return offset * (2 * shareLeft / secondsLeft);
    }
}

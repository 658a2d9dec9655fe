namespace Corvel;

/// <summary>Sets an object's local position. Coordinates that the command does not name stay as they are.</summary>
public abstract class PosCommand : InkCommand
{
    private GameObject _objectToMove = null!;
    private (float? X, float? Y, float? Z) _position;

    /// <summary>Refuses an object whose new position a saved game would lose.</summary>
    internal static void EnsurePositionIsSaved(GameObject? gameObject)
    {
        if (gameObject is not null && !gameObject.HasComponent<Char>() && !gameObject.HasComponent<RememberMoveable>())
            gameObject.EnsureComponent<RememberTransform>();
    }

    protected sealed override void BindInk()
    {
        _objectToMove = NextObjectToMove();
        _position = NextPosition();
    }

    protected virtual GameObject NextObjectToMove()
    {
        GameObject gameObject = NextRequiredGameObject();
        EnsurePositionIsSaved(gameObject);
        return gameObject;
    }

    protected abstract (float? X, float? Y, float? Z) NextPosition();

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        GameObjectUtils.Teleport(_objectToMove, _position.X, _position.Y, _position.Z, isGlobalPosition: false);
        return defaultPauseTime;
    }
}

/*
 * Binds an object and a marker, then puts the one on the other at run time. With one parameter,
 * that parameter is the marker and the object comes from the current-player token.
 */
namespace Corvel;

/// <summary><c>$teleport([object], marker)</c> puts an object, by default the current player, on a marker.</summary>
public sealed class TeleportCommand : InkCommand
{
    private GameObject _objectToMove = null!;
    private Marker _marker = null!;

    protected override void BindInk()
    {
        _objectToMove =
            parameters.Length == 1 ? FindGameObject(LibraryConstants.Ink_CurrentPlayerToken)! : NextRequiredGameObject();
        _marker = NextRequiredComponent<Marker>();
        // Adds RememberTransform where neither Char nor RememberMoveable is present.
        PosCommand.EnsurePositionIsSaved(_objectToMove);
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        GameObjectUtils.Teleport(_objectToMove, _marker);
        return defaultPauseTime;
    }
}

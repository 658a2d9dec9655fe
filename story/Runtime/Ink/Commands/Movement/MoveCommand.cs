/*
 * Binds a character, a marker and optional flags, then either teleports the character or queues a
 * pathfinding walk. A subclass can replace the source of the marker and keep the rest.
 */
namespace Corvel;

/// <summary><c>$move(marker)</c> or <c>$move(character, marker, [run], [nopath], [async])</c> walks a character to a marker.</summary>
public class MoveCommand : CharacterCommand
{
    private Marker _marker = null!;
    private bool _isRun;
    private bool _noPathfind;

    protected override void BindInk()
    {
        // A lone parameter is the marker: $move(door) leaves the character out, $move(anna, door)
        // does not.
        BindCharacter(isLeftOut: parameters.Length == 1);
        _marker = NextDestination();
        _isRun = NextBoolString("run", throwOnFail: false);
        _noPathfind = NextBoolString("nopath", throwOnFail: false);
        isAsync = NextAsync();
    }

    /// <summary>
    /// Called after the character is bound, so an override may use Character to choose the marker.
    /// </summary>
    protected virtual Marker NextDestination() => NextRequiredComponent<Marker>();

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        if (CharacterUtils.ShouldTeleportInsteadOfMove())
        {
            GameObjectUtils.Teleport(Character.GameObject, _marker);
            return defaultPauseTime;
        }

        PathSpeed speed = _isRun ? PathSpeed.Run : PathSpeed.Walk;
        var walk = ActionCharPathFind.CreateNew(Character, _marker, speed, !_noPathfind, !isAsync, turnToFaceAfter: true);
        walk.isPlayer = charInfo.IsPlayer;
        walk.playerID = charInfo.PlayerId;
        return QueueWalk(inkAction, walk);
    }
}

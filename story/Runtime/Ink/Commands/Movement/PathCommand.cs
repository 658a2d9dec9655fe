namespace Corvel;

/// <summary><c>$path(character, path, [teleportToStart], [async])</c> has a character follow a path.</summary>
public sealed class PathCommand : CharacterCommand
{
    private Paths _path = null!;
    private bool _teleportToStart;

    protected override void BindInk()
    {
        BindCharacter();
        _path = NextRequiredComponent<Paths>();
        _teleportToStart = NextBool(throwOnFail: false) ?? false;
        isAsync = NextAsync();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        var follow = ActionCharMove.CreateNew_NewPath(Character, _path, _teleportToStart);
        follow.willWait = !isAsync;

        // At the speed of fast automated play, a character would overshoot the nodes.
        if (RuntimeGameState.IsRunningAutomation && CharacterUtils.ShouldTeleportInsteadOfMove())
            return QueueWalk(inkAction, ActionTimescale.CreateNew(1), follow, ActionTimescale.CreateNew(Time.Scale));
        return QueueWalk(inkAction, follow);
    }
}

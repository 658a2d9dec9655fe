using Corvel;

namespace Veskar;

/// <summary>
/// Plays one of the timelines under a player's object, named after the animation, Grumm's outfit and the side, such as
/// "Interact apron left". They exist for left and right only: a player who faces another way turns for it, and back afterwards.
/// </summary>
public abstract class PlayerTimelineCommand : TimelineCommand
{
    private const float TurnPause = 0.3f;
    private const float FinalPause = 0.4f;

    private static readonly CharDirection[] _supportedDirs = [CharDirection.Left, CharDirection.Right];

    /// <summary>The animated player; none in a design-time check.</summary>
    protected Player? player = App.IsPlaying ? KickStarter.player : null;

    /// <summary>The player's facing direction when the line was bound.</summary>
    protected CharDirection direction;

    protected PlayerTimelineCommand() => addNop = false;

    protected Player AnimatedPlayer => player ?? throw new InkException("There is no current player");

    protected virtual bool CheckIsDirSupported(CharDirection facing) => _supportedDirs.Contains(facing);

    /// <summary>Appends the actions that follow the animation.</summary>
    protected virtual void AfterAnimation(ActionCustomRunInk inkAction) { }

    protected virtual string GetAnimDirectionSuffix(CharDirection facing) =>
        facing is CharDirection.Left or CharDirection.UpLeft or CharDirection.DownLeft ? " left" : " right";

    /// <summary>Finds the director of the animation for the player's outfit and side, and reads the optional word "async".</summary>
    protected void BindPlayerTimeline(string animation)
    {
        playMode = TimelinePlayMode.Play;
        skipNextMixDuration = false;

        // The dummy player has no timelines, and running the line says so.
        if (App.IsPlaying && !CharacterUtils.IsDummyPlayer(player))
        {
            direction = CharacterUtils.GetFacingDirection(AnimatedPlayer);
            string directorName = animation + GetOutfitSuffix() + GetAnimDirectionSuffix(direction);
            director = FindComponent<Director>($"prefab:{AnimatedPlayer.Name}:{directorName}");
        }
        isAsync = NextAsync();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        if (CharacterUtils.IsDummyPlayer(KickStarter.player))
            throw new InkException($"Cannot run {nameof(PlayerTimelineCommand)} on dummy player");

        skipInteract = true;
        CharDirection facing = CharacterUtils.GetFacingDirection(AnimatedPlayer);

        // The lock covers turning and animating only: the story counts on the items and switches all the same.
        if (RuntimeInk.CheckPlayerAnimsLocked(AnimatedPlayer.ID))
            AfterAnimation(inkAction);
        else if (CheckIsDirSupported(facing))
            AppendAnimation(inkAction);
        else
            AppendAnimationWithTurns(inkAction, facing);
        return Queue(inkAction);
    }

    private string GetOutfitSuffix()
    {
        if (!CustomGameLogic.IsGrumm(player))
            return "";
        return CustomGameLogic.GetGrummClothing() switch
        {
            GrummClothing.nude => "",
            GrummClothing.apron => " apron",
            GrummClothing.hipster => " hipster",
            var outfit => throw new NotImplementedException($"Unexpected {nameof(GrummClothing)}: {outfit}"),
        };
    }

    private void AppendAnimation(ActionCustomRunInk inkAction)
    {
        base.RunInk(inkAction);
        AfterAnimation(inkAction);
    }

    private void AppendAnimationWithTurns(ActionCustomRunInk inkAction, CharDirection facing)
    {
        CharDirection side = direction switch
        {
            CharDirection.UpLeft or CharDirection.DownLeft => CharDirection.Left,
            CharDirection.Up or CharDirection.Down or CharDirection.UpRight or CharDirection.DownRight => CharDirection.Right,
            _ => throw new InkException($"No new direction could be found for the unsupported direction \"{direction}\""),
        };
        List<Action> actions = inkAction.runtimeActions.actions;
        actions.AddRange(ActionPause.CreateNew(TurnPause), TurnTo(side), ActionPause.CreateNew(TurnPause));
        AppendAnimation(inkAction);
        actions.AddRange(ActionPause.CreateNew(TurnPause), TurnTo(facing), ActionPause.CreateNew(FinalPause));
    }

    private ActionCharFaceDirection TurnTo(CharDirection facing) =>
        ActionCharFaceDirection.CreateNew(AnimatedPlayer, facing, RelativeTo.Camera, isInstant: false, waitUntilFinish: true);
}

/*
 * Plays movement, placement and facing lines through the shared Run of CommandTest, then reads the
 * outcome back from AssertAt, FacingOf, a transform or the seconds the story took. The lines of
 * one case build on each other, so their order is part of the test. Expected numbers come from
 * where things stand in the scene: Gate is at x 3 and Beyond at x 10, so moving one of them there
 * breaks several cases at once.
 */
namespace Corvel.Tests;

public sealed class MovementCommandTests : CommandTest
{
    /// <summary>
    /// Without a name the command acts on Ann, the current player, whom "p" also names.
    /// $moveToPlayer stops one unit short: with Bo put on Gate at 3, Ann ends at 2. In the last
    /// case Ann walks off to Start, yet ends at 3 again because the position was saved on Gate.
    /// </summary>
    [Theory]
    [InlineData("Ann", 3, 0, "$move(Gate)")]
    [InlineData("Bo", 3, 0, "$move(Bo, Gate, run)")]
    [InlineData("Keeper", 3, 0, "$move(Keeper, Gate)")]
    [InlineData("Ann", 10, 0, "$move(p, Beyond, nopath)")]
    [InlineData("Ann", 2, 0, "$teleport(Bo, Gate)", "$moveToPlayer(Bo)")]
    [InlineData("Bo", 1, 0, "$teleport(Bo, Gate)", "$moveToPlayer(Bo, p)")]
    [InlineData("Keeper", 5, 2, "$path(Keeper, Round)")]
    [InlineData("Keeper", 5, 2, "$movePath(Keeper, Round)", "<< 1.5")]
    [InlineData("Ann", 3, 0, "$teleport(Gate)")]
    [InlineData("Box", 3, 0, "$teleport(Box, Gate)")]
    [InlineData("Ann", 3, 0, "$teleport(Gate)", "$playerPos(save)", "$move(p, Start)", "$playerPos(restore)")]
    public void Walking_and_teleporting_end_at_the_named_place(string name, float x, float y, params string[] lines)
    {
        Run.Play(lines);
        AssertAt(name, x, y);
    }

    /// <summary>
    /// Running to Beyond has to beat walking there, 1.6 to 2.6 seconds against 3.2 to 4. $movePath
    /// lets the story go on at once even without "async", which is why its case in the test above
    /// needs the pause "&lt;&lt; 1.5" before the position is read.
    /// </summary>
    [Theory]
    [InlineData("$move(Gate)", 0.9f, 1.6f)]
    [InlineData("$move(p, Beyond, nopath)", 3.2f, 4)]
    [InlineData("$move(p, Beyond, run, nopath)", 1.6f, 2.6f)]
    [InlineData("$move(p, Gate, async)", 0, 0.2f)]
    [InlineData("$path(Keeper, Round, true)", 0.9f, 1.6f)]
    [InlineData("$path(Keeper, Round, async)", 0, 0.2f)]
    [InlineData("$movePath(Keeper, Round)", 0, 0.2f)]
    public void The_story_waits_for_a_walk_unless_it_is_async(string line, float atLeast, float atMost) =>
        Assert.InRange(Run.SecondsToPlay(line), atLeast, atMost);

    [Theory]
    [InlineData("$walkSpeed(Keeper, 0)", "$move(Keeper, Gate)")]
    [InlineData("$charScale(Keeper, 0)", "$path(Keeper, Round)")]
    public void A_walk_that_gets_nowhere_ends_with_an_error_that_names_its_line(string cause, string walk)
    {
        Run.AllowsErrors = true;
        Run.Play(cause, walk);
        // A speed or scale of 0 means the goal is never reached, so the command has to give up by
        // itself for Play to return. The single error must quote the walk, not the line that
        // caused the standstill.
        Assert.Contains(walk, Assert.Single(Run.Errors));
    }

    [Theory]
    [InlineData("1.5", true)]
    [InlineData("2", false)]
    public void Fast_play_places_a_character_instead_of_walking(string speed, bool walks)
    {
        Run.Play($"$time({speed})", "$move(p, Gate, async)");
        // The move is async, so Play returns while a walking Ann is still short of Gate at 3. At
        // scale 2 she is there already, and x below 2.9 is false.
        Assert.Equal(walks, Run.Player.Transform.Position.X < 2.9f);
    }

    [Fact]
    public void Automated_play_slows_down_for_a_path()
    {
        Run.Play("$time(4)");
        RuntimeGameState.IsRunningAutomation = true;
        // The range is the one an unautomated $path takes above, so the path is neither skipped
        // nor rushed at scale 4. The check after it proves that the slowdown is temporary and the
        // old scale comes back.
        Assert.InRange(Run.SecondsToPlay("$path(Keeper, Round, true)"), 0.9f, 1.6f);
        Assert.Equal(4, Time.Scale);
    }

    [Fact]
    public void Stopping_ends_the_players_walk()
    {
        // The full walk takes at most 1.6 seconds, so the two seconds after the stop would be
        // enough to reach Gate. An x of 2 or less proves the stop, and at least 0.1 proves that
        // the walk had begun.
        Run.Play("$move(p, Gate, async)", "<< 0.3", "$stopPlayerMoving()", "<< 2");
        Assert.InRange(Run.Player.Transform.Position.X, 0.1f, 2);
    }

    [Fact]
    public void The_players_movement_can_be_locked_and_freed()
    {
        Run.Play("$playerMovement(off)");
        Assert.True(PlayerUtils.CheckIsCurrentPlayersMovementLocked());
        Run.Play("$playerMovement(on)");
        Assert.False(PlayerUtils.CheckIsCurrentPlayersMovementLocked());
    }

    /// <summary>
    /// Box starts at local (1, 2, 5), so every coordinate a line does not name must keep that
    /// number. $offscreen sets x and y and leaves z at 5.
    /// </summary>
    [Theory]
    [InlineData("$posX(Box, 7)", 7, 2, 5)]
    [InlineData("$posY(Box, 7)", 1, 7, 5)]
    [InlineData("$posZ(Box, 7)", 1, 2, 7)]
    [InlineData("$posXY(Box, 7, 8)", 7, 8, 5)]
    [InlineData("$posXYZ(Box, 7, 8, 9)", 7, 8, 9)]
    [InlineData("$offscreen(Box)", -100, 100, 5)]
    public void Only_the_named_local_coordinates_change(string line, float x, float y, float z)
    {
        Run.Play(line);
        Assert.Equal(new Vector3(x, y, z), Find.GameObject("Box").Transform.LocalPosition);
    }

    /// <summary>
    /// The placement starts at (0.5, 2, 0). The cases name the player as "p" and as "Ann", and both
    /// must move the same placement.
    /// </summary>
    [Theory]
    [InlineData("$speakPosX(p, 7)", 7, 2)]
    [InlineData("$speakPosY(p, 7)", 0.5f, 7)]
    [InlineData("$speakPosXY(Ann, 7, 8)", 7, 8)]
    public void The_speech_placement_moves(string line, float x, float y)
    {
        Run.Play(line);
        Assert.Equal(new Vector3(x, y, 0), Run.Player.speechMenuPlacement!.LocalPosition);
    }

    /// <summary>
    /// $faceObject turns by relative position: Door is to the left once Ann stands on Gate. The
    /// face stack is shared between characters, since Bo can pop the direction Ann pushed.
    /// $ensureFacingCam turns Up into Down but leaves Left alone.
    /// </summary>
    [Theory]
    [InlineData("Ann", CharDirection.Left, "$face(left)")]
    [InlineData("Bo", CharDirection.Up, "$face(Bo, Up)")]
    [InlineData("Keeper", CharDirection.Right, "$face(Keeper, Right, instant)")]
    [InlineData("Ann", CharDirection.Right, "$faceObject(Gate)")]
    [InlineData("Ann", CharDirection.Left, "$teleport(Gate)", "$face(Up)", "$faceObject(Door)")]
    [InlineData("Bo", CharDirection.Left, "$faceObject(Bo, Door)")]
    [InlineData("Ann", CharDirection.Up, "$face(Up)", "$faceStack(push)", "$face(Left)", "$faceStack(pop)")]
    [InlineData("Bo", CharDirection.Up, "$face(Up)", "$faceStack(push)", "$faceStack(Bo, pop)")]
    [InlineData("Ann", CharDirection.Down, "$face(Up)", "$ensureFacingCam()")]
    [InlineData("Bo", CharDirection.Left, "$face(Bo, Left)", "$ensureFacingCam(Bo)")]
    [InlineData("Ann", CharDirection.Up, "$face(Up)", "$playerPos(save)", "$face(Left)", "$playerPos(restore)")]
    public void Facing_commands_turn_the_named_character(string name, CharDirection direction, params string[] lines)
    {
        Run.Play(lines);
        Assert.Equal(direction, FacingOf(name));
    }

    [Fact]
    public void Locked_animations_keep_players_from_turning_but_not_others()
    {
        Run.Play("$face(Up)");
        // Set only after the first $face, because with the lock on Ann could not be turned Up to
        // begin with.
        RuntimeInk.SetVar("animsLocked", true);
        Run.Play("$face(Left)", "$faceObject(Gate)", "$faceStack(pop)", "$face(Keeper, Left)");
        Assert.Equal((CharDirection.Up, CharDirection.Left), (FacingOf("Ann"), FacingOf("Keeper")));
    }
}

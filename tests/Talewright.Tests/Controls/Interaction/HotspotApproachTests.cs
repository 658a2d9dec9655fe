/*
 * Follows the walk that precedes a hotspot's interaction, from the click to the arrival or to
 * whatever breaks it off. The constructor gives the door a marker and makes its first button walk
 * there, and the two events write reached and stopped into the same notes as the interactions, so
 * one string shows what ran and in which order. Tests alter the button before clicking, then let
 * time pass and compare the notes, the game state and the player's position.
 */
namespace TLW.Tests;

public class HotspotApproachTests : InteractionTest
{
    private static readonly Vector2 _atMarker = new(4, -1);

    public HotspotApproachTests()
    {
        Door.walkToMarker = new GameObject("Marker").Add<Marker>();
        Door.walkToMarker.Position = new Vector3(_atMarker, 0);
        UseButton.playerAction = PlayerAction.WalkToMarker;
        EventManager.OnHotspotReach += (_, _) => ActionNote.Notes.Add("reached");
        EventManager.OnHotspotStopMovingTo += _ => ActionNote.Notes.Add("stopped");
    }

    /// <summary>
    /// Fetched from the door at each use, so it is whatever button stands first in the list at that
    /// moment.
    /// </summary>
    private Button UseButton => Door.useButtons[0];
    private float DistanceToMarker => Vector2.Distance(Run.Player.Transform.Position.AsVector2(), _atMarker);

    /// <summary>
    /// The last two columns bound the distance to the marker at the end. Walking to the marker ends
    /// almost on it, a set proximity ends 0.8 to 1 away, and a plain WalkTo stops much further off.
    /// </summary>
    [Theory]
    [InlineData(PlayerAction.WalkToMarker, false, 0, 0.3f)]
    [InlineData(PlayerAction.WalkTo, true, 0.8f, 1)]
    [InlineData(PlayerAction.WalkTo, false, 2.8f, 3.8f)]
    public void A_blocking_walk_is_a_cutscene_that_ends_with_the_interaction(
        PlayerAction action,
        bool setProximity,
        float nearest,
        float farthest
    )
    {
        UseButton.playerAction = action;
        UseButton.setProximity = setProximity;
        UseButton.isBlocking = true;
        Click(AtDoor);
        // The cutscene must begin with the click itself, and nothing may have run by then.
        Assert.Equal((GameState.Cutscene, Door, ""), (State, Interaction.GetHotspotMovingTo(), TakeNotes()));

        // Waits only for the first note, so the arrival, the interaction and the return to normal
        // play must all be done when the wait ends.
        Run.Until(() => ActionNote.Notes.Count > 0, 5);
        Assert.Equal((GameState.Normal, "reached use"), (State, TakeNotes()));
        Assert.InRange(DistanceToMarker, nearest, farthest);
    }

    /// <summary>
    /// The direction is given on the ground plane. At the marker the player ends up facing along z,
    /// while TurnToFace points to the door, mostly along x.
    /// </summary>
    [Theory]
    [InlineData(PlayerAction.WalkToMarker, 0, 1)]
    [InlineData(PlayerAction.TurnToFace, 0.97f, 0.24f)]
    public void The_player_has_turned_before_the_interaction_runs(PlayerAction action, float x, float z)
    {
        UseButton.playerAction = action;
        UseButton.faceAfter = true;
        // Looking along negative x is at least 90 degrees off either goal, so the 10 degrees
        // allowed below cannot be met without a turn.
        Run.Player.SetLookDirection(-Vector3.UnitX, true);
        Door.RunUseInteraction();
        Run.Until(() => ActionNote.Notes.Contains("use"), 6);
        Assert.InRange(Maths.Angle(Run.Player.TransformForward, new Vector3(x, 0, z)), 0, 10);
    }

    /// <summary>
    /// Breaking off the walk reports stopped. Examining replaces it with the look interaction and
    /// reports no stop, and a disabled look button leaves the notes empty although the walk is
    /// dropped too.
    /// </summary>
    [Theory]
    [InlineData("click elsewhere", "stopped")]
    [InlineData("double click elsewhere", "stopped")]
    [InlineData("walk elsewhere", "stopped")]
    [InlineData("teleport", "stopped")]
    [InlineData("teleport on the way", "stopped")]
    [InlineData("turn off", "stopped")]
    [InlineData("destroy", "stopped")]
    [InlineData("examine", "look")]
    [InlineData("examine while disabled", "")]
    public void An_abandoned_walk_never_runs_its_interaction(string interruption, string notes)
    {
        Click(AtDoor);
        // Set for each case, and true only for the one whose name ends in disabled. It comes after
        // the click, so the walk has already begun.
        Door.lookButton.isDisabled = interruption.EndsWith("disabled");
        if (interruption == "click elsewhere")
            Click(new Vector2(-2, 0));
        else if (interruption == "double click elsewhere")
            DoubleClickOnGround();
        else if (interruption == "walk elsewhere")
            NewList<Cutscene>(ActionCharPathFind.CreateNew(Run.Player, NewMarker(-2))).Interact();
        else if (interruption.StartsWith("teleport"))
            NewList<Cutscene>(
                    ActionTeleport.CreateNew(Run.Player.GameObject, NewMarker(-2), copyRotation: interruption == "teleport")
                )
                .Interact();
        else if (interruption == "turn off")
            Door.TurnOff();
        else if (interruption == "destroy")
            Door.GameObject.Destroy();
        else
            Door.RunExamineInteraction();

        // Long enough for an interaction that was wrongly kept alive to show up in the notes.
        Run.Seconds(4);
        Assert.Equal(notes, TakeNotes());
        Assert.Null(Interaction.GetHotspotMovingTo());

        static Marker NewMarker(float x)
        {
            Marker marker = new GameObject("Goal").Add<Marker>();
            marker.Position = new Vector3(x, 0, 0);
            return marker;
        }

        // The first click hits the door and the second the ground 0.1 seconds later, so the pair
        // counts as a double click although its targets differ.
        void DoubleClickOnGround()
        {
            Run.Click(AtDoor);
            Run.Seconds(0.1f);
            Run.Click(new Vector2(-2, 0));
        }
    }

    [Fact]
    public void An_interaction_that_a_list_starts_from_afar_runs_although_its_cutscene_goes_on()
    {
        Settings.pathfindUpdateFrequency = 0.1f; // the same walk, planned again
        // The pause keeps this list's cutscene going for 5 seconds. The wait below gives up after
        // 4, so the use must come while the list is still running.
        NewList<Cutscene>(new ActionNote("list"), ActionPause.CreateNew(5)).Interact();
        Door.RunUseInteraction();
        Run.Until(() => ActionNote.Notes.Contains("use"), 4);
        Assert.Equal(GameState.Cutscene, State);
    }

    [Fact]
    public void A_walk_to_a_proximity_that_ends_early_does_not_lock_the_game()
    {
        UseButton.playerAction = PlayerAction.WalkTo;
        UseButton.setProximity = UseButton.isBlocking = true;
        Click(AtDoor);
        // Cuts the path short right after the click, when the blocking cutscene has just begun and
        // would otherwise wait for an arrival that does not come.
        Run.Player.EndPath();
        Run.Frames(3);
        Assert.Equal(GameState.Normal, State);
    }

    [Fact]
    public void A_player_without_speed_acts_from_afar_instead_of_locking_the_game()
    {
        // At zero speed the player can never reach the marker, so the interaction must run from
        // where they stand, within three frames.
        Run.Player.walkSpeedScale = 0;
        UseButton.isBlocking = true;
        Click(AtDoor);
        Run.Frames(3);
        Assert.Equal((GameState.Normal, "reached use"), (State, TakeNotes()));
    }

    /// <summary>
    /// Only the instant effect runs the interaction at once. The other two leave the player on the
    /// way with empty notes, running or walking.
    /// </summary>
    [Theory]
    [InlineData(DoubleClickingHotspot.TriggersInteractionInstantly, "reached use", false)]
    [InlineData(DoubleClickingHotspot.MakesPlayerRun, "", true)]
    [InlineData(DoubleClickingHotspot.DoesNothing, "", false)]
    public void A_double_click_snaps_or_runs(DoubleClickingHotspot effect, string notes, bool runs)
    {
        Door.doubleClickingHotspot = effect;
        Run.Click(AtDoor);
        Run.Seconds(0.1f);
        Run.Click(AtDoor);
        Assert.Equal((notes, runs), (TakeNotes(), Run.Player.isRunning));
        // Ties the notes to the place: an interaction that ran at once must also have put the
        // player on the marker.
        Assert.Equal(notes.Length > 0, DistanceToMarker < 0.1f);
    }

    [Fact]
    public void The_head_follows_the_selected_hotspot_unless_that_is_locked_and_the_lock_is_saved()
    {
        Settings.playerFacesHotspots = true;
        Hover(AtDoor);
        Assert.Equal(HeadFacing.Hotspot, Run.Player.headFacing);

        Run.Player.SetHotspotHeadTurnLock(true);
        PlayerData saved = Run.Player.SaveData(new PlayerData());
        // Unlocking before the load means that only the saved data can bring the lock back.
        Run.Player.SetHotspotHeadTurnLock(false);
        // LoadData is a routine, so it is started on the player and given frames to finish.
        Run.Player.StartRoutine(Run.Player.LoadData(saved));
        Run.Frames(2);
        Assert.Equal(HeadFacing.None, Run.Player.headFacing);
    }
}

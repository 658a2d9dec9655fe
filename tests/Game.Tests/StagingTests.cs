/*
 * Plays short scenes through the real controls and checks what the player would see: faces clear
 * of choices, no second darkening on arrival, and friends who don't stand inside each other. Most
 * of the tests about friends bring the three together first, through GatherFriends or
 * Walkthrough.PlayAct1, then switch between them and let each act on the same thing.
 * AssertFriendsStandApart then measures the distances between all three.
 */
using static Veskar.Tests.Friend;

namespace Veskar.Tests;

public class StagingTests
{
    [Theory]
    [InlineData(InputMethod.MouseAndKeyboard)]
    [InlineData(InputMethod.KeyboardOrController)]
    [InlineData(InputMethod.TouchScreen)]
    public void The_choices_of_the_opening_leave_the_speakers_faces_visible(InputMethod device)
    {
        using Play play = new(device);
        play.ReachTitle();
        play.Hands.Activate(MenuName.Main, "NewGame");
        play.Until(() => Play.IsChoosing, "the first choice");

        play.AssertChoicesLeaveFaceVisible(Parlo);
        play.AssertChoicesLeaveFaceVisible(Grumm);
    }

    [Fact]
    public void No_place_is_seen_before_the_story_has_made_it_ready()
    {
        using Play play = new();
        string place = "";
        int frames = 0;
        float shade = 1;
        // Runs after each frame until the test ends, so the title and the place loaded by Continue
        // are watched as well as the exits.
        play.AfterFrame = () =>
        {
            // While the scene has no state handler or camera there is nothing to measure, and such
            // frames are not counted.
            if (KickStarter.Optional.stateHandler is null || KickStarter.mainCamera is not { } camera)
                return;
            if (Play.Place != place)
            {
                place = Play.Place;
                frames = 0;
                // Each place starts as if fully dark, so its first frame passes with any shade.
                shade = 1;
            }
            float shadeBefore = shade;
            shade = camera.IsShowingForcedOverlay() ? 1 : camera.GetFadeAlpha();
            // Within the first seven frames the shade may only stay or fall. Shades of 1, 0.6 and
            // 0.8 fail in frame 3. The counter comes first in the condition, so it goes up even
            // when the shade falls.
            Assert.False(++frames < 8 && shade > shadeBefore, $"{place} darkens again in its frame {frames}");
        };

        play.StartNewGame();
        play.Settle();
        play.Hands.Do("Exit", "ToOffice");
        // Sets the act directly instead of playing the first one, so that the next change of place
        // happens in act 2.
        RuntimeInk.SetVar(KnownInkVar._act, 2);
        play.Hands.Do("Exit", "ToQuay");

        play.Hands.Pause();
        play.Hands.Activate(MenuName.Pause, "MainMenu");
        play.ReachTitle();
        play.Hands.Activate(MenuName.Main, "Continue");
        play.Until(() => !Play.IsAtTitle, "the saved game");
        play.Settle();
    }

    [Fact]
    public void Friends_who_talk_stand_beside_each_other_and_a_third_makes_room()
    {
        using Play play = new();
        play.StartNewGame();
        play.Settle();
        play.Hands.Do("Exit", "ToLighthouse");
        play.Hands.Do("Talk", "Keeper");
        play.Hands.SwitchTo(Grumm);
        play.Hands.Do("Exit", "ToLighthouse");

        // Grumm does the talking throughout. Returning to Tovia checks that the three also make
        // room after they have already moved once.
        foreach (Friend friend in (Friend[])[Tovia, Parlo, Tovia])
        {
            play.Hands.Do("Talk", $"{friend}Hotspot");
            AssertFriendsStandApart($"{friend}");
        }
    }

    [Fact]
    public void A_portraits_name_does_not_stay_after_an_item_was_dropped_on_it()
    {
        using Play play = new(InputMethod.TouchScreen);
        play.StartNewGame();
        play.Settle();
        play.Hands.Do("Exit", "ToLighthouse");
        play.Hands.Do("Talk", "Keeper");
        play.Hands.Do("Pick", "Can");

        play.Hands.HandOver("Can", Grumm);

        Assert.False(Play.IsShown(MenuName.Hotspot), play.Describe());
    }

    [Theory]
    [InlineData("Office", "Shelf", "Pick")]
    [InlineData("Office", "Desk", "Look")]
    [InlineData("Quay", "Nets", "Work")]
    [InlineData("Quay", "Rope", "Look")]
    public void Friends_who_walk_to_the_same_thing_stand_beside_each_other(string place, string thing, string verb)
    {
        using Play play = new();
        GatherFriends(play, place);

        // The check follows each turn, so it covers one friend at the thing, then two, then all
        // three.
        foreach (Friend friend in Enum.GetValues<Friend>())
        {
            play.Hands.SwitchTo(friend);
            play.Hands.Do(verb, thing);
            AssertFriendsStandApart($"{friend} at {thing}");
        }
    }

    [Fact]
    public void Friends_line_up_beside_the_bench_for_whoever_talks_to_the_keeper()
    {
        using Play play = new();
        play.StartNewGame();
        play.Settle();
        new Walkthrough(play).PlayAct1();

        foreach (Friend friend in (Friend[])[Grumm, Parlo, Tovia])
        {
            play.Hands.SwitchTo(friend);
            play.Hands.Do("Talk", "Keeper");
            AssertFriendsStandApart($"{friend} at the bench");
        }
    }

    [Theory]
    [InlineData("EmptyBarrel", "Look")]
    [InlineData("TowerDoor", "Work")]
    public void Friends_at_a_thing_step_aside_for_whoever_uses_an_item_on_it(string thing, string verb)
    {
        using Play play = new();
        GatherFriends(play, "Quay");
        // Each friend goes to the lighthouse and uses the thing, so all have been sent to the same
        // spot before the item is used. Parlo takes the can on his way, as he needs it below.
        foreach (Friend friend in (Friend[])[Parlo, Grumm, Tovia])
        {
            play.Hands.SwitchTo(friend);
            play.Hands.Do("Exit", "ToLighthouse");
            if (friend == Parlo)
                play.Hands.Do("Pick", "Can");
            play.Hands.Do(verb, thing);
        }

        play.Hands.SwitchTo(Parlo);
        play.Hands.Use("Can", thing);
        // Gives the others time to step aside before the distances are measured.
        play.Seconds(2);

        AssertFriendsStandApart(thing);
    }

    [Theory]
    [InlineData("Office", "Shelf", "Pick")]
    [InlineData("Quay", "Nets", "Work")]
    public void A_friend_in_front_of_a_large_thing_can_be_clicked(string place, string thing, string verb)
    {
        using Play play = new();
        GatherFriends(play, place);
        play.Hands.SwitchTo(Parlo);
        play.Hands.Do(verb, thing);
        play.Hands.SwitchTo(Grumm);

        // Parlo was sent to the thing, so his hotspot and the thing's compete for the pointer.
        // Nothing is clicked: the test only asks which hotspot is active under the pointer after a
        // few frames.
        Hotspot parlo = play.Hands.Approach("ParloHotspot");
        Input.Mouse.MoveTo(parlo.GetIconScreenPosition());
        play.Frames(4);

        Assert.Same(parlo, KickStarter.playerInteraction.GetActiveHotspot());
    }

    [Fact]
    public void Friends_at_the_cask_make_room_for_whoever_uses_an_item_on_it_and_for_the_haul()
    {
        using Play play = new();
        play.StartNewGame();
        play.Settle();
        new Walkthrough(play).PlayAct1();
        foreach (Friend friend in Enum.GetValues<Friend>())
        {
            play.Hands.SwitchTo(friend);
            play.Hands.Do("Exit", "ToQuay");
        }
        play.Hands.SwitchTo(Parlo);
        play.Hands.Do("Pick", "Rope");
        play.Hands.SwitchTo(Grumm);
        // Grumm has to be at the cask already when Parlo comes with the rope, or there would be
        // nobody to make room.
        play.Hands.Do("Pick", "SunkCask");
        play.Hands.SwitchTo(Parlo);
        play.Hands.Use("Rope", "SunkCask");
        play.Seconds(3);
        AssertFriendsStandApart("Parlo at the cask");

        play.Hands.SwitchTo(Grumm);
        play.Hands.Do("Pick", "SunkCask");
        play.Hands.SwitchTo(Parlo);
        // Hands the rope to Grumm, since he is the one who uses it on the cask for the haul.
        play.Hands.Use("Rope", "GrummHotspot");

        play.Hands.SwitchTo(Grumm);
        play.Hands.Use("Rope", "SunkCask");

        AssertFriendsStandApart("The haul");
    }

    [Fact]
    public void What_the_player_walks_to_is_given_up_with_the_game()
    {
        using Play play = new();
        play.StartNewGame();
        play.Settle();
        Hotspot nets = play.Hands.Approach("Nets");
        // Starts the interaction directly, so that the test can step in while the player is still
        // walking.
        nets.RunUseInteraction(InkElement.FindCursorIcon("Work")!.id);
        // Leaves the game just short of the marker, where an interaction that outlived it would
        // soon run and put the nets into the action log.
        play.Until(
            () => Vector3.Distance(Play.Player.Transform.Position, nets.walkToMarker!.Transform.Position) < 0.8f,
            "the nets"
        );

        RuntimeMenu.ToMainMenu();
        play.Until(() => Play.IsAtTitle, "the title");
        play.ReachTitle();

        Assert.DoesNotContain("Nets", RuntimeGameState.CumulativeActionLog.ToString());
    }

    /// <summary>
    /// Starts a new game and brings all friends to one place. The place is read again after each
    /// switch and each exit, because friends can be in different places. For the office, a friend
    /// in the lighthouse takes two exits, by way of the quay; for the quay, the first is enough.
    /// </summary>
    private static void GatherFriends(Play play, string place)
    {
        play.StartNewGame();
        play.Settle();
        play.Hands.Do("Exit", "ToLighthouse");
        play.Hands.Do("Talk", "Keeper");
        foreach (Friend friend in Enum.GetValues<Friend>())
        {
            play.Hands.SwitchTo(friend);
            if (Play.Place == "Lighthouse")
                play.Hands.Do("Exit", "ToQuay");
            if (Play.Place != place)
                play.Hands.Do("Exit", $"To{place}");
        }
    }

    private static void AssertFriendsStandApart(string when)
    {
        // Only the X positions count. Once they are sorted, comparing neighbours covers all pairs:
        // 0, 1.5 and 2.5 fail, because the last two are only 1 apart.
        float[] places = [.. Enum.GetValues<Friend>().Select(it => Find.Component<Player>($"{it}").Transform.Position.X).Order()];
        Assert.True(places[1] - places[0] > 1.2f && places[2] - places[1] > 1.2f, $"{when}: {string.Join(", ", places)}");
    }
}

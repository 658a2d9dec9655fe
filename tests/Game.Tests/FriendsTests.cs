/*
 * These tests switch between the friends with the number keys, where 1 is Parlo, 2 is Grumm and 3
 * is Tovia, and check what becomes of those who are left behind. Each one begins a new game,
 * steers by clicks and walks, and waits until the player stands. The extra seconds after that give
 * Grumm time to react, since UntilStanding comes before them and his own steps may follow.
 */
namespace Veskar.Tests;

public class FriendsTests
{
    /// <summary>
    /// The instance is looked up at each use, because a change of scene can replace it. While the
    /// scene holds none, this gives null in spite of the mark.
    /// </summary>
    private static Player Grumm => KickStarter.settingsManager.GetPlayerPrefab(1)!.GetSceneInstance()!;

    [Fact]
    public void Each_friend_is_where_he_was_left()
    {
        using Play play = Play.Begin();
        play.Press(Key.Alpha2);
        play.UntilFree();
        Assert.Equal("Grumm", Play.Player.GetName());
        play.Seconds(3);
        play.Click(5, -2.8f);
        play.UntilStanding();
        Vector2 place = Play.PlaceOf(Play.Player);

        play.Press(Key.Alpha3);
        play.Until(() => Scenes.Active.Name == "Lighthouse", atMostSeconds: 3);
        play.UntilFree();
        Assert.Equal("Tovia", Play.Player.GetName());

        play.Press(Key.Alpha1);
        play.Until(() => Scenes.Active.Name == "Quay", atMostSeconds: 3);
        play.UntilFree();
        Assert.Equal("Parlo", Play.Player.GetName());
        // Nobody has sent Parlo anywhere in this test, so he has to stand where Play.Begin left
        // him.
        Assert.InRange(Play.PlaceOf(Play.Player).X, -11, -10.6f);
        Assert.Equal(place, Play.PlaceOf(Grumm));
    }

    [Fact]
    public void Grumm_looks_at_who_comes_near_steps_aside_and_goes_back_to_his_place()
    {
        using Play play = Play.Begin();
        Assert.Equal(HeadFacing.None, Grumm.headFacing);
        Vector2 place = Play.PlaceOf(Grumm);

        // Two units away is near enough for Grumm to turn his head, but not to make him step
        // aside.
        play.WalkTo(place.X - 2, place.Y);
        play.UntilStanding();
        Assert.Equal(Play.Player.Transform, Grumm.headTurnTarget);
        Assert.Equal(place, Play.PlaceOf(Grumm));

        play.Click(place.X - 0.2f, place.Y);
        play.UntilStanding();
        play.Seconds(3);
        // Parlo was sent to within 0.2 of the place, so Grumm has to give way by at least 0.5, yet
        // stay within 3.
        Assert.InRange(Vector2.Distance(place, Play.PlaceOf(Grumm)), 0.5f, 3);

        play.Click(place.X - 4, place.Y);
        play.UntilStanding();
        play.Seconds(6);
        Assert.Equal(0, Vector2.Distance(place, Play.PlaceOf(Grumm)), 0.1f);
    }

    [Fact]
    public void Grumm_leaves_his_place_to_a_friend_who_was_left_there()
    {
        using Play play = Play.Begin();
        play.Press(Key.Alpha3);
        play.Until(() => Scenes.Active.Name == "Lighthouse", atMostSeconds: 3);
        play.UntilFree();
        play.Click(-9.2f, -3.1f);
        play.Until(() => Scenes.Active.Name == "Quay", atMostSeconds: 20);
        play.UntilFree();

        play.Press(Key.Alpha1);
        play.Seconds(3);
        // Play.Player is Tovia after the next switch, so Parlo is kept here for the last check.
        Player parlo = Play.Player;
        play.WalkTo(Play.PlaceOf(Grumm).X - 0.1f, Play.PlaceOf(Grumm).Y);
        play.UntilStanding();
        play.Press(Key.Alpha3);
        play.Seconds(6);
        Assert.Equal("Tovia", Play.Player.GetName());
        // Grumm would otherwise return to his place, as the test above shows, and end up on top of
        // Parlo.
        Assert.InRange(Vector2.Distance(Play.PlaceOf(parlo), Play.PlaceOf(Grumm)), 1, 3);
    }

    [Fact]
    public void Nobody_hides_the_friend_who_is_being_played()
    {
        using Play play = Play.Begin();
        Vector2 place = Play.PlaceOf(Grumm);
        play.WalkTo(place.X - 0.2f, place.Y + 0.75f);
        play.UntilStanding();
        play.Seconds(3);
        // The lower of two characters is in front. If that is Grumm, he has to be more than 0.8 to
        // the side; if he is behind, any distance passes.
        bool isInFront = Play.PlaceOf(Grumm).Y < Play.PlaceOf(Play.Player).Y;
        Assert.True(!isInFront || MathF.Abs(Play.PlaceOf(Grumm).X - Play.PlaceOf(Play.Player).X) > 0.8f);
    }

    [Fact]
    public void A_friend_may_be_left_while_another_one_looks_at_him()
    {
        using Play play = Play.Begin();
        play.WalkTo(4.5f, -2.9f);
        play.UntilStanding();
        play.Seconds(3);
        // Unless Grumm is looking at the player now, the switch below would prove nothing.
        Assert.NotEqual(HeadFacing.None, Grumm.headFacing);

        play.Press(Key.Alpha3);
        play.Until(() => Scenes.Active.Name == "Lighthouse", atMostSeconds: 3);
        Assert.Equal([], Log.Lines.Select(line => line.Text));
    }
}

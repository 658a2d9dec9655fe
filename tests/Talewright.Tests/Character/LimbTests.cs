/*
 * Checks how a limb controller moves a hand's goal between targets, lets go of it and saves it.
 * The controller is not part of any character here, so the Move helper advances the game by one
 * frame of a chosen length and then updates the controller itself.
 */
namespace TLW.Tests;

public sealed class LimbTests : IDisposable
{
    private readonly TestRun _run = TestRun.Open("Scenes/Square");
    private readonly IKLimbController _hand = new();

    public void Dispose() => _run.Dispose();

    [Fact]
    public void A_hand_reaches_for_a_target_switches_to_another_and_releases_it()
    {
        Transform cup = NewThing(1),
            jug = NewThing(3);
        // A straight line from 0 to 1 over two seconds, with a slope of 0.5 at both keys, so one
        // second gives a weight of 0.5.
        Curve inTwoSeconds = new() { Keys = { new(0, 0, 0.5f, 0.5f), new(2, 1, 0.5f, 0.5f) } };
        _hand.AddTarget(cup, inTwoSeconds, false);
        Move(1);
        Assert.Equal(0.5f, _hand.Goal!.Value.Weight, 0.01f);
        Move(1.1f);
        Assert.Equal(1, _hand.Goal!.Value.Weight);

        _hand.AddTarget(jug, inTwoSeconds, false);
        Move(1);
        // Halfway between the cup at 1 and the jug at 3 is 2. The weight stays at 1, as the hand
        // does not let go in between.
        Assert.Equal((2f, 1f), (MathF.Round(_hand.Goal!.Value.Position.X, 1), MathF.Round(_hand.Goal.Value.Weight, 2)));
        Move(1.1f);
        Assert.Equal(3, _hand.Goal!.Value.Position.X);

        _hand.Clear(isInstant: false);
        Move(1);
        Assert.Equal(0.5f, _hand.Goal!.Value.Weight, 0.1f);
        Move(1.2f);
        Assert.Null(_hand.Goal);
    }

    [Fact]
    public void An_empty_curve_reaches_at_once_and_a_destroyed_target_is_released()
    {
        Transform cup = NewThing(1);
        _hand.AddTarget(cup, new Curve(), false);
        Move(0.1f);
        Assert.Equal(1, _hand.Goal!.Value.Weight);
        cup.GameObject.DestroyNow();
        Move(0.1f);
        Assert.Null(_hand.Goal);
    }

    [Fact]
    public void A_hands_target_is_saved_in_any_culture()
    {
        using CultureScope scope = new("de-DE");
        Transform cup = NewThing(1);
        cup.GameObject.Add<ConstantID>().constantID = 1234;
        _hand.AddTarget(cup, new Curve { Keys = { new(0, 0), new(1.5f, 0.75f) } }, false);
        string saved = _hand.CreateSaveData();
        // German writes decimals with a comma, which here separates time from value, so numbers
        // must be saved with a point.
        Assert.Equal("1234:0,0#1.5,0.75", saved);

        IKLimbController loaded = new();
        loaded.LoadData(saved);
        // The loaded hand is at full weight at once, although the curve's last value is 0.75.
        Assert.Equal((1, 1), (loaded.Goal!.Value.Position.X, loaded.Goal.Value.Weight));
        loaded.LoadData("0:0,0#1,1");
        Assert.Null(loaded.Goal);
    }

    private static Transform NewThing(float x)
    {
        Transform thing = new GameObject("Thing").Transform;
        thing.Position = new Vector3(x, 0, 0);
        return thing;
    }

    private void Move(float seconds)
    {
        // The frame comes first so that the update sees the new time.
        _run.Frames(1, seconds);
        _hand.Update();
    }
}

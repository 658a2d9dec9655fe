namespace TLW.Tests;

public class InputTests
{
    [Theory]
    [InlineData(0.1f, MouseState.DoubleClick)]
    [InlineData(0.3f, MouseState.SingleClick)]
    [InlineData(0.05f, MouseState.Normal)]
    public void The_time_between_two_clicks_decides_what_the_second_one_is(float pause, MouseState expected)
    {
        using var run = TestRun.Open("Yard");
        run.Seconds(0.5f);
        Press();
        Assert.Equal(MouseState.SingleClick, KickStarter.playerInput.GetMouseState());
        run.Seconds(pause - 1 / 60f);
        Press();
        Assert.Equal(expected, KickStarter.playerInput.GetMouseState());

        void Press()
        {
            Input.Mouse.Press(0);
            run.Frames();
            Input.Mouse.Release(0);
        }
    }

    [Fact]
    public void Clicks_shorter_than_a_frame_count_as_well()
    {
        using var run = TestRun.Open("Yard");
        run.Seconds(0.5f);
        List<MouseState> states = [];
        for (int i = 0; i < 2; i++)
        {
            Input.Mouse.Press(0);
            Input.Mouse.Release(0);
            run.Frames(1, seconds: 0.1f);
            states.Add(KickStarter.playerInput.GetMouseState());
        }
        Assert.Equal([MouseState.SingleClick, MouseState.DoubleClick], states);
    }

    [Theory]
    [InlineData(LimitDirectMovement.NoLimit, -0.5f, 0.8f, -0.5f, 0.8f)]
    [InlineData(LimitDirectMovement.FourDirections, -0.5f, 0.8f, 0, 0.8f)]
    [InlineData(LimitDirectMovement.EightDirections, -0.5f, 0.8f, -0.5f, 0.5f)]
    [InlineData(LimitDirectMovement.EightDirections, -0.1f, 0.8f, 0, 0.8f)]
    public void A_stick_steers_in_the_directions_that_the_game_knows(
        LimitDirectMovement limit,
        float x,
        float y,
        float expectedX,
        float expectedY
    )
    {
        using var run = TestRun.Open("Yard", settings =>
        {
            settings.movementMethod = MovementMethod.Direct;
            settings.limitDirectMovement = limit;
        });
        Input.Gamepad.Set("leftStick/x", x);
        Input.Gamepad.Set("leftStick/y", y);
        run.Seconds(0.2f);
        Assert.Equal(new Vector2(expectedX, expectedY), KickStarter.playerInput.moveKeys);
    }
}

namespace Veskar.Tests;

/// <summary>Plays the game as it is, without a window: waits, clicks, presses keys, and looks where everybody is.</summary>
public sealed class Play : IDisposable
{
    private const float FrameTime = 1 / 60f;

    private readonly GameRun _run;
    private readonly string _storage = Directory.CreateTempSubdirectory("veskar").FullName;

    private Play() =>
        _run = new GameRun(
            new RunOptions
            {
                Content = Path.Combine(AppContext.BaseDirectory, "Content"),
                Storage = _storage,
                Display = new PlainDisplay(1280, 720),
                Seed = 1,
            }
        );

    public static Player Player => KickStarter.player ?? throw new InvalidOperationException("Nobody is being played.");

    /// <summary>Begins the game, and lets Parlo come out of his office.</summary>
    public static Play Begin()
    {
        Play play = new();
        play.Seconds(0.5f);
        play.UntilFree();
        return play;
    }

    /// <summary>Begins the game in the very first frame.</summary>
    public static Play BeginNow() => new();

    public void Frames(int count = 1)
    {
        for (int i = 0; i < count; i++)
            _run.Frame(FrameTime);
    }

    public void Seconds(float seconds) => Frames((int)MathF.Ceiling(seconds / FrameTime));

    public void Until(Func<bool> isSo, float atMostSeconds)
    {
        for (float waited = 0; !isSo(); waited += FrameTime)
        {
            if (waited > atMostSeconds)
                throw new TimeoutException($"It wasn't so within {atMostSeconds} s.");
            Frames();
        }
    }

    /// <summary>Waits until the player may act, as he may after a scene has begun.</summary>
    public void UntilFree() =>
        Until(() => !KickStarter.sceneChanger.IsLoading() && KickStarter.stateHandler.IsInGameplay(), atMostSeconds: 15);

    /// <summary>Clicks on a place of the scene. One that is out of the picture can't be clicked on.</summary>
    public void Click(float x, float y)
    {
        Vector3 point = KickStarter.CameraMain!.WorldToScreen(new Vector3(x, y, 0));
        Assert.InRange(point.X, 0, Screen.Width);
        Assert.InRange(point.Y, 0, Screen.Height);
        ClickAt(new Vector2(point.X, point.Y));
    }

    /// <summary>Clicks on something of the menu.</summary>
    public void PointAndClick(string name) => ClickAt(((RectTransform)Scenes.Find(name)!.Transform).ScreenPoint);

    /// <summary>Walks there with clicks, as far as each picture shows.</summary>
    public void WalkTo(float x, float y)
    {
        while (MathF.Abs(x - KickStarter.CameraMain!.Transform.Position.X) > 9)
        {
            Click(
                KickStarter.CameraMain.Transform.Position.X
                    + MathF.CopySign(8.5f, x - KickStarter.CameraMain.Transform.Position.X),
                -2.9f
            );
            UntilStanding();
            Seconds(1.5f);
        }
        Click(x, y);
    }

    public void UntilStanding() => Until(() => Player.charState == CharState.Idle, atMostSeconds: 40);

    public void Press(Key key)
    {
        Input.Keyboard.Press(key);
        Frames(2);
        Input.Keyboard.Release(key);
        Frames();
    }

    private void ClickAt(Vector2 point)
    {
        Input.Mouse.MoveTo(point);
        Frames(2);
        Input.Mouse.Press(0);
        Frames(2);
        Input.Mouse.Release(0);
        Frames(2);
    }

    public static Vector2 PlaceOf(Component it) => new(it.Transform.Position.X, it.Transform.Position.Y);

    public void Dispose()
    {
        _run.Dispose();
        Directory.Delete(_storage, true);
    }
}

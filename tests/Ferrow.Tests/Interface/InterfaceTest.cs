namespace Ferrow.Tests;

/// <summary>A test with an overlay canvas on a window of 1280 by 720, and an event system.</summary>
public abstract class InterfaceTest : EngineTest
{
    protected InterfaceTest()
    {
        Events = new GameObject("Events").Add<EventSystem>();
        Canvas = new GameObject("Canvas").Add<Canvas>();
    }

    protected EventSystem Events { get; }
    protected Canvas Canvas { get; }

    /// <summary>An interface element of 100 by 40 with a centred pivot, at this offset from the window's centre.</summary>
    protected T Put<T>(string name, float x, float y, Transform? parent = null)
        where T : Component, new()
    {
        var it = new GameObject(name, parent ?? Canvas.Transform);
        var place = (RectTransform)it.Transform;
        place.Size = new Vector2(100, 40);
        place.Offset = new Vector2(x, y);
        if (typeof(T) != typeof(UiImage))
            it.Add<UiImage>();
        return it.Add<T>();
    }

    protected static RectTransform PlaceOf(Component it) => (RectTransform)it.Transform;

    protected static Vector2 PointOf(Component it) => PlaceOf(it).ScreenPoint;

    protected void Click(Component it) => Click(PointOf(it), PointOf(it));

    protected void Click(Vector2 press, Vector2 release, int button = 0)
    {
        Input.Mouse.MoveTo(press);
        Input.Mouse.Press(button);
        Frames(1);
        Input.Mouse.MoveTo(release);
        Frames(1);
        Input.Mouse.Release(button);
        Frames(1);
    }
}

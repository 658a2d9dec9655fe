namespace Ferrow.Window.Tests;

/// <summary>Draws a line of text in a corner of the window, takes a screenshot and quits.</summary>
public sealed class Words : Component
{
    public static readonly Rect Box = new(40, 30, 300, 60); // from the top left

    public static Texture? Picture { get; private set; }
    public static Vector2 Size { get; private set; }

    /// <summary>Where the middle of each sign shows.</summary>
    public static Dictionary<string, Vector2> Places { get; } = [];

    public override void OnReady()
    {
        Picture = null;
        StartRoutine(TakePicture());
    }

    public override void OnGui()
    {
        var style = new TextStyle(null, 32, new Color(1, 1, 0));
        Size = style.Measure("Low tide");
        Gui.Text(Box, "Low tide", style);
    }

    private static System.Collections.IEnumerator TakePicture()
    {
        yield return null;
        yield return Wait.FrameEnd;
        Picture = Screen.Capture();
        foreach (string name in (string[])["Back", "Front", "Bright", "Stripes"])
        {
            Vector3 place = Camera.Main!.WorldToScreen(Scenes.Find(name)!.Transform.Position);
            Places[name] = new Vector2(place.X, place.Y);
        }
        App.Quit();
    }
}

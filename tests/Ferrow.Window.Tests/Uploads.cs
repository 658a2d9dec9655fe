namespace Ferrow.Window.Tests;

/// <summary>
/// Watches the only sprite of a scene, which covers the window, while textures are uploaded: for a cursor, and for a first line of
/// text. Then it opens the scene with the signs.
/// </summary>
public sealed class Uploads : Component
{
    private string _text = "";

    /// <summary>The pixel in the middle of each frame.</summary>
    public static List<uint> Middles { get; } = [];

    public override void OnReady()
    {
        Middles.Clear();
        StartRoutine(Watch());
    }

    public override void OnGui() => Gui.Text(Words.Box, _text, new TextStyle(null, 32, new Color(1, 1, 0)));

    private System.Collections.IEnumerator Watch()
    {
        var middle = new Rect(Screen.Width / 2, Screen.Height / 2, 1, 1);
        for (int frame = 0; frame < 6; frame++)
        {
            if (frame == 2)
                Cursor.SetPicture(new Texture(16, 16), Vector2.Zero);
            if (frame == 4)
                _text = "Low tide";
            yield return Wait.FrameEnd;
            Middles.Add(Screen.Capture(middle).Pixels[0]);
        }
        Scenes.Load("Signs");
    }
}

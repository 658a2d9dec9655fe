/*
 * Draws a heading and the text in Message on each GUI pass, and quits the application when Escape
 * is pressed.
 */
namespace Ferrow.Window;

/// <summary>An error screen that says why the game could not start.</summary>
internal sealed class FailurePage : Component
{
    public string Message = "";

    public override void OnGui()
    {
        // All sizes follow the screen height. At 1080 the margin is 90 and the heading 45, so the
        // message starts at 180 and its area ends at 990.
        float margin = Screen.Height / 12f;
        var heading = new TextStyle(null, Screen.Height / 24f, new Color(1, 0.8f, 0.5f));
        var text = new TextStyle(null, Screen.Height / 48f, new Color(0.9f, 0.9f, 0.9f), HasTags: false);
        float width = Screen.Width - 2 * margin;
        Gui.Text(new Rect(margin, margin, width, heading.Size * 2), "The game could not begin", heading);
        Gui.Text(
            new Rect(margin, margin + heading.Size * 2, width, Screen.Height - 2 * margin - heading.Size * 2),
            Message,
            text
        );
    }

    public override void OnUpdate()
    {
        if (Input.Keyboard.WasPressed(Key.Escape))
            App.Quit();
    }
}

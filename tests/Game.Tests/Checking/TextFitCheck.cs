/*
 * Look sets one window size after another, draws three frames in each, runs the caller's action
 * and passes the frame to LookAtFrame, which measures every text in it, whatever canvas the text
 * is on. Findings gather in Mistakes across calls and sizes and fail nothing here, so the caller
 * has to read the set at the end. Only a canvas without any text stops the test at once.
 */
namespace Veskar.Tests;

/// <summary>Looks at the drawn frame in each window size, and collects the texts that leave their box or the picture.</summary>
public sealed class TextFitCheck(Play play)
{
    private const float Slack = 1;

    /// <summary>The size that the game is played in comes last.</summary>
    private static readonly (int Width, int Height)[] _windows = [(1024, 768), (2560, 1080), (1280, 720)];

    public SortedSet<string> Mistakes { get; } = [];

    public void Look(string canvas, System.Action? afterResize = null) =>
        InEachWindow(() =>
        {
            // The three frames are drawn before this call, so an action that changes the screen
            // has to draw a frame itself, or the old picture is measured.
            afterResize?.Invoke();
            LookAtFrame(canvas);
        });

    public void InEachWindow(System.Action act)
    {
        foreach ((int width, int height) in _windows)
        {
            play.Display.Width = width;
            play.Display.Height = height;
            play.Frames(3);
            act();
        }
    }

    /// <summary>Checks every text of the last frame, after making sure that one of them belongs to this canvas.</summary>
    public void LookAtFrame(string canvas)
    {
        DrawItem[] drawn = [.. GameRun.Current.Picture.Items.ToArray().Where(item => item.Source is UiText)];
        if (!drawn.Any(item => IsOn(canvas, item)))
            Assert.Fail($"{canvas} shows no text at {Screen.Width} x {Screen.Height}. {play.Describe()}");
        foreach (DrawItem item in drawn)
        {
            var text = (UiText)item.Source!;
            if (FindMistake(text, item.Area) is { } mistake)
                Mistakes.Add($"{text.Transform.Parent!.Name}/{text.Name}: \"{text.Text.Split('\n')[0]}\" {mistake}");
        }
    }

    private static bool IsOn(string canvas, DrawItem item)
    {
        for (Transform? above = ((UiText)item.Source!).Transform; above is not null; above = above.Parent)
        {
            // A prefix is enough: "Pause" also accepts an ancestor named "PauseHint".
            if (above.Name.StartsWith(canvas, StringComparison.Ordinal))
                return true;
        }
        return false;
    }

    private static string? FindMistake(UiText text, Rect ink)
    {
        Vector2 box = ((RectTransform)text.Transform).Size;
        // With a slack of 1, a box 200 wide accepts a text of 201 but not of 201.5. This finding
        // returns first and hides one about the picture.
        if (text.Rendered.X > box.X + Slack || text.Rendered.Y > box.Y + Slack)
            return $"takes {text.Rendered:F0} in a box of {box:F0}";

        Rect picture = KickStarter.mainCamera!.GetPlayableScreenArea(relativeToScreenSize: false);
        bool scrolls = text.GameObject.Get<UiScrollView>(Scope.Parents) is not null;
        bool fitsAcross = ink.X >= picture.X && ink.X + ink.Width <= picture.X + picture.Width;
        // A text in a scroll view may lie above or below the picture, but still has to fit across.
        bool fitsUpright = scrolls || (ink.Y >= picture.Y && ink.Y + ink.Height <= picture.Y + picture.Height);
        return fitsAcross && fitsUpright ? null : $"leaves the picture at {Screen.Width} x {Screen.Height}";
    }
}

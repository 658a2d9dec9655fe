namespace TLW;

/// <summary>The part of the screen that shows the game, and the bars around it.</summary>
public partial class MainCamera
{
    public void RecalculateRects() { }
    public void DrawBorders() { }

    /// <summary>The part of the screen that shows the game, in pixels or as shares of the screen.</summary>
    public Rect GetPlayableScreenArea(bool relativeToScreenSize, bool invertY = false) =>
        relativeToScreenSize ? new Rect(0, 0, 1, 1) : new Rect(0, 0, TLWScreen.width, TLWScreen.height);

    /// <summary>Keeps a point of the screen inside the picture, when the cursor may not leave it.</summary>
    public Vector2 LimitToAspect(Vector2 position) => position;

    /// <summary>Whether a point of the screen lies in this camera's part of it.</summary>
    public bool IsPointInCamera(Vector2 point) => true;
}

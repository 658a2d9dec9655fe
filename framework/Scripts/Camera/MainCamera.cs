namespace TLW;

/// <summary>The one camera that draws the game, from the place of the scene's chosen camera.</summary>
public class MainCamera : Component
{
    /// <summary>How many more frames the screen stays black.</summary>
    public int overlayFrames;

    public _Camera? attachedCamera { get; set; }

    public void OnInitGameEngine(bool hideWhileLoading) { }
    public void OnInitialiseScene() { }
    public bool IsShowingForcedOverlay() => overlayFrames > 0;
    public void _LateUpdate() { }
    public void DrawCameraFade() { }
    public void DrawBorders() { }
    public void RecalculateRects() { }
    public PlayerData SaveData(PlayerData playerData) => playerData;
    public void LoadData(PlayerData playerData, bool snapCamera = true) { }

    /// <summary>The part of the screen that shows the game, in pixels or as shares of the screen.</summary>
    public Rect GetPlayableScreenArea(bool relativeToScreenSize, bool invertY) =>
        relativeToScreenSize ? new Rect(0, 0, 1, 1) : new Rect(0, 0, TLWScreen.width, TLWScreen.height);
}

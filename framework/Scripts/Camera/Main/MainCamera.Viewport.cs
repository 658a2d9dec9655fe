namespace TLW;

/// <summary>
/// Where on the screen the game is shown: the playable area (<see cref="Letterbox"/>) and its division between two cameras
/// (<see cref="SplitScreen"/>). GUI drawing measures from the top left of the screen, everything else from the bottom left.
/// </summary>
public partial class MainCamera
{
    public bool renderBorders = true;

    public bool isSplitScreen => _splitScreen.IsOn;

    /// <summary>The game camera that is shown beside the attached one, or under it in an overlay.</summary>
    public _Camera? splitCamera => _splitScreen.OtherCamera;
    public CameraSplitOrientation splitOrientation => _splitScreen.Orientation;

    /// <summary>The length of the playable area's diagonal in pixels.</summary>
    public float PlayableScreenDiagonalLength =>
        new Vector2(_letterbox.PlayableArea.Width, _letterbox.PlayableArea.Height).Length();

    /// <summary>Recomputes the areas for the current screen size.</summary>
    public void RecalculateRects()
    {
        SetCameraRect();
        _splitScreen.OtherCamera?.SetSplitScreen();
        EventManager.Call_OnUpdatePlayableScreenArea();
    }

    /// <summary>The part of the screen that shows the game, in pixels or as fractions of the screen.</summary>
    public Rect GetPlayableScreenArea(bool relativeToScreenSize, bool invertY = false)
    {
        if (_letterbox.PlayableArea.Width == 0)
            RecalculateRects();

        Rect area = invertY ? Letterbox.FromTop(_letterbox.PlayableArea) : _letterbox.PlayableArea;
        float width = TLWScreen.width;
        float height = TLWScreen.height;
        return relativeToScreenSize ? new Rect(area.X / width, area.Y / height, area.Width / width, area.Height / height) : area;
    }

    public void SetCameraRect()
    {
        _letterbox.Recalculate();
        Camera.Viewport = _splitScreen.IsOn ? GetSplitScreenRect(true) : GetPlayableScreenArea(true);
        KickStarter.Optional.stateHandler?.BackgroundCameras.Each(static camera => camera.UpdateRect());
    }

    /// <summary>Draws the bars around the playable area, and the divider of a split screen.</summary>
    public void DrawBorders()
    {
        if (!renderBorders)
            return;
        Rect area = GetPlayableScreenArea(false, invertY: true);
        _letterbox.Draw(area, _splitScreen.GetDivider(area));
    }

    /// <summary>Attaches the first camera and shows the second one beside it.</summary>
    public void SetSplitScreen(
        _Camera? camera1,
        _Camera? camera2,
        CameraSplitOrientation splitOrientation,
        bool isTopLeft,
        float splitAmountMain,
        float splitAmountOther
    )
    {
        if (!camera1.Alive() || !camera2.Alive())
            return;
        SetGameCamera(camera1);
        _splitScreen.Start(camera2, splitOrientation, isTopLeft);
        StartSplitScreen(splitAmountMain, splitAmountOther);
    }

    /// <summary>Divides the screen between the two cameras that have been set. Call it again to change their shares.</summary>
    public void StartSplitScreen(float splitAmountMain, float splitAmountOther)
    {
        if (_splitScreen.OtherCamera is not { } other)
            return;
        _splitScreen.SetAmounts(splitAmountMain, splitAmountOther);
        RecalculateRects();
        EventManager.Call_OnCameraSplitScreenStart(
            other,
            _splitScreen.Orientation,
            splitAmountMain,
            splitAmountOther,
            _splitScreen.IsTopLeft
        );
    }

    /// <summary>Makes the other camera the main one. Each keeps its half.</summary>
    public void SwapSplitScreenMainCamera() =>
        SetSplitScreen(
            _splitScreen.OtherCamera,
            attachedCamera,
            _splitScreen.Orientation,
            !_splitScreen.IsTopLeft,
            _splitScreen.MainAmount,
            _splitScreen.OtherAmount
        );

    /// <summary>Shows one game camera in a box over the view of another one.</summary>
    public void SetBoxOverlay(_Camera? underlayCamera, _Camera? overlayCamera, Rect overlayRect, bool useRectCentre = true)
    {
        if (!underlayCamera.Alive() || !overlayCamera.Alive())
        {
            TLWDebug.LogWarning(
                $"Cannot set box overlay because no {(underlayCamera.Alive() ? "overlay" : "underlay")} camera was set."
            );
            return;
        }

        if (useRectCentre)
        {
            overlayRect.X -= overlayRect.Width / 2;
            overlayRect.Y -= overlayRect.Height / 2;
        }
        _splitScreen.StartOverlay(underlayCamera, overlayRect);
        SetGameCamera(overlayCamera);
        RecalculateRects();
    }

    /// <summary>Returns to one view. After a box overlay, that is the underlay's.</summary>
    public void RemoveSplitScreen()
    {
        _Camera? other = _splitScreen.OtherCamera;
        _splitScreen.Stop();
        RecalculateRects();

        if (other == null)
            return;
        if (_splitScreen.IsOverlay)
            SetGameCamera(other);
        EventManager.Call_OnCameraSplitScreenStop(other);
    }

    /// <summary>The viewport of the main or the other camera, in fractions of the screen.</summary>
    public Rect GetSplitScreenRect(bool isMainCamera) => _splitScreen.GetViewport(GetPlayableScreenArea(true), isMainCamera);

    /// <summary>Whether a point of the screen lies in the main camera's part of it.</summary>
    public bool IsPointInCamera(Vector2 point) =>
        !_splitScreen.IsOn || Camera.Viewport.Contains(point / new Vector2(TLWScreen.width, TLWScreen.height));
}

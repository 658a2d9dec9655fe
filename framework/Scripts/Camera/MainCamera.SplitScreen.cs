namespace TLW;

/// <summary>Split screen: the main camera shows the attached game camera, and a second one renders by itself.</summary>
public partial class MainCamera
{
    private bool _isSplitScreen;
    private _Camera? _splitCamera;
    private CameraSplitOrientation _splitOrientation;

    /// <summary>Whether the main camera has the upper or left half.</summary>
    private bool _isTopLeftSplit;

    // Each camera's fraction of the playable area; the remainder is the divider
    private float _splitAmountMain = 0.49f;
    private float _splitAmountOther = 0.49f;

    /// <summary>The main camera's box over the other camera's view, in fractions of the playable area.</summary>
    private Rect _overlayRect;
    private int _orderWithoutOverlay;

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
        StartSplitScreen(camera2, splitOrientation, isTopLeft, splitAmountMain, splitAmountOther);
    }

    /// <summary>Divides the screen between the two cameras that have been set; again, to change their shares.</summary>
    public void StartSplitScreen(float splitAmountMain, float splitAmountOther)
    {
        if (!_splitCamera.Alive())
            return;
        _splitAmountMain = splitAmountMain;
        _splitAmountOther = splitAmountOther;
        RecalculateRects();
        EventManager.Call_OnCameraSplitScreenStart(
            _splitCamera,
            _splitOrientation,
            splitAmountMain,
            splitAmountOther,
            _isTopLeftSplit
        );
    }

    /// <summary>Makes the other camera the main one. Each keeps its half.</summary>
    public void SwapSplitScreenMainCamera()
    {
        _Camera? newMainCamera = _splitCamera;
        SetSplitScreen(newMainCamera, attachedCamera, _splitOrientation, !_isTopLeftSplit, _splitAmountMain, _splitAmountOther);
        newMainCamera.OrNull()?.RemoveSplitScreen();
    }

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

        _splitCamera = underlayCamera;
        _splitOrientation = CameraSplitOrientation.Overlay;
        _isSplitScreen = true;
        SetGameCamera(overlayCamera);

        _orderWithoutOverlay = Camera.Order;
        Camera.Order = underlayCamera.Camera.Order + 1;
        _overlayRect = useRectCentre
            ? overlayRect with
            {
                X = overlayRect.X - overlayRect.Width / 2,
                Y = overlayRect.Y - overlayRect.Height / 2,
            }
            : overlayRect;
        RecalculateRects();
    }

    public void RemoveSplitScreen()
    {
        bool wasOverlay = _isSplitScreen && _splitOrientation == CameraSplitOrientation.Overlay;
        if (wasOverlay)
            Camera.Order = _orderWithoutOverlay;
        _isSplitScreen = false;
        _Camera? other = _splitCamera.OrNull();
        _splitCamera = null;
        other?.RemoveSplitScreen();
        RecalculateRects();

        if (other == null)
            return;
        if (wasOverlay)
            SetGameCamera(other);
        EventManager.Call_OnCameraSplitScreenStop(other);
    }

    /// <summary>The viewport of the main or the other camera, in fractions of the screen.</summary>
    public Rect GetSplitScreenRect(bool isMainCamera)
    {
        Rect area = GetPlayableScreenArea(true);
        float amount = isMainCamera ? _splitAmountMain : _splitAmountOther;
        bool isTopLeft = _isTopLeftSplit == isMainCamera;
        return _splitOrientation switch
        {
            CameraSplitOrientation.Horizontal => area with
            {
                Y = area.Y + (isTopLeft ? area.Height * (1 - amount) : 0),
                Height = area.Height * amount,
            },
            CameraSplitOrientation.Vertical => area with
            {
                X = area.X + (isTopLeft ? 0 : area.Width * (1 - amount)),
                Width = area.Width * amount,
            },
            _ when !isMainCamera => area,
            _ => new Rect(
                area.X + area.Width * _overlayRect.X,
                area.Y + area.Height * _overlayRect.Y,
                area.Width * _overlayRect.Width,
                area.Height * _overlayRect.Height
            ),
        };
    }

    /// <summary>Whether a point of the screen lies in the main camera's part of it.</summary>
    public bool IsPointInCamera(Vector2 point) =>
        !_isSplitScreen || Camera.Viewport.Contains(point / new Vector2(TLWScreen.width, TLWScreen.height));

    private void StartSplitScreen(
        _Camera other,
        CameraSplitOrientation splitOrientation,
        bool isTopLeft,
        float splitAmountMain,
        float splitAmountOther
    )
    {
        _isSplitScreen = true;
        _splitCamera = other;
        _splitOrientation = splitOrientation;
        _isTopLeftSplit = isTopLeft;
        StartSplitScreen(splitAmountMain, splitAmountOther);
    }

    /// <summary>The divider between the two halves, measured from the top of the screen.</summary>
    private Rect FindMidBorder()
    {
        float gap = 1 - _splitAmountMain - _splitAmountOther;
        if (!_isSplitScreen || _splitOrientation == CameraSplitOrientation.Overlay || gap <= 0)
            return default;

        Rect area = GetPlayableScreenArea(false, true);
        float first = _isTopLeftSplit ? _splitAmountMain : _splitAmountOther;
        return _splitOrientation == CameraSplitOrientation.Horizontal
            ? area with
            {
                Y = area.Y + area.Height * first,
                Height = area.Height * gap,
            }
            : area with
            {
                X = area.X + area.Width * first,
                Width = area.Width * gap,
            };
    }
}

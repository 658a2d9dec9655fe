namespace TLW;

/// <summary>
/// The layout of a split screen. The main camera shows the attached game camera in one half, or in a box over the other view
/// (picture in picture); a second game camera renders by itself.
/// </summary>
internal sealed class SplitScreen(MainCamera camera)
{
    private _Camera? _other;

    /// <summary>The main camera's box, in fractions of the playable area.</summary>
    private Rect _box;

    /// <summary>The main camera's own render order, while it is raised above the underlay.</summary>
    private int? _orderWithoutBox;

    public bool IsOn { get; private set; }
    public _Camera? OtherCamera => _other.OrNull();
    public CameraSplitOrientation Orientation { get; private set; }

    /// <summary>Whether the main camera has the upper or left half.</summary>
    public bool IsTopLeft { get; private set; }

    // Each camera's fraction of the playable area; the remainder is the divider
    public float MainAmount { get; private set; } = 0.49f;
    public float OtherAmount { get; private set; } = 0.49f;

    public bool IsOverlay => Orientation == CameraSplitOrientation.Overlay;

    public void Start(_Camera other, CameraSplitOrientation orientation, bool isTopLeft)
    {
        SetOtherCamera(other);
        IsOn = true;
        Orientation = orientation;
        IsTopLeft = isTopLeft;
        if (!IsOverlay)
            RestoreOrder();
    }

    public void SetAmounts(float main, float other)
    {
        MainAmount = main;
        OtherAmount = other;
    }

    public void StartOverlay(_Camera underlay, Rect box)
    {
        Start(underlay, CameraSplitOrientation.Overlay, IsTopLeft);
        _box = box;
        _orderWithoutBox ??= camera.Camera.Order;
        camera.Camera.Order = underlay.Camera.Order + 1;
    }

    public void Stop()
    {
        SetOtherCamera(null);
        IsOn = false;
        RestoreOrder();
    }

    /// <summary>The main or the other camera's part of the playable area, which is measured from the bottom.</summary>
    public Rect GetViewport(Rect area, bool isMainCamera)
    {
        if (IsOverlay)
            return isMainCamera ? PartOf(area, _box) : area;

        float amount = isMainCamera ? MainAmount : OtherAmount;
        bool isTopLeft = IsTopLeft == isMainCamera;
        return Orientation == CameraSplitOrientation.Horizontal
            ? PartOf(area, new Rect(0, isTopLeft ? 1 - amount : 0, 1, amount))
            : PartOf(area, new Rect(isTopLeft ? 0 : 1 - amount, 0, amount, 1));
    }

    /// <summary>The gap between the two halves of the playable area, which is measured from the top; empty if there is none.</summary>
    public Rect GetDivider(Rect area)
    {
        float gap = 1 - MainAmount - OtherAmount;
        if (!IsOn || IsOverlay || gap <= 0)
            return default;

        float first = IsTopLeft ? MainAmount : OtherAmount;
        return Orientation == CameraSplitOrientation.Horizontal
            ? PartOf(area, new Rect(0, first, 1, gap))
            : PartOf(area, new Rect(first, 0, gap, 1));
    }

    public void SaveData(PlayerData playerData)
    {
        playerData.isSplitScreen = IsOn;
        if (!IsOn)
            return;

        Rect box = IsOverlay ? _box : default;
        playerData.overlayRectX = box.X;
        playerData.overlayRectY = box.Y;
        playerData.overlayRectWidth = box.Width;
        playerData.overlayRectHeight = box.Height;
        playerData.splitIsVertical = Orientation == CameraSplitOrientation.Vertical;
        playerData.isTopLeftSplit = !IsOverlay && IsTopLeft;
        playerData.splitAmountMain = IsOverlay ? _orderWithoutBox ?? 0 : MainAmount;
        playerData.splitAmountOther = IsOverlay ? 0 : OtherAmount;
        playerData.splitCameraID = OtherCamera?.GameObject.Get<ConstantID>()?.constantID ?? 0;
    }

    public void LoadData(PlayerData playerData)
    {
        if (!playerData.isSplitScreen)
            return;
        if (ConstantID.GetComponent<_Camera>(playerData.splitCameraID) is not { } other)
        {
            TLWDebug.LogWarning(
                $"Cannot restore the split screen because its second camera, with Constant ID = {playerData.splitCameraID}, was not found.",
                camera
            );
            return;
        }

        Rect box = new(
            playerData.overlayRectX,
            playerData.overlayRectY,
            playerData.overlayRectWidth,
            playerData.overlayRectHeight
        );
        if (box != default)
        {
            camera.SetBoxOverlay(other, camera.attachedCamera, box, useRectCentre: false);
            return;
        }
        CameraSplitOrientation orientation = playerData.splitIsVertical
            ? CameraSplitOrientation.Vertical
            : CameraSplitOrientation.Horizontal;
        Start(other, orientation, playerData.isTopLeftSplit);
        camera.StartSplitScreen(playerData.splitAmountMain, playerData.splitAmountOther);
    }

    /// <summary>A replaced camera stops rendering, or its view would stay on the screen.</summary>
    private void SetOtherCamera(_Camera? other)
    {
        if (other != _other)
            OtherCamera?.RemoveSplitScreen();
        _other = other;
    }

    private void RestoreOrder()
    {
        if (_orderWithoutBox is { } order)
            camera.Camera.Order = order;
        _orderWithoutBox = null;
    }

    private static Rect PartOf(Rect area, Rect part) =>
        new(area.X + area.Width * part.X, area.Y + area.Height * part.Y, area.Width * part.Width, area.Height * part.Height);
}

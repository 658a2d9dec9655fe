namespace TLW;

/// <summary>Grabs the draggable under the cursor, drags the held ones and releases them.</summary>
internal sealed class HeldObjects(PlayerInput input)
{
    private readonly List<HeldObjectData> _records = [];
    private Vector3 _lastCameraPosition;

    public IReadOnlyList<HeldObjectData> Records => _records;

    /// <summary>Set while no button is down: each press makes one attempt to grab.</summary>
    public bool CanGrab { get; set; }

    /// <summary>From pixels in this frame to pixels a second, which makes the drag force independent of the frame rate.</summary>
    public static Vector2 ToVelocity(Vector2 frameDelta) => Time.RealDelta > 0 ? frameDelta / Time.RealDelta : Vector2.Zero;

    public HeldObjectData? Find(DragBase? draggable)
    {
        foreach (HeldObjectData record in _records)
        {
            if (record.DragObject == draggable)
                return record;
        }
        return null;
    }

    public bool Holds<T>()
        where T : DragBase => _records.Exists(static record => record.DragObject is T);

    public bool AllowCursorToggle() => _records.TrueForAll(static record => record.DragObject.CanToggleCursor());

    public void OnGrab(DragBase draggable)
    {
        if (Find(draggable) is null)
            _records.Add(new HeldObjectData(draggable));
        _lastCameraPosition = KickStarter.CameraMain?.Transform.Position ?? Vector3.Zero;
    }

    public void OnDrop(DragBase draggable) => _records.RemoveAll(record => record.DragObject == draggable);

    public void AttemptGrab()
    {
        if (!CanGrab)
            return;
        CanGrab = false;
        if (!KickStarter.stateHandler.IsInGameplay() || !KickStarter.stateHandler.CanInteractWithDraggables())
            return;
        if (_records.Count > 0)
            LetGo(ignoreInteractions: false);
        else if (!KickStarter.playerMenus.isMouseOverMenu)
            GrabUnderCursor();
    }

    public void LetGo(bool ignoreInteractions)
    {
        ForgetDestroyed();
        foreach (HeldObjectData record in _records.ToArray())
            record.DragObject.LetGo(ignoreInteractions);
    }

    public void ReleaseFinished()
    {
        ForgetDestroyed();
        // Backwards and by index: a release removes its record, and its drop list may remove others.
        for (int i = _records.Count - 1; i >= 0; i = Math.Min(i, _records.Count) - 1)
        {
            HeldObjectData record = _records[i];
            record.AttemptRelease(!KickStarter.stateHandler.CanInteractWithDraggables() || !record.DragObject.IsActiveAndEnabled);
        }
    }

    public void Drag(Vector2 frameDelta)
    {
        if (KickStarter.CameraMain?.Transform.Position is not { } cameraPosition)
            return;
        for (int i = 0; i < _records.Count && input.dragState != DragState.PreMoveable; i++)
        {
            if (_records[i] is { IgnoreBuiltInDragInput: false, DragObject.IsActiveAndEnabled: true } record)
                record.Drag(cameraPosition - _lastCameraPosition, ToVelocity(frameDelta), input.mousePosition);
        }
        _lastCameraPosition = cameraPosition;
    }

    private void GrabUnderCursor()
    {
        if (!HotspotFinder.RaycastCursor(KickStarter.settingsManager.moveableRaycastLength, out Hit3D hit))
            return;
        // The click on a draggable's own hotspot may examine it or send the player there, and still drag it.
        Hotspot? hotspot = hit.Collider.GameObject.Get<Hotspot>();
        if (hotspot is null ? input.IsPressSpent : HasUseList(hotspot))
            return;
        if (DragBase.Of(hit.Collider) is { IsActiveAndEnabled: true } draggable && draggable.CanGrab())
            draggable.Grab(hit.Point);
    }

    private static bool HasUseList(Hotspot hotspot) =>
        hotspot.GetFirstUseButton() is { } button
        && hotspot.interactionSource switch
        {
            InteractionSource.InScene => button.interaction.Alive(),
            InteractionSource.AssetFile => button.assetFile.Alive(),
            _ => false,
        };

    private void ForgetDestroyed() => _records.RemoveAll(static record => record.DragObject.IsDestroyed);
}

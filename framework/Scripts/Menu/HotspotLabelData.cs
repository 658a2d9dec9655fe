namespace TLW;

/// <summary>The text that says what a click will do, together with its source: a hotspot, an item or a menu slot.</summary>
public class HotspotLabelData
{
    /// <summary>The screen point at which a canvas menu was last placed, by any label.</summary>
    private static Vector2 _previousPos;

    private MenuElement? _menuElement;
    private int _elementSlot;

    /// <summary>The last hotspot, kept so that a menu stays in place while it fades out.</summary>
    private Hotspot? _backupHotspot;

    static HotspotLabelData() => GameRun.RegisterReset(ResetPosition);

    public string HotspotLabel { get; private set; } = "";
    public Hotspot? Hotspot { get; private set; }
    public InvInstance? InvInstance { get; private set; }
    public bool HasLabel => HotspotLabel.Length > 0;
    public bool HasData => _menuElement is not null || Hotspot.Alive() || InvInstance.IsValid(InvInstance);

    /// <summary>Makes the next placement raise the position event, wherever it is.</summary>
    public static void ResetPosition() => _previousPos = Vector2.Zero;

    public void SetData(MenuElement menuElement, int slot, string label) => Set(menuElement, slot, null, null, label);

    public void SetData(MenuElement menuElement, int slot, Hotspot? hotspot, string label) =>
        Set(menuElement, slot, hotspot, null, label);

    public void SetData(MenuElement menuElement, int slot, InvInstance? invInstance, string label) =>
        Set(menuElement, slot, null, invInstance, label);

    public void SetData(Hotspot? hotspot, string label) => Set(null, _elementSlot, hotspot, null, label);

    public void SetData(Hotspot? hotspot, InvInstance? invInstance, string label) =>
        Set(null, _elementSlot, hotspot, invInstance, label);

    public void SetData(InvInstance? invInstance, string label) => Set(null, _elementSlot, null, invInstance, label);

    /// <summary>A text without a source.</summary>
    public void SetData(string label)
    {
        // This is called in every frame without a hotspot, and the backup must last longer than the first of them.
        Hotspot? backup = Hotspot ?? _backupHotspot;
        Set(null, _elementSlot, null, null, label);
        _backupHotspot = backup;
    }

    public void ClearString() => SetData("");

    public bool SourceMatches(HotspotLabelData other) =>
        _menuElement == other._menuElement
        && _elementSlot == other._elementSlot
        && Hotspot == other.Hotspot
        && InvInstance == other.InvInstance;

    public void Copy(HotspotLabelData other)
    {
        Hotspot? backup = other.HasLabel ? other._backupHotspot : _backupHotspot;
        Set(other._menuElement, other._elementSlot, other.Hotspot, other.InvInstance, other.HotspotLabel);
        _backupHotspot = backup;
    }

    /// <summary>The centre of the source's menu slot, or else the hotspot's icon, in fractions of the screen from the top left.</summary>
    public bool GetPosition(Hotspot? hotspot, out Vector2 position)
    {
        if (_menuElement?.ParentMenu is { } menu)
        {
            position = MenuSpace.GuiToScreenFraction(menu.GetSlotCentre(_menuElement, _elementSlot));
            return true;
        }
        position = hotspot.Alive() ? GetIconFraction(hotspot) : Vector2.Zero;
        return hotspot.Alive();
    }

    /// <summary>Places a menu at the label's source.</summary>
    public void UpdateAutoPosition(Menu menu)
    {
        if (Hotspot.Alive())
            _backupHotspot = Hotspot;
        if (!GetPosition(_backupHotspot, out Vector2 position))
            return;

        if (!menu.IsFerrowUI())
            menu.SetCentre(position + MenuSpace.PercentToOffset(menu.manualPosition));
        else if (!menu.runtimeCanvas.Alive())
            TLWDebug.LogWarning($"Cannot move UI menu {menu.title} as no Canvas is assigned!");
        else if (menu.runtimeCanvas.Mode == CanvasMode.World && _backupHotspot.Alive())
            menu.SetCentre3D(_backupHotspot.GetIconPosition());
        else
            PlaceOnScreen(menu, MenuSpace.ScreenFractionToScreen(position));
    }

    /// <summary>A hotspot's icon position in fractions of the screen from the top left.</summary>
    internal static Vector2 GetIconFraction(Hotspot hotspot) =>
        MenuSpace.GuiToScreenFraction(MenuSpace.ScreenToGui(hotspot.GetIconScreenPosition()));

    private void Set(MenuElement? menuElement, int slot, Hotspot? hotspot, InvInstance? invInstance, string label)
    {
        _menuElement = menuElement;
        _elementSlot = slot;
        _backupHotspot = null;
        Hotspot = hotspot;
        InvInstance = invInstance;
        HotspotLabel = label;
    }

    private void PlaceOnScreen(Menu menu, Vector2 screenPoint)
    {
        menu.SetCentre(screenPoint);
        bool hasMoved = !Maths.Same(screenPoint, _previousPos);
        _previousPos = screenPoint;
        if (hasMoved)
            EventManager.Call_OnHotspotAutoPosChange(this);
    }
}

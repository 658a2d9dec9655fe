/*
 * Clicks for a player who can only move the cursor, by counting down while it rests on a target.
 * Events from hotspots and menus start or cancel two separate counts, and OnUpdate runs both down
 * and clicks when one ends. Before clicking, it checks that the target still holds, since the
 * cursor may have left without an event that cancels the count.
 */
namespace TLW;

/// <summary>An example of dwell clicking: clicks the hotspot or menu slot on which the cursor rests.</summary>
public class ClickByHoveringCursorExample : Component
{
    /// <summary>
    /// Zero or less turns the clicking off, because a count that starts there never reports its
    /// end.
    /// </summary>
    public float hoverDuration = 1;

    /// <summary>
    /// Zero or less means that no count is running.
    /// </summary>
    private float _hotspotHoverDuration;
    private float _menuHoverDuration;
    private Hotspot? _hoverHotspot;
    private (Menu Menu, MenuElement Element, int Slot)? _hoverSlot;

    private bool IsHoverHotspotActive =>
        _hoverHotspot.Alive() && _hoverHotspot == KickStarter.playerInteraction.GetActiveHotspot();

    public override void OnEnable()
    {
        EventManager.OnHotspotSelect += OnHotspotSelect;
        EventManager.OnHotspotDeselect += OnHotspotDeselect;
        EventManager.OnMouseOverMenu += OnMouseOverMenu;
        EventManager.OnMenuTurnOff += OnMenuTurnOff;
    }

    public override void OnDisable()
    {
        // Each subscription must be removed here; otherwise the static events would keep calling a
        // disabled component, and enabling it again would handle each event twice.
        EventManager.OnHotspotSelect -= OnHotspotSelect;
        EventManager.OnHotspotDeselect -= OnHotspotDeselect;
        EventManager.OnMouseOverMenu -= OnMouseOverMenu;
        EventManager.OnMenuTurnOff -= OnMenuTurnOff;
    }

    public override void OnUpdate()
    {
        // The count stands first in the condition so that it falls in every frame; the other way
        // round it would pause whenever the hotspot is not the active one.
        if (CountDown(ref _hotspotHoverDuration) && IsHoverHotspotActive)
        {
            KickStarter.playerInput.SimulateInputButton("InteractionA");
            // Drops the slot so that a menu count ending in the same frame does not click as well.
            _hoverSlot = null;
        }
        if (CountDown(ref _menuHoverDuration) && _hoverSlot is var (menu, element, slot))
        {
            // Forgotten before the click, so the next report of the same slot starts a new count.
            _hoverSlot = null;
            if (menu.IsPointerOverSlot(element, slot, KickStarter.playerInput.GetInvertedMouse()))
                element.ProcessClick(menu, slot, MouseState.SingleClick);
        }
    }

    /// <summary>True when the count-down ends. It falls by one fixed timestep a frame, so it also runs in pause menus.</summary>
    private static bool CountDown(ref float remaining)
    {
        if (remaining <= 0)
            return false;
        // With a duration of 1 and a step of 0.02 this takes about 50 frames. The end is reported
        // once, as later calls stop at the check above.
        remaining -= Time.Step;
        return remaining <= 0;
    }

    private void OnHotspotSelect(Hotspot? hotspot)
    {
        _hoverHotspot = hotspot;
        _hotspotHoverDuration = hoverDuration;
    }

    private void OnHotspotDeselect(Hotspot? hotspot)
    {
        _hoverHotspot = null;
        _hotspotHoverDuration = 0;
    }

    private void OnMouseOverMenu(Menu menu, MenuElement? element, int slot)
    {
        // The menu count may run on, but without a slot its end does nothing.
        if (element == null)
            _hoverSlot = null;
        else if (_hoverSlot != (menu, element, slot))
        {
            _hoverSlot = (menu, element, slot);
            // Stops the hotspot's count, so that resting on a menu does not also click the hotspot
            // behind it. Repeated reports of the same slot do not get here and leave the count
            // running.
            _hotspotHoverDuration = 0;
            _menuHoverDuration = hoverDuration;
        }
    }

    private void OnMenuTurnOff(Menu menu, bool isInstant)
    {
        // Moving over the menu cancelled the hotspot's count, so it starts afresh if the hotspot
        // is still active.
        if (menu.title == "Interaction" && IsHoverHotspotActive)
            _hotspotHoverDuration = hoverDuration;
    }
}

#pragma warning disable CA1050
using TLW;

// Placeholders for members that other subjects are about to land.

public class ActionConversation : TLW.Action
{
    public bool overrideOptions;
}

public class MenuDialogList : MenuElement;

internal static class PendingForInteraction
{
    extension(PlayerMenus menus)
    {
        public bool isMouseOverInteractionMenu => false;

        public bool IsInteractionMenuOn() => false;

        public bool IsPausingInteractionMenuOn() => false;

        public void EnableInteractionMenus(Hotspot hotspot) { }

        public void CloseInteractionMenus() { }

        public void DisableHotspotMenus() { }

        public void RefreshDialogueOptions() { }
    }

    extension(MenuElement element)
    {
        public Menu? ParentMenu => null;
    }

    extension(Menu menu)
    {
        public bool ignoreMouseClicks => false;
        public Vector2 manualPosition => default;
        public Hotspot? TargetHotspot => null;
        public InvInstance? TargetInvInstance => null;

        public void MatchInteractions(Hotspot hotspot, bool includeInventory) { }

        public void TurnOff() { }

        public void SetCentre(Vector2 position) { }

        public void SetCentre3D(Vector3 position) { }

        public Vector2 GetSlotCentre(MenuElement element, int slot) => default;
    }
}

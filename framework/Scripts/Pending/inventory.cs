#pragma warning disable CA1050
using TLW;

// Placeholders for members that other subjects are about to land.

public class RememberSceneItem : Remember;

public enum HighlightState
{
    None,
    Normal,
    Flash,
    Pulse,
    On,
}

internal static class PendingForInventory
{
    extension(PlayerMenus menus)
    {
        public void EnableInteractionMenus(InvInstance invInstance) { }
    }

    extension(Menu menu)
    {
        public void MatchInteractions(InvInstance invInstance, bool includeInventory) { }

        public void TurnOn() { }
    }

    extension(PlayerInteraction interaction)
    {
        public int InteractionIndex
        {
            get => -1;
            set { }
        }
    }

    extension(PlayerInput input)
    {
        public Container? activeContainer
        {
            get => null;
            set { }
        }

        public void EnforcePreInventoryDragState() { }
    }

    extension(PlayerCursor cursor)
    {
        public int GetSelectedCursorID() => -1;
    }

    extension(CursorIconBase icon)
    {
        public void ClearCache() { }
    }

    extension(SaveSystem saves)
    {
        public void AssignItemsToPlayer(InvCollection invCollection, int playerID) { }

        public void AssignObjectivesToPlayer(string dataString, int playerID) { }
    }

    extension(ConstantID)
    {
        public static int FindUnusedID() => 0;
    }
}

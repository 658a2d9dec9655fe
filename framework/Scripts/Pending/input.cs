/*
 * Supplies members for PlayerInteraction, Hotspot, ArrowPrompt, Conversation, PlayerMenus and Menu
 * through C# extension blocks, so callers can use them as if the types declared them. The methods
 * that return nothing have empty bodies, and the rest give fixed answers that ignore their
 * arguments and the receiver. No state is kept between calls. If one of these types gains an
 * accessible member that fits the same use, the compiler binds to that member instead, without any
 * change at the call site.
 */
#pragma warning disable CA1050
public class MenuDrag;

public class Arrow
{
    public Rect rect;
}

public enum ArrowPromptType
{
    /// <summary>
    /// Being first gives this the value 0, so it is what arrowPromptType returns through default;
    /// reordering the members would change that answer.
    /// </summary>
    KeyOnly,
    ClickOnly,
    KeyAndClick,
}

namespace TLW
{
    internal static class InputPendingPlayerInteraction
    {
        extension(PlayerInteraction self)
        {
            public Hotspot? GetActiveHotspot() => null;

            public bool hotspotsPreventCameraDragging => false;

            public void OffsetInteraction(bool goForward) { }

            public void SetNextInteraction() { }

            public void SetPreviousInteraction() { }

            public void ResetInteractionIndex() { }

            // -1 means no icon, which leaves 0 free to be a real ID.
            public int GetActiveUseButtonIconID() => -1;

            public bool DoesHotspotHaveInventoryInteraction() => false;
        }
    }

    internal static class InputPendingHotspot
    {
        extension(Hotspot self)
        {
            public bool IsOn() => false;

            // Unlike the other yes-or-no answers here, this one is true, so a boundary check
            // passes for every hotspot.
            public bool PlayerIsWithinBoundary() => true;

            public void Flash() { }

            public bool IsSingleInteraction() => false;

            public bool HasContextUse() => false;

            public bool HasContextLook() => false;

            public int GetFirstUseIcon() => -1;
        }
    }

    internal static class InputPendingArrowPrompt
    {
        extension(ArrowPrompt self)
        {
            public bool disableHotspots => false;

            public void TurnOn() { }

            public void TurnOff() { }

            public void DoUp() { }

            public void DoDown() { }

            public void DoLeft() { }

            public void DoRight() { }

            public ArrowPromptType arrowPromptType => default;
            // Each read builds a new Arrow with a zeroed rect, so a rect set on one read is gone
            // at the next.
            public Arrow upArrow => new();
            public Arrow downArrow => new();
            public Arrow leftArrow => new();
            public Arrow rightArrow => new();
        }
    }

    internal static class InputPendingConversation
    {
        extension(Conversation self)
        {
            public void RunOption(int slot, bool force) { }

            public int NumberKeyOffset => 0;
        }
    }

    internal static class InputPendingPlayerMenus
    {
        extension(PlayerMenus self)
        {
            public int GetElementOverCursorID() => -1;

            public string GetHotspotLabel() => "";

            public bool DeselectEventSystemMenu(Menu menu) => false;
        }
    }

    internal static class InputPendingMenu
    {
        extension(Menu self)
        {
            public bool IsOn() => false;

            public bool CanCurrentlyKeyboardControl(GameState state) => false;

            public void AutoSelect() { }

            public bool GetNextSlot(Vector2 direction, bool isLocked) => false;

            public bool CanClickInCutscenes() => false;
        }
    }
}

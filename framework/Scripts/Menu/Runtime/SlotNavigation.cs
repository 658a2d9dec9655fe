/*
 * Chooses slots for keys or a controller by geometry: SelectBest scores each clickable slot by
 * where its centre lies from the selected one and stores the winner in the menu's selected_element
 * and selected_slot. AutoSelect provides a selection to start from or replaces one that is gone,
 * and Move shifts it in a direction. Both leave Ferrow UI menus alone.
 */
namespace TLW;

/// <summary>Moves the keyboard or controller selection between the slots of a framework-drawn menu.</summary>
internal static class SlotNavigation
{
    private const float DeadZone = 0.1f;

    public static void AutoSelect(Menu menu)
    {
        if (menu.IsFerrowUI())
            return;
        if (menu.selected_element is not { } selected)
        {
            // Find gives null if nothing is clickable, and the menu then stays without a
            // selection.
            menu.selected_element = menu.visibleElements.Find(static element => element.isClickable && element.numSlots > 0);
            menu.selected_slot = 0;
        }
        else if (!selected.IsVisible || menu.selected_slot >= selected.numSlots)
        {
            // The nearest slot takes over from one that is gone.
            SelectBest(menu, selected, Vector2.Zero, static (distance, _) => 1 / (1 + distance.Length()));
        }
    }

    /// <summary>
    /// True means that the input was a direction for this menu, even if the selection did not move.
    /// Ferrow UI menus and input within the dead zone give false.
    /// </summary>
    public static bool Move(Menu menu, Vector2 input, bool scrollingLocked)
    {
        Vector2 direction = ToDirection(input);
        if (menu.IsFerrowUI() || direction == Vector2.Zero)
            return false;
        // A slider is asked first and can use the direction itself, even while scrolling is
        // locked.
        if (menu.selected_element is MenuSlider slider && slider.KeyboardControl(direction))
            return true;
        if (scrollingLocked || menu.selected_element is not { } selected)
            return true;

        // Input has Y pointing up, while slot positions grow downwards.
        Vector2 guiDirection = direction with { Y = -direction.Y };
        if (SelectBest(menu, selected, guiDirection, ScoreInDirection))
            MenuElement.PlaySound(menu.selected_element.GetHoverSound(menu.selected_slot));
        return true;
    }

    private static Vector2 ToDirection(Vector2 input)
    {
        // The vertical axis wins: (0.9, 0.2) becomes (0, 1).
        if (MathF.Abs(input.Y) > DeadZone)
            return new Vector2(0, MathF.Sign(input.Y));
        return MathF.Abs(input.X) > DeadZone ? new Vector2(MathF.Sign(input.X), 0) : Vector2.Zero;
    }

    /// <summary>Near slots straight ahead score highest; those more than about 63 degrees off the line score nothing.</summary>
    private static float ScoreInDirection(Vector2 distance, Vector2 direction)
    {
        // For direction (1, 0), a slot at (100, 0) scores 100 / 10000 = 0.01 and one at (100, 100)
        // scores 0.005. At (50, 150), 50 is not above 75, so it scores 0. The selected slot itself
        // has distance 0 and fails the same test, which also avoids dividing by zero.
        float forward = Vector2.Dot(distance, direction);
        float sideways = Vector2.Dot(distance, new Vector2(-direction.Y, direction.X));
        return forward > MathF.Abs(sideways) / 2 ? forward / distance.LengthSquared() : 0;
    }

    /// <summary>Selects the clickable slot with the highest score above 0. False when there is none.</summary>
    private static bool SelectBest(Menu menu, MenuElement selected, Vector2 direction, Func<Vector2, Vector2, float> score)
    {
        // Measured before the loop, which overwrites the selection as it finds better slots.
        Vector2 from = menu.GetSlotCentre(selected, menu.selected_slot);
        float best = 0;
        foreach (MenuElement element in menu.visibleElements)
        {
            if (!element.isClickable || !element.IsVisible)
                continue;
            for (int slot = 0; slot < element.numSlots; slot++)
            {
                float candidate = score(menu.GetSlotCentre(element, slot) - from, direction);
                // On equal scores the earlier slot stays.
                if (candidate <= best)
                    continue;
                best = candidate;
                menu.selected_element = element;
                menu.selected_slot = slot;
            }
        }
        return best > 0;
    }
}

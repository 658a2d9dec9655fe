/*
 * Checks the values that SettingsManager works out from its stored fields, where one option can
 * overrule another. The tests fill a manager by hand and read its properties and methods, so they
 * need no running game. Several properties share their name with a field apart from the first
 * letter: the field holds the choice, the property what takes effect.
 */
namespace TLW.Tests;

public class SettingsTests
{
    /// <summary>
    /// On a touch screen only an offset cursor can hover, and in first person not even that one
    /// helps. Then the stored CursorOverHotspot is read back as ClickOnHotspot.
    /// </summary>
    [Theory]
    [InlineData(InputMethod.MouseAndKeyboard, MovementMethod.Direct, false, SeeInteractions.CursorOverHotspot, true)]
    [InlineData(InputMethod.TouchScreen, MovementMethod.Direct, false, SeeInteractions.ClickOnHotspot, false)]
    [InlineData(InputMethod.TouchScreen, MovementMethod.Direct, true, SeeInteractions.CursorOverHotspot, true)]
    [InlineData(InputMethod.TouchScreen, MovementMethod.FirstPerson, true, SeeInteractions.ClickOnHotspot, false)]
    public void Touches_without_a_cursor_hover_over_nothing(
        InputMethod input,
        MovementMethod movement,
        bool offsetTouchCursor,
        SeeInteractions seen,
        bool canUseCursor
    )
    {
        SettingsManager settings = new()
        {
            inputMethod = input,
            movementMethod = movement,
            offsetTouchCursor = offsetTouchCursor,
            seeInteractions = SeeInteractions.CursorOverHotspot,
        };
        Assert.Equal(seen, settings.SeeInteractions);
        Assert.Equal(canUseCursor, settings.CanUseCursor());
    }

    /// <summary>
    /// Selecting and dragging are judged apart. Cycling through the menu still lets an item be
    /// selected but not dragged, while cycling the cursor rules out both.
    /// </summary>
    [Theory]
    [InlineData(
        TLW_InteractionMethod.ContextSensitive,
        SelectInteractions.ClickingMenu,
        InventoryInteractions.Multiple,
        true,
        true
    )]
    [InlineData(
        TLW_InteractionMethod.ChooseInteractionThenHotspot,
        SelectInteractions.ClickingMenu,
        InventoryInteractions.Single,
        true,
        false
    )]
    [InlineData(
        TLW_InteractionMethod.ChooseHotspotThenInteraction,
        SelectInteractions.ClickingMenu,
        InventoryInteractions.Multiple,
        true,
        true
    )]
    [InlineData(
        TLW_InteractionMethod.ChooseHotspotThenInteraction,
        SelectInteractions.CyclingMenuAndClickingHotspot,
        InventoryInteractions.Multiple,
        true,
        false
    )]
    [InlineData(
        TLW_InteractionMethod.ChooseHotspotThenInteraction,
        SelectInteractions.CyclingCursorAndClickingHotspot,
        InventoryInteractions.Single,
        false,
        false
    )]
    public void Items_that_take_part_in_the_cycle_of_interactions_are_neither_selected_nor_dragged(
        TLW_InteractionMethod method,
        SelectInteractions select,
        InventoryInteractions interactions,
        bool canSelect,
        bool canDrag
    )
    {
        // Dragging is switched on in every row, so a false result comes from the other three
        // options.
        SettingsManager settings = new()
        {
            interactionMethod = method,
            selectInteractions = select,
            inventoryInteractions = interactions,
            inventoryDragDrop = true,
        };
        Assert.Equal(canSelect, settings.CanSelectItems(false));
        Assert.Equal(canDrag, settings.InventoryDragDrop);
        Assert.Equal(RightClickInventory.DoesNothing, settings.RightClickInventory);
    }

    [Fact]
    public void Settings_of_older_games_are_brought_up_to_date_when_they_are_read()
    {
        SettingsManager settings = new() { forceAspectRatio = true, wantedAspectRatio = 2 };
        // AspectRatio is read before the enforcement field is checked, since reading the settings
        // is what turns the old forceAspectRatio flag into Fixed.
        Assert.Equal(2, settings.AspectRatio);
        Assert.Equal(AspectRatioEnforcement.Fixed, settings.aspectRatioEnforcement);
        Assert.Equal(0.2f, settings.GetDestinationThreshold(0), 0.0001f);
    }
}

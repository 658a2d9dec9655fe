/*
 * Plays the yard with one simulated finger and checks taps, double taps and dragging items. Tap is
 * a short press at one point followed by a pause from Hold, and Drag presses, moves through a list
 * of points and lifts at the last. Where the finger goes down and where it is lifted decide the
 * outcome, so the tests vary these two and compare Played, Selected and the menus.
 */
namespace Corvel.Tests;

public sealed class TouchInputHandlerTests() : InputHandlerTest(InputMethod.TouchScreen)
{
    /// <summary>
    /// Press, MoveTo and Release have to name the same finger to form one touch.
    /// </summary>
    private const int Finger = 7;

    /// <summary>
    /// A point of the scene away from hotspots and menus, where a touch starts or ends without a
    /// target.
    /// </summary>
    private static readonly Vector2 Ground = new(300, 200);

    [Fact]
    public void A_tap_opens_a_hotspots_verbs_and_a_tap_on_one_runs_it()
    {
        Tap(At(Door));
        Assert.True(RuntimeMenu.InteractionMenu.IsOn());
        Tap(Verb("Pick"));
        Assert.Equal(("Door_Pick", true), (Played, RuntimeMenu.InteractionMenu.IsOff()));
        Assert.Empty(Run.Warnings);
    }

    [Fact]
    public void A_finger_that_slides_from_the_ground_onto_a_hotspot_opens_no_verbs_but_the_next_tap_does()
    {
        // Verbs open where the finger goes down, so arriving at Door later in the same touch does
        // not count.
        Drag(Ground, At(Door));
        Assert.True(RuntimeMenu.InteractionMenu.IsOff());
        Tap(At(Door));
        Assert.True(RuntimeMenu.InteractionMenu.IsOn());
    }

    [Fact]
    public void The_icons_are_still_there_after_the_flash_key_of_a_keyboard()
    {
        DrawIconsInScene();
        // With a mouse, letting go of this key makes the icons fade. On a touch screen they are
        // shown permanently and must survive it.
        Press(Key.Tab);
        Run.Seconds(1);
        Assert.Equal(1, IconAlpha("Gate"));
    }

    [Fact]
    public void A_hotspot_that_joins_the_scene_has_its_icon_at_once()
    {
        DrawIconsInScene();
        // The copy is made while the scene is running, so its icon cannot come from the setup at
        // the start.
        Gate.GameObject.Copy().Name = "Hatch";
        Run.Seconds(1);
        Assert.Equal(1, IconAlpha("Hatch"));
    }

    [Fact]
    public void A_double_tap_on_an_exit_skips_the_walk()
    {
        // Written out instead of calling Tap, whose pause of 0.4 seconds would keep the second tap
        // from counting as a double.
        Input.Touchscreen.Press(Finger, At(Gate));
        Run.Frames(3);
        Input.Touchscreen.Release(Finger);
        Run.Frames(6);
        // The first tap alone runs nothing yet, as the player still has to walk to the exit.
        Assert.Equal(("", true), (Played, RuntimeMenu.InteractionMenu.IsOff()));
        Tap(At(Gate));
        Assert.Equal("Gate_Exit", Played);
    }

    /// <summary>
    /// Unlike a click with the mouse, a tap on Key examines it and selects nothing. Selecting takes
    /// a drag.
    /// </summary>
    [Theory]
    [InlineData(KeySlot, "Examine_Key")]
    [InlineData(CardSlot, "Examine_Card")]
    public void A_tap_examines_an_item(int slot, string played)
    {
        Tap(Slot(slot));
        Assert.Equal((played, null), (Played, Selected));
    }

    /// <summary>
    /// The way lists the places passed, and only the last counts: "Bo" hands the item over, while
    /// "Bo ground" crosses the same portrait and does nothing. Wherever it ends, no item stays
    /// selected.
    /// </summary>
    [Theory]
    [InlineData("door", "Door_Key")]
    [InlineData("gate", "")]
    [InlineData("rope", "Combine_Key_Rope")]
    [InlineData("oil", "")]
    [InlineData("Bo", "_onItemTransfer 1 2 3")]
    [InlineData("Ann", "")]
    [InlineData("Bo ground", "")]
    public void A_dragged_item_is_used_where_the_finger_is_lifted(string way, string played)
    {
        Dictionary<string, Vector2> places = new()
        {
            ["door"] = At(Door),
            ["gate"] = At(Gate),
            ["rope"] = Slot(RopeSlot),
            ["oil"] = Slot(OilSlot),
            ["Ann"] = Portrait(1),
            ["Bo"] = Portrait(2),
            ["ground"] = Ground,
        };
        Drag(Slot(KeySlot), [.. way.Split(' ').Select(name => places[name])]);
        Assert.Equal((played, null), (Played, Selected));
    }

    [Fact]
    public void A_dragged_item_turns_the_page_at_a_paging_button()
    {
        // The finger leaves the button before it is lifted, so the page was turned by the drag
        // passing over it. Offset 2 is the last one.
        Drag(Slot(KeySlot), At(RuntimeMenu.inventoryNextButton.uiButton), Ground);
        Assert.Equal(2, InventoryOffset);
    }

    private void Tap(Vector2 point) =>
        Hold(() => Input.Touchscreen.Press(Finger, point), () => Input.Touchscreen.Release(Finger));

    private void Drag(Vector2 from, params Vector2[] way)
    {
        Input.Touchscreen.Press(Finger, from);
        Run.Seconds(0.2f);
        // The way starts on the ground, so the finger has left the item before it reaches the
        // first target. Five frames at each point let the game notice it there.
        foreach (Vector2 point in way.Prepend(Ground))
        {
            Input.Touchscreen.MoveTo(Finger, point);
            Run.Frames(5);
        }
        Input.Touchscreen.Release(Finger);
        Run.Seconds(0.5f);
    }
}

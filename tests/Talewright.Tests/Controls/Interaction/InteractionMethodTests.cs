/*
 * Runs the same door through the different interaction methods and checks which of its buttons a
 * click, touch or script call runs, and what the label announces. Each interaction leaves a word
 * in the notes, and TakeNotes returns and empties them, so a string such as talk key lists what
 * ran since the last look. Tests choose the method and settings first, then the verb or item, and
 * only then hover or click, since the result depends on all three.
 */
namespace TLW.Tests;

public class InteractionMethodTests : InteractionTest
{
    private const int Left = 0;
    private const int Right = 1;

    /// <summary>
    /// Empty hands give use on the left button and look on the right. With the key held, the left
    /// button runs the key's interaction, and the right one follows the setting: it drops the key,
    /// does nothing, or examines and drops it.
    /// </summary>
    [Theory]
    [InlineData(Left, false, RightClickInventory.DeselectsItem, "use", false)]
    [InlineData(Right, false, RightClickInventory.DeselectsItem, "look", false)]
    [InlineData(Left, true, RightClickInventory.DeselectsItem, "key", false)]
    [InlineData(Right, true, RightClickInventory.DeselectsItem, "", false)]
    [InlineData(Right, true, RightClickInventory.DoesNothing, "", true)]
    [InlineData(Right, true, RightClickInventory.ExaminesHotspot, "look", false)]
    public void A_context_sensitive_click_runs_one_button_once(
        int mouseButton,
        bool holdsKey,
        RightClickInventory rightClick,
        string ran,
        bool keepsKey
    )
    {
        Settings.rightClickInventory = rightClick;
        if (holdsKey)
            SelectKey();
        Click(AtDoor, mouseButton);
        Assert.Equal((ran, keepsKey), (TakeNotes(), Inventory.SelectedInstance is not null));
    }

    [Fact]
    public void A_click_reaches_nothing_in_a_cutscene_or_on_a_hotspot_that_is_off_and_drops_the_item_on_nothing()
    {
        // The first click fails because of the cutscene, the second because the door is off. The
        // second then counts as a click on nothing, which is what drops the key.
        KickStarter.stateHandler.EnforceCutsceneMode = true;
        Click(AtDoor);
        KickStarter.stateHandler.EnforceCutsceneMode = false;
        Door.TurnOff();
        SelectKey();
        Click(AtDoor);
        // One check covers both clicks, as the notes were not taken in between.
        Assert.Equal("", TakeNotes());
        Assert.Null(Inventory.SelectedInstance);
    }

    [Fact]
    public void A_verb_chosen_first_runs_its_button_and_then_the_fallbacks()
    {
        Settings.interactionMethod = TLW_InteractionMethod.ChooseInteractionThenHotspot;
        // The fallbacks are matched to the verbs by position. Talk finds silence, so shrug in the
        // notes would mean a wrong index.
        Cursors.unhandledCursorInteractions = [null, NewAsset("shrug"), NewAsset("silence")];
        Click(AtDoor);
        Assert.Equal("", TakeNotes());

        KickStarter.playerCursor.SetCursorFromID(Talk);
        Click(AtDoor);
        // From here on the talk button no longer answers, and each click falls one step further:
        // to the verb's fallback, to that same one while the door has no button of its own, and at
        // last to the door's own.
        Door.SetButtonState(Door.useButtons[1], false);
        Click(AtDoor);
        Door.provideUnhandledUseInteraction = true;
        Click(AtDoor);
        Door.unhandledUseButton = NewButton("own");
        Click(AtDoor);
        Assert.Equal("talk silence silence own", TakeNotes());
    }

    /// <summary>
    /// Giving is refused only where the verb is chosen first. The other methods run the key's
    /// button whatever the mode, so Give under ContextSensitive still yields key.
    /// </summary>
    [Theory]
    [InlineData(TLW_InteractionMethod.ChooseInteractionThenHotspot, SelectItemMode.Use, "key")]
    [InlineData(TLW_InteractionMethod.ChooseInteractionThenHotspot, SelectItemMode.Give, "refused")]
    [InlineData(TLW_InteractionMethod.ChooseHotspotThenInteraction, SelectItemMode.Use, "key")]
    [InlineData(TLW_InteractionMethod.ContextSensitive, SelectItemMode.Give, "key")]
    public void An_item_runs_the_button_of_its_mode_where_giving_is_possible(
        TLW_InteractionMethod method,
        SelectItemMode mode,
        string ran
    )
    {
        Settings.interactionMethod = method;
        KickStarter.inventoryManager.unhandledGive = NewAsset("refused");
        SelectKey(mode);
        Click(AtDoor);
        Assert.Equal(ran, TakeNotes());
        // The warning about the mode must appear in exactly the refused case and stay away in the
        // others.
        Assert.Equal(
            ran == "refused",
            Run.Logged(LogKind.Warning).Any(line => line.Contains("Item Selection Mode does not match"))
        );
    }

    [Fact]
    public void A_cycled_cursor_steps_over_disabled_verbs_through_carried_items_and_wraps()
    {
        Settings.interactionMethod = TLW_InteractionMethod.ChooseHotspotThenInteraction;
        Settings.selectInteractions = SelectInteractions.CyclingCursorAndClickingHotspot;
        // The disabled verb sits between Use and Talk, so a cycle that did not step over it would
        // need one more click to reach Talk.
        Door.useButtons.Insert(1, new Button { iconID = Look, isDisabled = true });
        // Each hover starts again at the first verb, so the number of right clicks alone decides
        // what the left click runs.
        Settings.whenReselectHotspot = WhenReselectHotspot.ResetIcon;
        // No step gives use, one gives talk, two give the carried key, and three wrap back to use.
        for (int steps = 0; steps < 4; steps++)
        {
            Hover(AtDoor);
            for (int i = 0; i < steps; i++)
                Click(Right);
            Click(Left);
        }
        Assert.Equal("use talk key use", TakeNotes());

        // An index below the list must still give a verb, namely the first.
        Interaction.InteractionIndex = -1;
        Assert.Equal(Use, Interaction.GetActiveUseButtonIconID());
    }

    [Fact]
    public void With_custom_scripts_a_click_only_selects_and_the_script_runs_the_interaction()
    {
        Settings.interactionMethod = TLW_InteractionMethod.CustomScript;
        Click(AtDoor);
        Assert.Equal((Door, ""), (Interaction.GetActiveHotspot(), TakeNotes()));

        Door.RunUseInteraction(Talk);
        Door.RunInventoryInteraction(KeyID);
        // With the key gone, the second call must add nothing, so key stands only once in the
        // notes.
        Inventory.PlayerInvCollection.DeleteAll();
        Door.RunInventoryInteraction(KeyID);
        Assert.Equal("talk key", TakeNotes());
    }

    [Fact]
    public void A_hotspot_set_by_script_takes_the_click_wherever_the_cursor_is()
    {
        Settings.hotspotDetection = HotspotDetection.CustomScript;
        Door.SetAsActive();
        // Nothing lies under the cursor here, so only the hotspot set by the script can answer.
        Click(AtNothing);
        Assert.Equal("use", TakeNotes());
    }

    /// <summary>
    /// The string has four fields: after the first press, the first release, the second press and
    /// the second release. TouchTwice uses the first tap to select the door and runs on the second
    /// press.
    /// </summary>
    [Theory]
    [InlineData(TouchScreenHotspotInput.TouchDown, "use||use|")]
    [InlineData(TouchScreenHotspotInput.TouchUp, "|use||use")]
    [InlineData(TouchScreenHotspotInput.TouchTwice, "||use|")]
    public void A_touch_counts_when_the_settings_say(TouchScreenHotspotInput input, string afterEachDownAndUp)
    {
        Settings.inputMethod = InputMethod.TouchScreen;
        Settings.touchScreenHotspotInput = input;
        List<string> notes = [];
        for (int tap = 0; tap < 2; tap++)
        {
            Input.Touchscreen.Press(0, Door.GetIconScreenPosition());
            Run.Seconds(0.3f);
            // Taking the notes after each half of the tap empties them, which is what shows
            // whether the press or the release ran the interaction.
            notes.Add(TakeNotes());
            Input.Touchscreen.Release(0);
            Run.Seconds(0.3f);
            notes.Add(TakeNotes());
        }
        Assert.Equal(afterEachDownAndUp, string.Join('|', notes));
    }

    /// <summary>
    /// A verb of -1 means that none is chosen. The walk prefix then appears only where the verb
    /// comes first, while a held key puts its own name into the label even over nothing.
    /// </summary>
    [Theory]
    [InlineData(TLW_InteractionMethod.ContextSensitive, -1, false, "Use door", "")]
    [InlineData(TLW_InteractionMethod.ContextSensitive, -1, true, "Use Key on door", "Use Key on")]
    [InlineData(TLW_InteractionMethod.ChooseInteractionThenHotspot, Talk, false, "Talk to door", "Talk to")]
    [InlineData(TLW_InteractionMethod.ChooseInteractionThenHotspot, -1, false, "Walk to door", "Walk to")]
    public void The_label_says_what_a_click_would_do(
        TLW_InteractionMethod method,
        int verb,
        bool holdsKey,
        string overDoor,
        string overNothing
    )
    {
        Settings.interactionMethod = method;
        // The lower case setting is what turns Door into door after a prefix.
        Cursors.addHotspotPrefix = Cursors.addWalkPrefix = Cursors.allowWalkCursor = Door.canBeLowerCase = true;
        Cursors.inventoryHandling = InventoryHandling.ChangeHotspotLabel;
        // Must come before the key is selected, because setting the cursor by ID clears the
        // selected item.
        KickStarter.playerCursor.SetCursorFromID(verb);
        if (holdsKey)
            SelectKey();

        Hover(AtDoor);
        Assert.Equal(overDoor, Interaction.InteractionLabel);
        Hover(AtNothing);
        Assert.Equal(overNothing, Interaction.InteractionLabel);
    }

    [Fact]
    public void The_label_names_the_verb_that_the_cursor_has_been_cycled_to()
    {
        Settings.interactionMethod = TLW_InteractionMethod.ChooseHotspotThenInteraction;
        Settings.selectInteractions = SelectInteractions.CyclingCursorAndClickingHotspot;
        Cursors.addHotspotPrefix = Cursors.addWalkPrefix = true;

        Hover(AtDoor);
        Assert.Equal("Use Door", Interaction.InteractionLabel);
        // The pointer stays on the door, so the label has to follow the cycled verb without a new
        // hover. Door keeps its capital here because lower case is not allowed.
        Click(Right);
        Assert.Equal("Talk to Door", Interaction.InteractionLabel);
    }

    [Fact]
    public void Frames_over_a_labelled_hotspot_allocate_nothing()
    {
        Cursors.addHotspotPrefix = Door.canBeLowerCase = Settings.playerFacesHotspots = true;
        Settings.hotspotIconDisplay = HotspotIconDisplay.Always;
        Door.highlight = Door.GameObject.Add<Highlight>();
        Hover(AtDoor);
        // Gives the label, the highlight and the head turn a second to settle, so that only steady
        // frames are measured.
        Run.Seconds(1);

        Assert.Equal(0, Allocated.By(() => Run.Frames(50)));
    }

    [Fact]
    public void The_list_receives_the_hotspot_and_the_item()
    {
        Button button = Door.invButtons[0];
        // These two numbers refer to the IDs of the parameters created below, 0 for the hotspot's
        // object and 1 for the item. If they did not match, the click would have nowhere to put
        // its values.
        button.parameterID = 0;
        button.invParameterID = 1;
        button.interaction!.useParameters = true;
        button.interaction.parameters =
        [
            new(0) { parameterType = ParameterType.GameObject },
            new(1) { parameterType = ParameterType.InventoryItem },
        ];
        SelectKey();
        Click(AtDoor);
        // The hotspot arrives as its game object and the item as its ID in the integer value.
        Assert.Equal(
            (Door.GameObject, KeyID),
            (button.interaction.parameters[0].gameObject, button.interaction.parameters[1].intValue)
        );
    }
}

/*
 * Runs actions for menus, input, hotspots and conversations as small lists built in code, then
 * reads the menus, the game state and the notes left by ActionNote. Do plays a list and lets 0.3
 * seconds pass, while Holds asks a check directly without running a list. Tests that depend on
 * timing start their lists themselves and choose their own waits, so changing a fade or a wait can
 * alter what they prove.
 */
namespace TLW.Tests;

/// <summary>The actions for menus, input, interactions and conversations.</summary>
public class InterfaceActionTests : InteractionTest
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_menu_action_waits_for_the_fade_unless_it_is_skipped(bool isSkipped)
    {
        Menu definition = TestMenus.Define(MenuSource.Talewright, new MenuToggle());
        definition.transitionType = MenuTransition.Fade;
        definition.fadeSpeed = 1;
        Menu menu = TestMenus.Add(definition);
        NewList<Cutscene>(
                new ActionNote("start", 2),
                ActionMenuState.CreateNew_TurnOnMenu("Test", false, true, true),
                new ActionNote("end")
            )
            .Interact();
        if (isSkipped)
            KickStarter.actionListManager.EndCutscene();
        Run.Seconds(0.5f);
        // At 0.5 seconds a played fade is still under way, so the menu does not yet count as
        // visible and "end" is not noted; after a skip both are done. The next wait brings the
        // total to 1.2 seconds, past the fade.
        Assert.Equal((isSkipped, isSkipped), (menu.IsVisible(), TakeNotes().Contains("end")));
        Run.Seconds(0.7f);
        Assert.Equal((true, GameState.Normal), (menu.IsOn(), State));
    }

    [Fact]
    public void Menu_checks_see_what_menu_actions_changed()
    {
        Menu menu = Run.ShowMenu(MenuSource.Talewright, new MenuToggle { title = "A" }, new MenuToggle { title = "B" });
        ActionMenuSelect select = ActionMenuSelect.CreateNew("Test");
        select.simulateClick = true;
        // With A hidden, the simulated click has to land on B, which is why only the second toggle
        // is on.
        Do(ActionMenuState.CreateNew_SetElementVisibility("Test", "A", false), select);
        Assert.Equal([false, true], menu.elements.Select(element => ((MenuToggle)element).isOn));
        Assert.False(Holds(ActionMenuCheck.CreateNew_ElementIsVisible("Test", "A")));
        Assert.True(Holds(ActionMenuSlotCheck.CreateNew("Test", "B", 1)));
        // No element is called C. The check fails even though it asks for "not equal", so a
        // missing element does not pass as a different value.
        Assert.False(Holds(ActionMenuSlotCheck.CreateNew("Test", "C", 1, IntCondition.NotEqualTo)));

        Do(ActionMenuState.CreateNew_TurnOffMenu("Test", lockMenu: true));
        Assert.True(Holds(ActionMenuCheck.CreateNew_MenuIsLocked("Test")));
        Do(ActionMenuState.CreateNew_TurnOnMenu("Test"));
        // Turning on a locked menu takes the lock away, but the menu itself is still not on after
        // the wait in Do.
        Assert.False(Holds(ActionMenuCheck.CreateNew_MenuIsLocked("Test")) || Holds(ActionMenuCheck.CreateNew_MenuIsOn("Test")));
    }

    [Fact]
    public void An_input_check_answers_a_frame_later_and_sees_simulated_input()
    {
        ActionInputCheck check = ActionInputCheck.CreateNew_Axis("Horizontal", 0.5f);
        // The first output is for a check that holds and lets the list go on to the note. The
        // second stops the list, so "pushed" appears only if the axis was seen.
        check.SetOutputs(new ActionEnd(false), new ActionEnd(true));
        NewList<Cutscene>(
                new ActionInputSimulate { inputAxis = "Horizontal", simulateInput = SimulateInputType.Axis },
                check,
                new ActionNote("pushed")
            )
            .Interact();
        Assert.Equal("", TakeNotes());
        Run.Frames(2);
        Assert.Equal("pushed", TakeNotes());
    }

    [Fact]
    public void Interactions_are_switched_checked_and_run_by_index()
    {
        Do(ActionInteraction.CreateNew(Door, ChangeType.Disable, InteractionType.Use));
        Assert.False(Holds(ActionInteractionCheck.CreateNew(Door, InteractionType.Use)));
        Assert.True(Holds(ActionInteractionCheck.CreateNew(Door, InteractionType.Use, 1)));
        Assert.False(Holds(ActionInteractionCheck.CreateNew(Door, InteractionType.Inventory, 3)));
        Assert.Contains(Run.Logged(LogKind.Warning), line =>
            line.Contains("Door's Inventory button 3 because it doesn't exist!")
        );

        // The button asks the player to walk, and the action is told to ignore that. Afterwards
        // the button must still say WalkTo, and the player must not have moved.
        Door.useButtons[1].playerAction = PlayerAction.WalkTo;
        ActionInteractionRun run = ActionInteractionRun.CreateNew(Door, InteractionType.Use, 1);
        run.ignorePlayerAction = true;
        Vector3 start = Run.Player.Transform.Position;
        Do(run);
        Assert.Equal(
            ("talk", PlayerAction.WalkTo, start),
            (TakeNotes(), Door.useButtons[1].playerAction, Run.Player.Transform.Position)
        );
    }

    [Theory]
    [InlineData(true, 0, "output for 1")]
    [InlineData(true, 1, "")] // an option without an output stops the list
    [InlineData(true, 2, "output for 3")]
    [InlineData(false, 2, "option 3")]
    public void A_choice_follows_the_output_of_its_option_or_runs_the_option_itself(
        bool overrideOptions,
        int slot,
        string expected
    )
    {
        Conversation talk = NewConversation();
        ActionConversation start = ActionConversation.CreateNew(talk);
        start.overrideOptions = overrideOptions;
        // Endings are matched to options by ID and not by position. Slot 2 is option 3, the first
        // entry, which leads to action 2; slot 0 is option 1, the third entry, which leads to
        // action 1. Slot 1 is option 2, which is not listed, and 9 belongs to no option.
        start.overrideOptionSocketIDs = [3, 9, 1];
        start.endings = [new ActionEnd(2), new ActionEnd(2), new ActionEnd(1)];
        // The first note stops the list after itself; without that, choosing option 1 would run on
        // into "output for 3".
        Do(start, new ActionNote("output for 1") { endings = [new ActionEnd(true)] }, new ActionNote("output for 3"));
        Assert.Equal((GameState.DialogOptions, ""), (State, TakeNotes()));

        talk.RunOption(slot);
        Run.Seconds(0.6f);
        Assert.Equal((GameState.Normal, expected), (State, TakeNotes()));
    }

    [Fact]
    public void An_option_switched_off_forever_stays_off()
    {
        Conversation talk = NewConversation();
        Do(
            ActionDialogOption.CreateNew(talk, 1, SwitchType.OffForever),
            ActionDialogOption.CreateNew(talk, 1, SwitchType.On),
            ActionDialogOptionRename.CreateNew(talk, 2, "Renamed")
        );
        // Option 1 ignores the later On, so two of the three remain and the renamed option 2 moves
        // up to slot 0.
        Assert.Equal((2, "Renamed"), (talk.GetCount(), talk.GetOptionName(0)));
    }

    /// <summary>
    /// Builds options with the IDs 1 to 3, so an option's slot is its ID minus 1 while all are on.
    /// Each has its own list that notes "option" and the ID.
    /// </summary>
    private static Conversation NewConversation()
    {
        Conversation talk = new GameObject("Talk").Add<Conversation>();
        for (int id = 1; id <= 3; id++)
            talk.options.Add(new ButtonDialog(id, $"{id}", true, NewList<DialogueOption>(new ActionNote($"option {id}")), true));
        return talk;
    }

    /// <summary>
    /// Assigns the check's values before asking for its condition, with null because no parameters
    /// are in play.
    /// </summary>
    private static bool Holds(ActionCheck check)
    {
        check.AssignValues(null);
        return check.CheckCondition();
    }

    /// <summary>
    /// Effects that take longer than 0.3 seconds need a further wait in the test.
    /// </summary>
    private void Do(params List<Action> actions)
    {
        NewList<Cutscene>(actions).Interact();
        Run.Seconds(0.3f);
    }
}

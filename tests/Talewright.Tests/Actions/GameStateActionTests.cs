/*
 * Runs named cutscenes from the content file and compares the state they leave with a text in
 * _outcomes. The main test does so for each combination of a cutscene and a Skipped value, always
 * against the same text, so playing and skipping must agree. The tests after it cover what that
 * table cannot: checks, random draws, assets started more than once, and scene changes, where
 * objects have to be looked up again after loading.
 */
using static TLW.Tests.TestCutscenes;
using static TLW.Tests.TestItems;

namespace TLW.Tests;

/// <summary>Actions on the game's state run from a content file, and a skip at any moment leaves that state as playing does.</summary>
public class GameStateActionTests : ParlourTest
{
    /// <summary>
    /// Each key is the name of a cutscene, each text is how the value from Look must read, and a
    /// tuple reads as "(a, b)". Look runs after the cutscene, because it reads live objects and
    /// variables. Inventories are listed in slot order, so the order counts as well: a key that was
    /// put down and picked up again comes behind the coins, as "coin3 key". Positions and angles
    /// are rounded, so that small errors in floating-point movement do not change the text.
    /// </summary>
    private static readonly Dictionary<string, (string Expected, Func<object?> Look)> _outcomes = new()
    {
        ["give and take"] = ("key coin4 gem", () => Carried.Slots()),
        ["fill the chest"] = ("(key coin4, coin gem2)", () => (Carried.Slots(), Get<Container>("Chest").Slots())),
        ["open the chest"] = ("Chest", () => KickStarter.playerInput.activeContainer?.Name),
        ["select"] = ("(rope, key coin3 rope)", () => (Selected, Carried.Slots())),
        ["put down"] = ("(coin3, 1)", () => (Carried.Slots(), All<SceneItem>().Count)),
        ["put down and pick up"] = ("(coin3 key, 0)", () => (Carried.Slots(), All<SceneItem>().Count)),
        ["forbid a combination"] = ("0", () => Inventory.GetInstance(DoorKey)!.enabledCombineInteractions.Length),
        ["read a property"] = ("30", () => Global(1)),
        ["clear the bench"] = ("key coin3 rope", () => Carried.Slots()),
        ["read a document"] = ("(True, 6)", () =>
            (KickStarter.runtimeDocuments.DocumentIsInCollection(6), KickStarter.runtimeDocuments.ActiveDocument?.ID)
        ),
        ["complete an objective"] = ("(3, 0)", () => (Global(1), Global(2))),
        ["call lists that give"] = ("key coin5 gem2", () => Carried.Slots()),
        ["lead to a list that gives"] = ("key coin4", () => Carried.Slots()),
        ["use the chest"] = ("key coin4", () => Carried.Slots()),
        ["copy, then change both"] = ("(5, 3)", () => (Global(1), Global(2))),
        ["preset, then increase"] = ("41", () => Global(1)),
        ["increase a component's variable"] = ("9", () => Get<Variables>("Chest").GetVariable(0)!.IntegerValue),
        ["branch"] = ("7", () => Global(1)),
        ["pass a parameter"] = ("12", () => Global(1)),
        ["end other lists"] = ("(False, False)", () =>
            (Get<Cutscene>("Clock").AreActionsRunning(), Get<Cutscene>("Bell").AreActionsRunning())
        ),
        ["work the desk"] = ("(True, True, Shut)", () =>
            (Desk.IsOn(), Element<MenuToggle>().isOn, Element<MenuLabel>().GetLabel(0, 0))
        ),
        ["write the diary"] = ("(bcd, 3)", () =>
            (string.Concat(Element<MenuJournal>().pages.Select(page => page.text)), Element<MenuJournal>().showPage)
        ),
        ["change inputs"] = ("False", () => KickStarter.settingsManager.activeInputs[0].IsEnabled),
        ["change an interaction"] = ("True", () => Get<Hotspot>("Chest").useButtons[0].isDisabled),
        ["talk"] = ("(1, Bye, DialogOptions)", () =>
            (Get<Conversation>("Talk").GetCount(), Get<Conversation>("Talk").GetOptionName(0), KickStarter.stateHandler.gameState)
        ),
        ["speak"] = ("(One Two Three, False)", () =>
            (
                string.Join(' ', KickStarter.runtimeVariables.GetSpeechLog().Select(line => line.fullText)),
                KickStarter.dialog.IsAnySpeechPlaying()
            )
        ),
        ["play the radio"] = ("(True, 0.5)", () => (Get<Sound>("Radio").IsPlaying(), Get<Sound>("Radio").relativeVolume)),
        ["play a shot"] = ("False", () => Get<AudioSource>("Radio").IsPlaying),
        ["change footsteps"] = ("1", () => Get<FootstepSounds>("Radio").runSounds.Count),
        ["queue music"] = ("(2, 1)", () =>
            (
                KickStarter.stateHandler.GetMusicEngine().SaveMainData(new MainData()).musicQueueData.Split('|').Length,
                KickStarter.stateHandler.GetAmbienceEngine().GetCurrentTrackID()
            )
        ),
        ["play a timeline"] = ("False", () => Get<Director>("Director").IsPlaying),
        ["loop one video, stop another"] = ("(True, False)", () => (IsShowing("Screen"), IsShowing("Old screen"))),
        ["slow down along a curve"] = ("0.5", () => Time.Scale),
        ["switch players"] = ("(1, key coin4)", () => (KickStarter.player!.ID, Carried.Slots())),
        ["send a player away"] = ("True", () => KickStarter.settingsManager.GetPlayerPrefab(1)!.GetSceneInstance() is null),
        ["lock to a path"] = ("True", () => KickStarter.player!.IsLockedToPath()),
        ["change a portrait"] = ("Coin", () => KickStarter.player!.portraitIcon.texture?.Name),
        ["move the drawer"] = ("(0.8, False)", () =>
            (MathF.Round(Get<Moveable_Drag>("Drawer").GetPositionAlong(), 1), Get<DragTrack>("Rail").GetSnapData(3)!.IsEnabled)
        ),
        ["change a material"] = ("Brass", () => Get<Renderer>("Drawer").Materials[0]?.Name),
        ["ride the crane"] = ("2", () => MathF.Round(KickStarter.mainCamera!.Transform.Position.X, 1)),
        ["turn the orbit"] = ("90", () => MathF.Round(Get<Transform>("Orbit").Angles.Y)),
        ["save three, delete one"] = ("2", () => KickStarter.saveSystem.GetNumSaves()),
        ["add a profile"] = ("(2, 0.25)", () => (Options.GetNumProfiles(), Options.GetMusicVolume())),
        ["hooks and samples"] = ("1", () => Global(1)),
    };

    /// <summary>
    /// Pairs each name with each Skipped value, so a new entry in the table adds one case for every
    /// value of the enum.
    /// </summary>
    public static MatrixTheoryData<string, Skipped> Cases => new(_outcomes.Keys, Enum.GetValues<Skipped>());

    [Theory]
    [MemberData(nameof(Cases))]
    public void An_action_ends_in_the_same_state_whenever_it_is_skipped(string name, Skipped skipped)
    {
        // This list needs something on the bench to clear. The rope added here is the one expected
        // at the end of "key coin3 rope".
        if (name == "clear the bench")
            Element<MenuCrafting>().IngredientsInvCollection.Add(new InvInstance(Rope));

        Run.PlayCutscene(Get<Cutscene>(name), skipped);

        (string expected, Func<object?> look) = _outcomes[name];
        AssertReads(expected, look);
        // The right end state is not enough: a list that logged a warning on the way fails too.
        Assert.Empty(Run.Logged(LogKind.Warning));
    }

    /// <summary>
    /// Output 0 is taken by a check that holds and output 1 by a check that fails.
    /// </summary>
    [Theory]
    [InlineData("checks that hold", 0)]
    [InlineData("checks that fail", 1)]
    public void Checks_take_the_output_of_their_answer(string name, int output) =>
        Run.AssertChecksTake(output, Get<Cutscene>(name));

    [Fact]
    public void A_skip_keeps_the_random_values_that_have_been_drawn()
    {
        Cutscene list = Get<Cutscene>("draw lots");
        // The draws must happen within this call, because the next line already reads their
        // results from global variable 1 and the list's first parameter.
        list.Interact();
        (int, int) drawn = (Global(1), list.parameters[0].intValue);
        KickStarter.actionListManager.EndCutscene();
        Assert.False(list.AreActionsRunning());
        // The numbers are random, so they are compared with those read before the skip. A skip
        // that drew again could replace them.
        Assert.Equal(drawn, (Global(1), list.parameters[0].intValue));
    }

    [Fact]
    public void An_asset_that_joined_the_cutscene_twice_is_not_applied_again()
    {
        // This cutscene is started first, so that a cutscene is under way for the asset to join.
        Get<Cutscene>("Give coin").Interact();
        ActionListAsset asset = Assets.Find<ActionListAsset>("Actions/GiveGem")!;
        asset.Interact();
        asset.Interact();
        KickStarter.actionListManager.EndCutscene();
        // Each of the two Interact calls accounts for one gem. If the skip applied the asset once
        // more, this would read "gem3".
        Assert.Equal("key coin4 gem2", Carried.Slots());
    }

    [Fact]
    public void A_random_check_in_an_asset_remembers_its_last_outcome()
    {
        // With two outcomes and no repeats the runs have to alternate, as in 0, 1, 0 or 1, 0, 1.
        ActionRandomCheck check = ActionRandomCheck.CreateNew(2, disallowSuccessive: true);
        check.SetOutputs([new ActionEnd(stopAfter: true), new ActionEnd(stopAfter: true)]);
        // Both outputs stop the list, so a run ends after the check whichever way it goes.
        ActionListAsset asset = new() { actions = [check], canRunMultipleInstances = true };
        List<int> outcomes = [];
        for (int i = 0; i < 12; i++)
        {
            asset.Interact();
            // Read from the very check that was put into the asset, so the outcome has to be kept
            // there from one run to the next.
            outcomes.Add(check.LastRunOutput);
        }
        // Twelve outcomes give 11 neighbouring pairs. A check that picked freely would pass only
        // if all 11 differed by chance, which is 1 in 2048.
        Assert.DoesNotContain(outcomes.Zip(outcomes.Skip(1)), pair => pair.First == pair.Second);
    }

    [Fact]
    public void The_scene_is_reset_and_returned_to()
    {
        // The chest is emptied first, so that finding items in it later shows that the reset has
        // restored it.
        Get<Container>("Chest").RemoveAll();
        Get<Cutscene>("reset the scene").Interact();
        // The chest is looked up anew in each round, and the null checks let the wait go on while
        // the scene has no such object.
        Run.Await(() => Scenes.Find("Chest")?.Get<Container>()?.Count > 0);

        Get<Cutscene>("leave").Interact();
        // The name alone is not enough, as loading may still be going on when it changes.
        Run.Await(() => SceneChanger.CurrentSceneName == "Hall" && !KickStarter.sceneChanger.IsLoading());
        Run.Frames(5);
        // The way back is an asset, which is found by its path and not among the objects of the
        // scene that was left.
        Assets.Find<ActionListAsset>("Actions/GoBack")!.Interact();
        Run.Await(() => SceneChanger.CurrentSceneName == "Parlour");
    }

    private static bool IsShowing(string name) => Get<VideoPlayer>(name).IsPlaying;
}

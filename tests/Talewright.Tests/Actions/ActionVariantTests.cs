/*
 * Runs the rarer modes of many actions in the parlour scene and compares the state they leave with
 * a short text. Each row of the table joins that text with a factory for the actions and a
 * function that reads the result; one theory plays every row without a skip and with a skip before
 * and after. The factories also do what setup a row needs, such as adding a menu or a variable, so
 * they must be called inside a running test and before the result is read. Effects that need a
 * scene change, an event or passing time have tests of their own below the table.
 */
using static TLW.Tests.TestCutscenes;
using static TLW.Tests.TestItems;

namespace TLW.Tests;

/// <summary>The less common modes of the actions on items, menus, variables, sound and profiles, played and skipped.</summary>
public class ActionVariantTests : ParlourTest
{
    /// <summary>
    /// A row gives the expected text, the actions and the look at the result, in that order. The
    /// first row, for example, takes one coin from the chest and expects its slots to read "coin",
    /// while the next one moves the chest's full content and finds "coin2" in the sack. The lambdas
    /// delay every lookup until the test runs, because the table is built without regard to any
    /// scene.
    /// </summary>
    private static readonly Dictionary<string, ActionRow> _rows = new()
    {
        ["remove from a container"] = new("coin", () => [ActionContainerSet.CreateNew_Remove(Box, Coin)], () => Box.Slots()),
        ["empty a container into another"] = new(
            "(0, coin2)",
            () =>
                [
                    new ActionContainerSet
                    {
                        // The sack is created along with the action and found again by its name
                        // when the result is read. Both ends are checked: no coins left in the
                        // chest and two in the sack, so a copy would not pass.
                        container = Box,
                        containerAction = ActionContainerSet.ContainerAction.RemoveAll,
                        containerTransfer = ActionContainerSet.ContainerTransfer.TransferToOtherContainer,
                        transferContainer = new GameObject("Sack").Add<Container>(),
                    },
                ],
            () => (Box.GetCount(Coin), Get<Container>("Sack").Slots())
        ),
        ["show a container in an element"] = new(
            "Chest",
            () =>
            {
                // The menu has to exist before the action runs. TestMenus makes it available under
                // the name "Test", which the action and the reading function both use.
                TestMenus.Add(TestMenus.Define(MenuSource.Talewright, new MenuInventoryBox { title = "Box" }));
                return
                [
                    new ActionContainerOpen
                    {
                        // With setElement the container goes to the named element, and the result
                        // is read from that element's OverrideContainer. If nothing was assigned,
                        // the name reads as null and the row fails.
                        container = Box,
                        setElement = true,
                        menuName = "Test",
                        containerElementName = "Box",
                    },
                ];
            },
            () => ((MenuInventoryBox)PlayerMenus.GetElementWithName("Test", "Box")!).OverrideContainer?.Name
        ),
        ["spend the last selected item"] = new(
            "(key coin, _)",
            () =>
                [
                    ActionInventorySelect.CreateNew_Select(Coin),
                    new ActionInventorySet
                    {
                        invAction = InvAction.Remove,
                        removeLast = true,
                        setAmount = true,
                        amount = 2,
                    },
                ],
            () => (Carried.Slots(), Selected)
        ),
        ["remove all items"] = new(
            "(0, _)",
            () =>
                [
                    ActionInventorySelect.CreateNew_Select(Coin),
                    new ActionInventorySet
                    {
                        invAction = InvAction.Remove,
                        itemRemoveMethod = ActionInventorySet.ItemRemoveMethod.AllItems,
                    },
                ],
            () => (Inventory.GetNumberOfItemsCarried(), Selected)
        ),
        ["put down the last selected item"] = new(
            "(coin3, 1)",
            () =>
                [
                    ActionInventorySelect.CreateNew_Select(DoorKey),
                    ActionInventorySelect.CreateNew_DeselectActive(),
                    new ActionInventoryPrefab
                    {
                        itemSpawnMethod = ActionInventoryPrefab.ItemSpawnMethod.LastSelectedItem,
                        removeOriginal = true,
                    },
                ],
            () => (Carried.Slots(), All<SceneItem>().Count)
        ),
        ["take an item out of a container into the scene"] = new(
            "(coin2, 1)",
            () =>
                [
                    ActionContainerSet.CreateNew_Add(Box, DoorKey),
                    new ActionInventoryPrefab
                    {
                        itemSource = ActionInventoryPrefab.ItemSource.Container,
                        container = Box,
                        removeOriginal = true,
                    },
                ],
            () => (Box.Slots(), All<SceneItem>().Count)
        ),
        ["read a property of the selected item"] = new(
            "10",
            () => [ActionInventorySelect.CreateNew_Select(Coin), ActionInvProperty.CreateNew_ToGlobalVariable(1, 2)],
            () => Global(1)
        ),
        ["craft in one element"] = new(
            "hook",
            () =>
            {
                // The recipe has to be known before the action tries to craft; two coins and a
                // rope are its ingredients here, and the hook is its result.
                DefineHookRecipe();
                MenuCrafting bench = new() { title = "Bench", numSlots = 2 };
                MenuCrafting output = new() { title = "Output", craftingType = CraftingElementType.Output };
                // The order of the elements matters, as the bench is fetched by index 0 in the
                // next step.
                Menu menu = TestMenus.Add(TestMenus.Define(MenuSource.Talewright, bench, output));
                // Puts the ingredients straight into the bench's collection, so the player's own
                // items play no part.
                Fill(((MenuCrafting)menu.elements[0]).IngredientsInvCollection, "coin2 rope");
                ActionInventoryCrafting craft = ActionInventoryCrafting.CreateNew(
                    ActionInventoryCrafting.ActionCraftingMethod.CreateRecipe
                );
                // Limits the action to the element named below. That is the output element, not
                // the bench with the ingredients, and the result is then read from its first slot.
                craft.specificElement = true;
                craft.menuName = "Test";
                craft.elementName = "Output";
                return [craft];
            },
            () => ((MenuCrafting)PlayerMenus.GetElementWithName("Test", "Output")!).GetItem(0)?.label
        ),
        ["lose a document"] = new(
            "False",
            () =>
                [
                    ActionDocumentCollection.CreateNew(6, ActionDocumentCollection.DocumentCollectionMethod.Add),
                    ActionDocumentCollection.CreateNew(6, ActionDocumentCollection.DocumentCollectionMethod.Remove),
                ],
            () => KickStarter.runtimeDocuments.DocumentIsInCollection(6)
        ),
        ["highlight an item"] = new(
            "key",
            () => [ActionHighlight.CreateNew_InventoryItem(DoorKey, HighlightType.Enable, isInstant: true)],
            () => Describe(Inventory.HighlightInstance)
        ),
        ["turn a menu on and off"] = new(
            "(False, False)",
            () =>
                [
                    ActionMenuState.CreateNew_TurnOnMenu("Desk", unlockMenu: false),
                    ActionMenuState.CreateNew_TurnOffMenu("Desk", waitUntilFinish: true),
                ],
            () => (Desk.IsOn(), Desk.isLocked)
        ),
        ["open a journal at a page"] = new(
            "2",
            () => [ActionMenuJournal.CreateNew("Desk", "Diary", 2)],
            () => Element<MenuJournal>().showPage
        ),
        ["copy a text through a variable"] = new(
            "Shut",
            () =>
            {
                // Adds the variable that the actions below refer to by the ID in Added, so it must
                // come before they run.
                AddGlobal(VariableType.String);
                // The label goes to "Shut", is copied into the variable, is overwritten with
                // "Open" and is then set from the variable. The step to "Open" matters: without it
                // the label would read "Shut" even if neither copy had worked.
                return
                [
                    ActionMenuSetInputBox.CreateNew_SetDirectly("Desk", "Sign", "Shut"),
                    new ActionVarSet
                    {
                        variableID = Added,
                        setVarMethodString = SetVarMethodString.SetAsMenuElementText,
                        menuName = "Desk",
                        elementName = "Sign",
                    },
                    ActionMenuSetInputBox.CreateNew_SetDirectly("Desk", "Sign", "Open"),
                    ActionMenuSetInputBox.CreateNew_SetFromVariable("Desk", "Sign", Added),
                ];
            },
            () => Element<MenuLabel>().GetLabel(0, 0)
        ),
        ["change a graphic"] = new(
            "True",
            () =>
            {
                // The new element is given only a title, so the gem's texture can reach it only
                // through the action.
                TestMenus.Add(TestMenus.Define(MenuSource.Talewright, new MenuGraphic { title = "Picture" }));
                return
                [
                    new ActionMenuSetInputBox
                    {
                        // The content type selects the picture instead of a text, and the result
                        // is compared with the very texture of the gem.
                        menuName = "Test",
                        elementName = "Picture",
                        elementContentType = ElementContentType.Texture,
                        newTexture = Item(Gem).tex,
                    },
                ];
            },
            () => ((MenuGraphic)PlayerMenus.GetElementWithName("Test", "Picture")!).graphic.texture == Item(Gem).tex
        ),
        ["increase a vector"] = new(
            "<2, 2, 2>",
            () =>
            {
                // Starts at one on each axis, so that adding and replacing can be told apart:
                // adding one gives <2, 2, 2>, while replacing would leave <1, 1, 1>.
                AddGlobal(VariableType.Vector3).vector3Val = Vector3.One;
                ActionVarSet increase = ActionVarSet.CreateNew_Global(Added, Vector3.One);
                // Set after creation, since the factory method is given only the variable and the
                // value.
                increase.setVarMethodVector = SetVarMethodVector.IncreaseByValue;
                return [increase];
            },
            () => GlobalVariables.GetVariable(Added)!.Vector3Value
        ),
        ["store an object"] = new(
            "Chest",
            () =>
            {
                // The variable needs the GameObject type before an object can be stored in it. Its
                // value is read with a null check, so an object that was not stored shows up as a
                // failed comparison and not as an exception.
                AddGlobal(VariableType.GameObject);
                return [new ActionVarSet { variableID = Added, gameObjectValue = Box.GameObject }];
            },
            () => GlobalVariables.GetVariable(Added)!.GameObjectValue?.Name
        ),
        ["copy a component's variable into a parameter"] = new(
            "5",
            () =>
            {
                // This second list shows what its parameter holds: setParameterID makes its action
                // take the value from parameter 0 and write it to global variable 1, where the
                // test can read it.
                Cutscene other = NewCutscene(
                    [new ActionVarSet { variableID = 1, setParameterID = 0 }],
                    new ActionParameter { parameterType = ParameterType.Integer }
                );
                // The parameter is filled before the other list is started. The value 5 thus
                // travels from the chest's variables to the parameter and on to the global
                // variable; in the reverse order the list would run with the parameter's first
                // value.
                return
                [
                    new ActionParamSet
                    {
                        actionList = other,
                        parameterID = 0,
                        setParamMethod = SetParamMethod.CopiedFromComponentVariable,
                        variables = Get<Variables>("Chest"),
                    },
                    ActionRunActionList.CreateNew(other),
                ];
            },
            () => Global(1)
        ),
        ["read an animator's parameter"] = new(
            "7",
            () =>
            {
                Animator dials = new GameObject("Dials").Add<Animator>();
                // The controller brings the "Direction" parameter with it, so it has to be in
                // place before the list writes and reads that parameter.
                dials.Controller = Assets.Find<AnimatorController>("Animators/Dials");
                // The first action writes 7 to the animator and the second reads it back into
                // global variable 1, so the row covers both directions.
                return
                [
                    ActionAnim.CreateNew_Motivo_ChangeParameterValue(dials, "Direction", 7),
                    new ActionVarSet
                    {
                        variableID = 1,
                        setVarMethodIntBool = SetVarMethodIntBool.SetAsMotivoParameter,
                        animator = dials,
                        parameterName = "Direction",
                    },
                ];
            },
            () => Global(1)
        ),
        ["make the orbit look at an object"] = new(
            "True",
            () =>
                [new ActionCameraTP { thirdPersonCamera = Get<GameCameraThirdPerson>("Orbit"), lookAtOverride = Box.Transform }],
            () => Get<GameCameraThirdPerson>("Orbit").LookAtOverride == Box.Transform
        ),
        ["turn the orbit to the main camera's view"] = new(
            "0",
            () =>
                [
                    new ActionCameraTP
                    {
                        // Turns the orbit away to 90 first, so that the snap after it has
                        // something to undo. The result is rounded and then taken modulo 360,
                        // which lets a value just short of a full turn count as 0: 359.8 becomes
                        // 360 and then 0.
                        thirdPersonCamera = Get<GameCameraThirdPerson>("Orbit"),
                        method = ActionCameraTP.NewTPCamMethod.MoveToRotation,
                        newSpinAngle = 90,
                    },
                    new ActionCameraTP
                    {
                        thirdPersonCamera = Get<GameCameraThirdPerson>("Orbit"),
                        method = ActionCameraTP.NewTPCamMethod.SnapToMainCamera,
                    },
                ],
            () => (int)MathF.Round(Get<Transform>("Orbit").Angles.Y) % 360
        ),
        ["confine the player to a path and release it"] = new(
            "False",
            () =>
            {
                // Set before the list runs, because confining the player to a path can be refused
                // with a warning, and a warning fails the test.
                KickStarter.settingsManager.movementMethod = MovementMethod.Direct;
                // Confining and releasing are done by two different actions, so the second must
                // undo a lock that it did not set itself.
                return
                [
                    ActionPlayerLock.CreateNew(LockType.NoChange, limitToPath: Get<Paths>("Aisle")),
                    new ActionPlayerLockPath { unlock = true },
                ];
            },
            () => KickStarter.player!.IsLockedToPath()
        ),
        ["loop a clip on the default sound"] = new(
            "True",
            () =>
            {
                // The action below names no sound of its own and falls back on the scene's
                // default, so the radio is made the default first and is then asked for the clip.
                KickStarter.sceneSettings.defaultSound = Radio;
                // Looping keeps the clip going, so it can still be heard when the result is read,
                // however long the run took.
                return [new ActionSound { audioClip = Assets.Find<AudioClip>("Audio/Two"), loop = true }];
            },
            () => Radio.IsPlaying(Assets.Find<AudioClip>("Audio/Two")!)
        ),
        ["fade a loop out"] = new(
            "False",
            () =>
                [
                    ActionSound.CreateNew_Play(Radio, doLoop: true),
                    ActionSound.CreateNew_Stop(Radio, 0.02f, waitUntilFinish: true),
                ],
            () => Radio.IsPlaying()
        ),
        ["crossfade, stop and resume music"] = new(
            "1",
            () =>
                [
                    ActionMusic.CreateNew_Play(0),
                    ActionMusic.CreateNew_Play(1, transitionTime: 0.2f, doCrossfade: true, waitUntilFinish: true),
                    ActionMusic.CreateNew_Stop(),
                    ActionMusic.CreateNew_ResumeLastTrack(),
                ],
            () => KickStarter.stateHandler.GetMusicEngine().GetCurrentTrackID()
        ),
        ["stop a timeline"] = new(
            "False",
            () =>
                [
                    new ActionTimeline { director = Get<Director>("Director") },
                    ActionTimeline.CreateNew_Stop(Get<Director>("Director"), pauseTimeline: false),
                ],
            () => Get<Director>("Director").IsPlaying
        ),
        ["bind a timeline's track to the player"] = new(
            "Ann",
            () =>
                [
                    new ActionTimeline
                    {
                        // Bindings go by position: the single entry belongs to the first track,
                        // which is also the track that is read afterwards. With isPlayer no object
                        // has to be given, and the player's name is expected.
                        director = Get<Director>("Director"),
                        updateBindings = true,
                        newBindings = [new() { isPlayer = true }],
                    },
                ],
            () => Get<Director>("Director").GetBinding(Get<Director>("Director").Timeline!.Tracks[0])?.Name
        ),
        ["change a video and pause it"] = new(
            "(Green, False)",
            () =>
                [
                    new ActionMovie
                    {
                        // Changing the clip and pausing are separate actions, so the result shows
                        // both that the new clip is in place and that the player has stopped.
                        videoPlayer = Get<VideoPlayer>("Screen"),
                        newClip = Assets.Find<VideoClip>("Videos/Green"),
                    },
                    ActionMovie.CreateNew_Stop(Get<VideoPlayer>("Screen"), pauseOnly: true),
                ],
            () => (Get<VideoPlayer>("Screen").Clip?.Name, Get<VideoPlayer>("Screen").IsPlaying)
        ),
        ["put a draggable on a track"] = new(
            "0.5",
            () =>
                [
                    new ActionTrackSet
                    {
                        // The position is a fraction of the track. The result is rounded to one
                        // decimal, so a small drift does not matter: 0.48 still reads 0.5.
                        dragObject = Get<Moveable_Drag>("Drawer"),
                        newTrack = Get<DragTrack>("Rail"),
                        positionAlong = 0.5f,
                    },
                ],
            () => MathF.Round(Get<Moveable_Drag>("Drawer").GetPositionAlong(), 1)
        ),
        ["change the player's material"] = new(
            "Brass",
            () => [new ActionChangeMaterial { isPlayer = true, newMaterial = Assets.Find<Material>("Actions/Brass") }],
            () => KickStarter.player!.GameObject.Get<Renderer>(Scope.Children)!.Materials[0]?.Name
        ),
        ["take the cursor away"] = new(
            "True",
            () => [ActionPlayerLock.CreateNew(LockType.NoChange, cursorLock: LockType.Disabled)],
            () => KickStarter.playerInput.IsCursorLocked()
        ),
        ["set options"] = new(
            "(True, 0.25, 0.5)",
            () =>
                [
                    ActionOptionSet.CreateNew_Subtitles(true),
                    ActionOptionSet.CreateNew_SFXVolume(0.25f),
                    ActionOptionSet.CreateNew_SpeechVolume(0.5f),
                ],
            () => (Options.AreSubtitlesOn(), Options.GetSFXVolume(), Options.GetSpeechVolume())
        ),
        ["switch profiles and delete one"] = new(
            "(0, 2)",
            () =>
                [
                    ActionManageProfiles.CreateNew_CreateProfile(),
                    ActionManageProfiles.CreateNew_CreateProfile(),
                    ActionManageProfiles.CreateNew_SwitchActiveProfile(DeleteProfileType.SetProfileID, "", "", 0),
                    ActionManageProfiles.CreateNew_DeleteProfile(DeleteProfileType.SetProfileID, "", "", 1),
                ],
            () => (Options.GetActiveProfileID(), Options.GetNumProfiles())
        ),
        ["rename a profile by its place in a list"] = new(
            "on",
            () =>
            {
                // With showActive the active profile takes up a slot in the list as well, and the
                // slot index used below counts on that.
                TestMenus.Add(
                    TestMenus.Define(MenuSource.Talewright, new MenuProfilesList { title = "Profiles", showActive = true })
                );
                // Slot 1 exists only once the second profile has been created, so creating comes
                // first. The new profile is also the active one, which is why its new name can be
                // read through GetProfileName. The name comes from global variable 3.
                return
                [
                    ActionManageProfiles.CreateNew_CreateProfile(),
                    ActionManageProfiles.CreateNew_RenameProfile(3, DeleteProfileType.SetSlotIndex, "Test", "Profiles", 1),
                ];
            },
            () => KickStarter.options.GetProfileName()
        ),
    };

    /// <summary>
    /// Pairs each row with three ways of running it. The expected text does not depend on the way,
    /// so an action has to leave the same state whether it is played or skipped.
    /// </summary>
    public static MatrixTheoryData<string, Skipped> Cases => new(_rows.Keys, [Skipped.Never, Skipped.Before, Skipped.After]);

    /// <summary>
    /// Looked up anew on each use, so the table can mention it without holding on to an object of a
    /// scene that has gone.
    /// </summary>
    private static Container Box => Get<Container>("Chest");
    private static Sound Radio => Get<Sound>("Radio");

    [Theory]
    [MemberData(nameof(Cases))]
    public void An_action_has_its_effect(string name, Skipped skipped)
    {
        ActionRow row = _rows[name];
        // Calling the factory here does the row's setup in the current scene, right before the
        // list is built and run.
        Run.PlayCutscene(NewCutscene(row.Actions()), skipped);
        // The reading function is handed over uncalled and is evaluated only after the run.
        AssertReads(row.Expected, row.Look);
        // Reaching the right state is not enough: an action that warned on the way fails the row
        // too.
        Assert.Empty(Run.Logged(LogKind.Warning));
    }

    [Theory]
    [InlineData(ChooseSceneBy.Name)]
    [InlineData(ChooseSceneBy.Number)]
    public void A_restart_begins_with_the_chosen_scene_and_the_first_values(ChooseSceneBy referenceScenesBy)
    {
        KickStarter.settingsManager.referenceScenesInSave = referenceScenesBy;
        // Without player switching there is a single set of carried items to look at after the
        // restart.
        KickStarter.settingsManager.playerSwitching = PlayerSwitching.DoNotAllow;
        // Moves the variable away from its first value, so that reading 0 later proves the reset.
        GlobalVariables.SetIntegerValue(1, 5);
        const LockType Off = LockType.Disabled;
        // The locks come first in the list, so the systems are off when the game restarts, and a
        // restart that kept them would be noticed.
        Cutscenes.Start(
            ActionSystemLock.CreateNew(Off, Off, Off, Off, Off, Off, Off, Off, Off, Off, Off),
            new ActionEndGame
            {
                endGameType = TLW_EndGameType.RestartGame,
                chooseSceneBy = ChooseSceneBy.Name,
                sceneName = "Hall",
            }
        );
        // The name alone is not enough, since loading may still be going on when it changes.
        Run.Await(() => SceneChanger.CurrentSceneName == "Hall" && !KickStarter.sceneChanger.IsLoading());
        // The restart must undo both the 5 set above and the items that the player carries in the
        // parlour.
        Assert.Equal((0, 0), (Global(1), Inventory.GetNumberOfItemsCarried()));

        StateHandler systems = KickStarter.stateHandler;
        // Writing the state into fresh save data is a way to read the switches of all these
        // systems at once; false means that a system is on.
        MainData saved = systems.SaveMainData(new MainData());
        Assert.Equal(
            (false, false, false, false),
            (saved.cursorIsOff, saved.inputIsOff, saved.interactionIsOff, saved.menuIsOff)
        );
        Assert.Equal(
            (false, false, false, false),
            (saved.movementIsOff, saved.cameraIsOff, saved.triggerIsOff, saved.playerIsOff)
        );
        // Dragging has no flag among those compared above, so it is asked for directly.
        Assert.True(systems.CanInteractWithDraggables());
        // Gives the new scene a few frames before the saving lock is read.
        Run.Frames(3);
        Assert.False(PlayerMenus.IsSavingLocked());
    }

    [Fact]
    public void A_conversation_is_shown_in_the_named_element()
    {
        // The element's title and the menu's name are the two names by which the action finds
        // where to show the options.
        Menu menu = TestMenus.Add(TestMenus.Define(MenuSource.Talewright, new MenuDialogList { title = "Options" }));
        Cutscenes.Start(
            new ActionConversation
            {
                conversation = Get<Conversation>("Talk"),
                setElement = true,
                menuName = "Test",
                containerElementName = "Options",
            }
        );
        // Leaves time for the menu to open, as the texts are read from what is shown on screen.
        Run.Seconds(0.5f);
        Assert.Contains("Hello", TestMenus.ShownTexts());
        Assert.True(menu.IsOn());
    }

    [Fact]
    public void A_scene_is_preloaded_without_being_opened()
    {
        string? preloaded = null;
        // Subscribed before the list starts, so the event cannot be missed; the wait below then
        // only watches the local variable.
        EventManager.OnCompleteScenePreload += name => preloaded = name;
        Cutscenes.Start(ActionScene.CreateNew_PreloadOnly("Hall"));
        Run.Await(() => preloaded is not null);
        // The event names the hall, while the parlour is still the current scene.
        Assert.Equal(("Hall", "Parlour"), (preloaded, SceneChanger.CurrentSceneName));
    }

    [Fact]
    public void The_scripted_example_walks_speaks_and_gives()
    {
        ScriptedActionListExample example = new GameObject("Example").Add<ScriptedActionListExample>();
        // The fields are what the example builds its actions from, so they are filled in before
        // the sequence is started.
        example.markerToMoveTo = Get<Marker>("Eye");
        example.playerSpeechText = "Here";
        example.inventoryItemIDToAdd = Gem;
        example.RunSequenceExample();
        // Receiving the gem serves as the sign that the sequence is through, so the speech and the
        // walk are judged only afterwards. The long limit leaves room for both.
        Run.Until(() => Inventory.IsCarryingItem(Gem), atMostSeconds: 20);
        // Single also fails when the line was logged twice or not at all.
        Assert.Equal("Here", KickStarter.runtimeVariables.GetSpeechLog().Single().fullText);
        // Measures the distance from the world's origin and not from the marker, so this depends
        // on where the marker stands in the scene.
        Assert.InRange(Run.Player.Transform.Position.Length(), 0, 0.3f);
    }
}

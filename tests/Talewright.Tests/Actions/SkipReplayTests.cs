/*
 * Plays a table of small cutscenes, unskipped and skipped at different moments, and expects the
 * same final state from each of them. A row's Arrange builds its objects in the running game and
 * returns the actions together with a function that reads the result. The test method wraps those
 * actions in a cutscene with three parameters, plays it, lets scene loading and leftover lists
 * finish, and only then calls the reading function. Rows favour effects that show when they happen
 * twice or not at all, such as counters, item amounts and toggles. The helpers at the end build
 * the lists, parameters and containers that several rows share.
 */
using static TLW.Tests.TestCutscenes;
using static TLW.Tests.TestItems;

namespace TLW.Tests;

/// <summary>A skip replays the cutscene from its start; what has played must not take effect a second time.</summary>
public class SkipReplayTests : ParlourTest
{
    /// <summary>
    /// These IDs belong to the parameters of the outer cutscene and follow the order in which the
    /// test method creates them. Lists called with their own parameters number them separately.
    /// </summary>
    private const int ItemParameter = 0;
    private const int NumberParameter = 1;
    private const int ObjectParameter = 2;

    // Each row prepares the game, and returns the cutscene's actions and what to look at afterwards.
    private static readonly Dictionary<string, (string Expected, Func<(List<Action>, Func<object?>)> Arrange)> _rows = new()
    {
        ["start a list by message"] = ("key coin4", () =>
            ([new ActionSendMessage { linkedObject = Scenes.Find("Give coin"), messageToSend = MessageToSend.Interact }], () =>
                Carried.Slots()
            )
        ),
        ["start a list by message twice"] = ("key coin5", () =>
        {
            // Two separate actions start the same list, so 3 coins become 5. After a skip during
            // the pause, the first message must not give its coin again, but the second one still
            // has to give its own.
            ActionSendMessage send = new() { linkedObject = Scenes.Find("Give coin"), messageToSend = MessageToSend.Interact };
            ActionSendMessage again = new() { linkedObject = Scenes.Find("Give coin"), messageToSend = MessageToSend.Interact };
            return ([send, ActionPause.CreateNew(0.2f), again], () => Carried.Slots());
        }),
        ["knock three times and take a coin"] = ("3 key coin4", () =>
        {
            ActionVarSet knock = Increase(1);
            ActionVarCheck isOpen = ActionVarCheck.CreateNew_Global(1, 3);
            // The first output is taken when the variable equals 3 and goes on to the coin; the
            // second jumps back to knock. The variable goes 1, 2, 3, so the same action instances
            // run three times before the list ends, and a skip in the second round must add just
            // the knocks that are missing.
            isOpen.SetOutputs(new ActionEnd(), new ActionEnd(knock));
            return ([knock, ActionPause.CreateNew(0.08f), isOpen, ActionInventorySet.CreateNew_Add(Coin)], () =>
                $"{Global(1)} {Carried.Slots()}"
            );
        }),
        ["start lists that cannot be skipped"] = ("key coin5 coin2", () =>
        {
            // Each gives one coin, if it starts at its second action.
            Cutscene called = NewCutscene(GiveGemAndCoin());
            // Four lists give a coin each: called, asset, sentFor and next. With the 3 at the
            // start that makes 7, which the inventory shows as a slot of 5 and a slot of 2. A gem
            // in the result would mean that a starting index of 1 had been ignored.
            Cutscene sentFor = NewCutscene([ActionInventorySet.CreateNew_Add(Coin)]);
            Cutscene next = NewCutscene([ActionInventorySet.CreateNew_Add(Coin)]);
            called.isSkippable = sentFor.isSkippable = next.isSkippable = false;
            GameObject holder = new("Holder");
            // The message goes to the holder with affectChildren set, so the list must be its
            // child to be reached.
            sentFor.Transform.SetParent(holder.Transform);
            ActionListAsset asset = new() { actions = GiveGemAndCoin(), isSkippable = false };
            ActionPause first = ActionPause.CreateNew(0.05f);
            // Here the unskippable list is reached through the output of a pause in a skippable
            // one, not through an action that runs it directly.
            first.SetOutput(new ActionEnd(next));
            return (
                [
                    ActionRunActionList.CreateNew(called, startingActionIndex: 1),
                    ActionRunActionList.CreateNew(asset, startingActionIndex: 1),
                    new ActionSendMessage
                    {
                        linkedObject = holder,
                        affectChildren = true,
                        messageToSend = MessageToSend.Interact,
                    },
                    ActionRunActionList.CreateNew(NewCutscene([first])),
                ],
                () => Carried.Slots()
            );

            static List<Action> GiveGemAndCoin() =>
                [ActionInventorySet.CreateNew_Add(Gem), ActionInventorySet.CreateNew_Add(Coin)];
        }),
        ["add an object in a list that cannot be skipped"] = ("1", () =>
        {
            // The added object belongs to a list that goes on by itself while its caller is
            // skipped. A count of 2 would mean that the list was started again by the replay.
            Cutscene deliver = NewCutscene([ActionInstantiate.CreateNew_Add(Assets.Find<GameObject>("Inventory/Note")!)]);
            deliver.isSkippable = false;
            return ([ActionRunActionList.CreateNew(deliver)], () => All<RememberNote>().Count);
        }),
        ["fade out, and let another list fade in that cannot be skipped"] = ("0", () =>
            ([ActionFade.CreateNew(FadeType.fadeOut, 0), ActionRunActionList.CreateNew(FadeInLater()), Pause()], () =>
                KickStarter.mainCamera!.GetFadeAlpha()
            )
        ),
        ["rearrange the scene at once before another list fades in that cannot be skipped"] = ("0", () => (
                [
                    ActionFade.CreateNew(FadeType.fadeOut, 0),
                    ActionTransform.CreateNew_TranslateTo(
                        new GameObject("Crate").Add<Moveable>(),
                        Vector3.One,
                        transitionTime: 0
                    ),
                    new ActionCharFace
                    {
                        isPlayer = true,
                        faceObject = new GameObject("Window"),
                        isInstant = true,
                    },
                    new ActionCharFaceDirection { isPlayer = true, isInstant = true },
                    ActionRunActionList.CreateNew(FadeInLater()),
                    Pause(),
                ],
                () => KickStarter.mainCamera!.GetFadeAlpha()
            )),
        ["push an object without waiting, and teleport it later"] = ("(3, 0)", () =>
        {
            GameObject crate = new("Crate");
            // The push takes 0.25 seconds and the pause after it 0.3, so in normal play the crate
            // has reached 9 before it is teleported to 3. A replay must not let the earlier push
            // have the last word.
            ActionTransform push = ActionTransform.CreateNew_TranslateTo(
                crate.Add<Moveable>(),
                new Vector3(9, 0, 0),
                transitionTime: 0.25f
            );
            return (
                [push, ActionRunActionList.CreateNew(Unskippable()), Pause(), ActionTeleport.CreateNew(crate, MarkerAt(3))],
                () => (crate.Transform.Position.X, crate.Transform.Position.Y)
            );
        }),
        ["stop a list, and then do something else with its object"] = ("(3, 0)", () =>
        {
            GameObject crate = new("Crate");
            // The list would teleport the crate to 9 after 9 seconds, but it is stopped long
            // before. A crate at 9 would mean that skipping had carried the stopped list through
            // to its end.
            Cutscene push = NewCutscene([ActionPause.CreateNew(9), ActionTeleport.CreateNew(crate, MarkerAt(9))]);
            return (
                [
                    ActionRunActionList.CreateNew(push),
                    ActionRunActionList.CreateNew(Unskippable()),
                    Pause(),
                    ActionStopActionList.CreateNew(push),
                    ActionTeleport.CreateNew(crate, MarkerAt(3)),
                ],
                () => (crate.Transform.Position.X, crate.Transform.Position.Y)
            );
        }),
        ["fade out, let another list fade in that cannot be skipped, and stop a third"] = ("0", () =>
        {
            // This list does nothing but wait, so that there is still something to stop once the
            // other list has faded in. Replaying the fade-out after that fade-in would leave the
            // screen dark and the alpha above 0.
            Cutscene wait = NewCutscene([ActionPause.CreateNew(9)]);
            return (
                [
                    ActionFade.CreateNew(FadeType.fadeOut, 0),
                    ActionRunActionList.CreateNew(wait),
                    ActionRunActionList.CreateNew(FadeInLater()),
                    Pause(),
                    ActionStopActionList.CreateNew(wait),
                ],
                () => KickStarter.mainCamera!.GetFadeAlpha()
            );
        }),
        ["go on when the second of two branches has arrived"] = ("(3, 0)", () =>
        {
            GameObject crate = new("Crate");
            // The first branch enters at action 1 and passes both pauses; the second enters at
            // action 2 and passes only the later one. They therefore reach the counter at
            // different times.
            ActionParallel part = new() { numSockets = 2, endings = [new ActionEnd(1), new ActionEnd(2)] };
            ActionVarCheck areBothHere = ActionVarCheck.CreateNew_Global(1, 2);
            // The first branch to arrive raises the variable to 1, fails the check and stops. The
            // other raises it to 2 and goes on to teleport the crate to 3. A lost or repeated
            // arrival would make the check miss its value.
            areBothHere.SetOutputs(new ActionEnd(), new ActionEnd(stopAfter: true));
            Cutscene meet = NewCutscene([
                part,
                ActionPause.CreateNew(0.03f),
                ActionPause.CreateNew(0.05f),
                Increase(1),
                areBothHere,
                ActionTeleport.CreateNew(crate, MarkerAt(3)),
            ]);
            // The crate is first put at 0 by the outer list, so a replay of that teleport after
            // the inner list has finished would show as (0, 0).
            return ([ActionTeleport.CreateNew(crate, MarkerAt(0)), ActionRunActionList.CreateNew(meet), Pause()], () =>
                (crate.Transform.Position.X, crate.Transform.Position.Y)
            );
        }),
        ["add an object, and start a list that cannot be skipped"] = ("1", () =>
            (
                [
                    ActionInstantiate.CreateNew_Add(Assets.Find<GameObject>("Inventory/Note")!),
                    ActionRunActionList.CreateNew(Unskippable()),
                ],
                () => All<RememberNote>().Count
            )
        ),
        ["knock until it is opened, in two lists by turns"] = ("3 key coin4", () =>
        {
            ActionPause listen = ActionPause.CreateNew(0.08f);
            Cutscene knock = NewCutscene([Increase(1), listen]);
            ActionVarCheck isOpen = ActionVarCheck.CreateNew_Global(1, 3);
            isOpen.SetOutputs(new ActionEnd(), new ActionEnd(knock));
            // The two lists refer to each other, so this output is set last, when the check it
            // leads to already knows the knock list. Three rounds of 0.08 seconds take about 0.24,
            // which fits into the outer pause of 0.3.
            listen.SetOutput(new ActionEnd(NewCutscene([isOpen, ActionInventorySet.CreateNew_Add(Coin)])));
            return ([ActionRunActionList.CreateNew(knock), Pause()], () => $"{Global(1)} {Carried.Slots()}");
        }),
        ["wait for a list and go on in another"] = ("key coin4 gem", () =>
        {
            ActionRunActionList call = ActionRunActionList.CreateNew(NewCutscene([ActionInventorySet.CreateNew_Add(Coin)]));
            // Because the call waits, its output is taken once the coin has been given. The
            // follow-up list then gives the gem and stays open for 0.2 seconds, which leaves time
            // for a skip after both items have arrived.
            call.willWait = true;
            call.SetOutput(new ActionEnd(NewCutscene([ActionInventorySet.CreateNew_Add(Gem), ActionPause.CreateNew(0.2f)])));
            return ([ActionRunActionList.CreateNew(NewCutscene([call]))], () => Carried.Slots());
        }),
        ["run a hotspot's interaction twice"] = ("key coin5", () =>
        {
            Interaction take = new GameObject("Take a coin").Add<Interaction>();
            // The interaction lasts 0.1 seconds and the cutscene waits 0.2 between its two runs,
            // so the first run is over before the second begins. Both give a coin: 3 + 2 = 5.
            take.actions = [ActionInventorySet.CreateNew_Add(Coin), ActionPause.CreateNew(0.1f)];
            Hotspot hotspot = new GameObject("Bowl").Add<Hotspot>();
            hotspot.provideUseInteraction = true;
            hotspot.useButtons = [new Button { interaction = take }];
            return (
                [
                    ActionInteractionRun.CreateNew(hotspot, InteractionType.Use),
                    ActionPause.CreateNew(0.2f),
                    ActionInteractionRun.CreateNew(hotspot, InteractionType.Use),
                ],
                () => Carried.Slots()
            );
        }),
        ["press a menu's toggle key"] = ("True", () =>
        {
            Desk.appearType = AppearType.OnInputKey;
            Desk.toggleKey = "Menu";
            // The key toggles the menu, so a second press during a replay would close it again and
            // the result would be False.
            return ([new ActionInputSimulate { inputAxis = "Menu" }], () => Desk.IsOn());
        }),
        ["run a timer for a while"] = ("1", () =>
        {
            KickStarter.variablesManager.timers.Add(new Timer { id = 3 });
            int starts = 0;
            // The handler counts starts because the timer's final state would not tell: it is
            // stopped at the end whether it was started once or twice.
            EventManager.OnTimerStart += _ => starts++;
            return (
                [ActionTimerSet.CreateNew(3, TimerMethod.Start), Pause(), ActionTimerSet.CreateNew(3, TimerMethod.Stop)],
                () => starts
            );
        }),
        ["add a scene with its start cutscene"] = ("1", () =>
        {
            ActionSceneAdd add = ActionSceneAdd.CreateNew_Add("Hall", runCutsceneOnStart: true);
            // With this set, adding the scene again would run its start cutscene again even though
            // the scene is already open, so a repeated add shows in the count.
            add.runCutsceneIfAlreadyOpen = true;
            int greetings = 0;
            // Beginnings that are themselves part of a skip are left out; the count is of
            // greetings that really play.
            EventManager.OnBeginActionList += (list, _, _, isSkipping) =>
                greetings += list.Name == "Greeting" && !isSkipping ? 1 : 0;
            return ([add], () => greetings);
        }),
        ["remove one of two dropped items"] = ("1", () => AfterDropping(2, [RemoveKey()])),
        ["remove two of three dropped items"] = ("1", () => AfterDropping(3, [RemoveKey(), Pause(), RemoveKey()])),
        ["drop an item and remove it"] = ("0", () => AfterDropping(0, [DropKey(), Pause(), RemoveKey()])),
        ["remove an item and drop another"] = ("1", () => AfterDropping(1, [RemoveKey(), Pause(), DropKey()])),
        ["add an object and swap it"] = ("(0, 1)", () =>
        {
            ActionInstantiate add = ActionInstantiate.CreateNew_Add(Assets.Find<GameObject>("Inventory/Note")!);
            // The spawned object is stored in the parameter from which the next action takes the
            // object to replace. The swap must therefore find the very note that was added: no
            // note and one spark remain, read as (0, 1).
            add.spawnedObjectParameterID = ObjectParameter;
            ActionInstantiate swap = ActionInstantiate.CreateNew_Replace(Assets.Find<GameObject>("Actions/Spark")!, null!);
            swap.replaceParameterID = ObjectParameter;
            return ([add, Pause(), swap], () => (All<RememberNote>().Count, All<RememberTransform>().Count));
        }),
        ["raise an item's property"] = ("(11, 11)", () =>
            (
                [
                    CopyCoinProperty(ActionInvProperty.Method.PropertyToVariable),
                    Increase(1),
                    Pause(),
                    CopyCoinProperty(ActionInvProperty.Method.VariableToProperty),
                ],
                () => (Global(1), Inventory.GetInstance(Coin)!.GetProperty(2)!.IntegerValue)
            )
        ),
        ["read a property of an item that is then lost"] = ("10", () =>
            (
                [
                    ActionVarSet.CreateNew_Global(1, 0),
                    CopyCoinProperty(ActionInvProperty.Method.PropertyToVariable),
                    ActionInventorySet.CreateNew_Remove(Coin),
                ],
                () => Global(1)
            )
        ),
        ["keep a variable's old value in a parameter"] = ("(1, 0)", () => (
                [
                    new ActionParamSet
                    {
                        // The parameter takes the value 0 before the variable is raised to 1, and
                        // variable 2 is later set from the parameter. If a replay copied the
                        // variable again after the increase, variable 2 would end as 1 instead of
                        // 0.
                        changeOwn = true,
                        parameterID = NumberParameter,
                        setParamMethod = SetParamMethod.CopiedFromGlobalVariable,
                        globalVariableID = 1,
                    },
                    Increase(1),
                    Pause(),
                    new ActionVarSet { variableID = 2, setParameterID = NumberParameter },
                ],
                () => (Global(1), Global(2))
            )),
        ["start and complete an objective"] = ("2", () =>
        {
            int updates = 0;
            // One update comes from starting the objective and one from completing it. A replay
            // that set the first state again would raise the count above 2, though the objective
            // would end in the same state.
            EventManager.OnObjectiveUpdate += (_, _) => updates++;
            return (
                [new ActionObjectiveSet { objectiveID = 7 }, Pause(), new ActionObjectiveSet { objectiveID = 7, newStateID = 1 }],
                () => updates
            );
        }),
        ["pause a patrol and resume it"] = ("True", () =>
        {
            Cutscene patrol = NewCutscene(Patrol());
            patrol.actionListType = ActionListType.RunInBackground;
            // The patrol is started before the cutscene, so the cutscene pauses a list that is
            // already under way and that it did not start itself.
            patrol.Interact();
            return (
                [ActionPauseActionList.CreateNew_Pause(patrol), Pause(), ActionPauseActionList.CreateNew_Resume(patrol)],
                () => patrol.AreActionsRunning()
            );
        }),
        ["pause an asset and resume it"] = ("True", () =>
        {
            ActionListAsset patrol = new() { actions = Patrol(), actionListType = ActionListType.RunInBackground };
            patrol.Interact();
            // An asset's running state is asked of the asset list manager, while the cutscene in
            // the row before answers for itself.
            return (
                [ActionPauseActionList.CreateNew_Pause(patrol), Pause(), ActionPauseActionList.CreateNew_Resume(patrol)],
                () => KickStarter.actionListAssetManager.IsListRunning(patrol)
            );
        }),
        ["run a list twice with parameters"] = ("key coin4 gem (5, 7)", () =>
        {
            // Both calls use the same list with different values: the first sets variable 1 to 5
            // and gives a coin, the second sets variable 2 to 7 and gives a gem. A replay that
            // kept only the latest parameters would mix them up.
            Cutscene list = NewCutscene(SetAndGive(), Parameters());
            return (
                [Call(ActionRunActionList.CreateNew(list), 1, 5, Coin), Call(ActionRunActionList.CreateNew(list), 2, 7, Gem)],
                () => $"{Carried.Slots()} {(Global(1), Global(2))}"
            );
        }),
        ["run an asset twice with parameters"] = ("key coin4 gem (5, 7)", () => CallAssetTwice(new ActionListAsset())),
        ["run an asset of several instances twice"] = ("key coin4 gem (5, 7)", () =>
            CallAssetTwice(new ActionListAsset { canRunMultipleInstances = true })
        ),
        ["count the items given"] = ("2", () =>
        {
            // The reaction counts changes to the inventory, not items held, so an item given again
            // or taken back by a replay would raise the count above 2.
            React(new EventInventoryAddRemove(), Increase(1));
            return ([ActionInventorySet.CreateNew_Add(Coin), ActionInventorySet.CreateNew_Add(Gem)], () => Global(1));
        }),
        ["give an item when a variable changes"] = ("key coin4", () =>
        {
            // The coin comes from the reaction and is in no action of the cutscene. Increasing the
            // variable twice would trigger it twice and give 5 coins.
            React(new EventVariableChange { varID = 1 }, ActionInventorySet.CreateNew_Add(Coin));
            return ([Increase(1)], () => Carried.Slots());
        }),
        ["take an output in turn and raise its counter"] = ("3", () =>
        {
            ActionVarSequence sequence = ActionVarSequence.CreateNew(2, doLoop: false);
            sequence.saveToVariable = true;
            sequence.variableID = 1;
            // Neither output stops the list, so the increase follows whichever is taken. The
            // sequence leaves its counter at 2 in variable 1 and the increase makes it 3, which a
            // replay must neither overwrite nor add to.
            sequence.endings = [new ActionEnd(false), new ActionEnd(false)];
            return ([sequence, Increase(1)], () => Global(1));
        }),
        ["fill and empty an added object"] = ("(2, 7, 1) key coin3 gem", () =>
        {
            // The template stays in the scene beside its copy, so whatever reads the result has to
            // tell the two apart.
            GameObject template = new("Crate");
            template.Add<Container>();
            template.Add<Variables>().vars =
            [
                new GVar { id = 1, type = VariableType.Integer },
                new GVar { id = 2, type = VariableType.Integer },
            ];
            ActionInstantiate add = ActionInstantiate.CreateNew_Add(template);
            // Later actions reach the new crate through this parameter, since the object does not
            // exist until the action has run.
            add.spawnedObjectParameterID = ObjectParameter;
            return (
                [
                    new ActionVarSet { variableID = 1, intValue = 7 },
                    add,
                    IncreaseInCrate(),
                    new ActionVarCopy
                    {
                        oldVariableID = 1,
                        newLocation = VariableLocation.Component,
                        newVariableID = 2,
                        newParameterID = ObjectParameter,
                    },
                    new ActionContainerSet { parameterID = ObjectParameter, invID = Coin },
                    new ActionContainerSet { parameterID = ObjectParameter, invID = Gem },
                    new ActionContainerSet
                    {
                        parameterID = ObjectParameter,
                        containerAction = ActionContainerSet.ContainerAction.Remove,
                        containerTransfer = ActionContainerSet.ContainerTransfer.TransferToPlayer,
                        invID = Gem,
                    },
                    Pause(),
                    IncreaseInCrate(),
                ],
                () =>
                {
                    // The crate's first variable was raised twice, to 2, and its second copied the
                    // global 7. It received a coin and a gem and passed the gem to the player, so
                    // one item is left in it and the player holds a gem more.
                    Variables crate = All<Variables>().Single(found => found.Name == "Crate" && found.GameObject != template);
                    InvCollection items = crate.GameObject.Get<Container>()!.InvCollection;
                    return $"{(crate.vars[0].IntegerValue, crate.vars[1].IntegerValue, items.GetCount())} {Carried.Slots()}";
                }
            );

            ActionVarSet IncreaseInCrate()
            {
                // The plain increase is redirected from a global variable to the one with the same
                // ID on the object in the parameter.
                ActionVarSet increase = Increase(1);
                increase.location = VariableLocation.Component;
                increase.parameterID = ObjectParameter;
                return increase;
            }
        }),
        ["move items into an added container, and one of them on"] = ("key gem | coin2 | key coin4", () =>
        {
            Container chest = Chest("key coin3 gem");
            ActionContainerSet takeOut = Remove(Coin);
            takeOut.container = chest;
            takeOut.containerTransfer = ActionContainerSet.ContainerTransfer.TransferToOtherContainer;
            takeOut.transferContainerParameterID = ObjectParameter;
            // All three coins go from the chest to the crate, and the next action takes one of
            // them on to the player. That leaves 2 in the crate and brings the player from 3 to 4.
            takeOut.removeAllInstances = true;
            ActionContainerSet takeOn = Remove(Coin);
            takeOn.parameterID = ObjectParameter;
            takeOn.containerTransfer = ActionContainerSet.ContainerTransfer.TransferToPlayer;
            return ([AddCrate(), takeOut, takeOn], () => $"{chest.Slots()} | {Crate.Slots()} | {Carried.Slots()}");

            // This sets only what both moves share; the source and the destination are filled in
            // by the row.
            static ActionContainerSet Remove(int itemID) =>
                new() { containerAction = ActionContainerSet.ContainerAction.Remove, invID = itemID };
        }),
        ["move items into an added container in a loop"] = ("3", () =>
        {
            Container chest = Chest("coin3");
            ActionContainerSet move = new()
            {
                containerAction = ActionContainerSet.ContainerAction.Remove,
                invID = Coin,
                container = chest,
                containerTransfer = ActionContainerSet.ContainerTransfer.TransferToOtherContainer,
                transferContainerParameterID = ObjectParameter,
            };
            ActionVarSequence twice = ActionVarSequence.CreateNew(2, doLoop: false);
            // The first time the sequence jumps back to the move, the second time it goes on to
            // the end, so the same action moves two coins.
            twice.endings = [new ActionEnd { resultAction = ResultAction.Skip, skipActionActual = move }, new ActionEnd()];
            // The sum is read and not the two amounts: 1 left in the chest and 2 in the crate make
            // 3. A coin lost with a discarded crate or moved twice from a copy would change it.
            return ([AddCrate(), move, twice], () => chest.GetCount(Coin) + Crate.GetCount(Coin));
        }),
        ["pick an object up into an added container"] = ("key | 0", () =>
        {
            // The object is put in the scene before the cutscene plays, so after picking it up a
            // replay no longer finds the original there.
            SceneItem key = new InvInstance(DoorKey).SpawnInScene()!;
            ActionInventoryPrefab pickUp = new()
            {
                method = ActionInventoryPrefab.Method.SceneToItem,
                sceneItem = key,
                removeOriginal = true,
                itemSource = ActionInventoryPrefab.ItemSource.Container,
                containerParameterID = ObjectParameter,
            };
            return ([AddCrate(), pickUp], () => $"{Crate.Slots()} | {All<SceneItem>().Count}");
        }),
        ["pick two objects up and use the result of each"] = ("gem coin", () =>
            ([AddCrate(), .. PickUpAndCopyToCrate(Gem), .. PickUpAndCopyToCrate(Coin)], () => Crate.Slots())
        ),
        ["drop an item out of an added container"] = ("coin | 1", () =>
        {
            ActionInventoryPrefab drop = ActionInventoryPrefab.CreateNew_ItemToScene(DoorKey);
            drop.removeOriginal = true;
            drop.itemSource = ActionInventoryPrefab.ItemSource.Container;
            drop.containerParameterID = ObjectParameter;
            // The key leaves the crate for the scene: the coin stays behind and one scene item
            // exists. A second drop would give 2.
            return ([AddCrate(DoorKey, Coin), drop], () => $"{Crate.Slots()} | {All<SceneItem>().Count}");
        }),
        ["put an object on an added object"] = ("Crate", () =>
        {
            GameObject lamp = new("Lamp on a crate");
            ActionParent put = new() { obToAffect = lamp, parentTransformParameterID = ObjectParameter };
            // A crate that was destroyed and added again by a replay could take the lamp on it
            // along, hence the check that the lamp is alive and active before its parent is read.
            return ([AddCrate(), put], () => lamp.Alive() && lamp.IsActiveInScene ? lamp.Transform.Parent?.Name : "lost");
        }),
        ["resume a list that then ends"] = ("key coin3 gem", () =>
        {
            Cutscene errand = NewCutscene([ActionPause.CreateNew(0.01f), ActionInventorySet.CreateNew_Add(Gem)]);
            errand.actionListType = ActionListType.RunInBackground;
            errand.Interact();
            // The errand is paused right after it starts, so its gem is still to come when the
            // cutscene resumes it. It ends within the outer pause, and resuming it again in a
            // replay must not bring a second gem.
            errand.Pause();
            return ([ActionPauseActionList.CreateNew_Resume(errand), Pause()], () => Carried.Slots());
        }),
    };

    /// <summary>
    /// Cases carry the row's name and not its delegates; the test looks the row up by that name. A
    /// new row is thus combined with all values of Skipped without further work.
    /// </summary>
    public static MatrixTheoryData<string, Skipped> Cases => new(_rows.Keys, Enum.GetValues<Skipped>());

    [Theory]
    [MemberData(nameof(Cases))]
    public void A_cutscene_ends_in_the_same_state_whenever_it_is_skipped(string name, Skipped skipped)
    {
        (List<Action> actions, Func<object?> look) = _rows[name].Arrange();
        // The item parameter starts out as the door key, which RemoveKey relies on. The other two
        // begin unset and are filled by the rows that use them.
        Cutscene list = NewCutscene(
            actions,
            new ActionParameter { parameterType = ParameterType.InventoryItem, intValue = DoorKey },
            new ActionParameter { parameterType = ParameterType.Integer },
            new ActionParameter { parameterType = ParameterType.GameObject }
        );

        Run.PlayCutscene(list, skipped);
        // A scene may still be loading when the cutscene is over, and its start cutscene has to
        // run before the result is read.
        Run.Await(() => !KickStarter.sceneChanger.IsLoading());
        // Lists that could not be skipped go on after the cutscene has ended; this gives them time
        // to take effect.
        Run.Seconds(0.3f);

        AssertReads(_rows[name].Expected, look);
        // The right final state is not enough: a replayed action that reported a problem, for
        // example with an object already gone, also fails the test.
        Assert.DoesNotContain(Run.Logged(LogKind.Warning), line => line.Contains("From Action"));
    }

    private static (List<Action>, Func<object?>) CallAssetTwice(ActionListAsset asset)
    {
        asset.actions = SetAndGive();
        asset.parameters = Parameters();
        // The asset is created by the row, which decides whether it may run in several instances.
        // Its parameters are filled in here, so both rows expect the same result.
        asset.useParameters = true;
        return (
            [Call(ActionRunActionList.CreateNew(asset), 1, 5, Coin), Call(ActionRunActionList.CreateNew(asset), 2, 7, Gem)],
            () => $"{Carried.Slots()} {(Global(1), Global(2))}"
        );
    }

    /// <summary>The container that was added last; its template is in the scene, too.</summary>
    private static Container Crate => All<Container>().Last(found => found.Name == "Crate");

    /// <summary>
    /// The items are put into the template, so the added copy starts with them; without arguments
    /// the container is empty. The name matters, as the Crate property searches by it.
    /// </summary>
    private static ActionInstantiate AddCrate(params int[] itemIDs)
    {
        GameObject template = new("Crate");
        template.Add<Container>().items = [.. itemIDs.Select(itemID => new ContainerItem(itemID))];
        ActionInstantiate add = ActionInstantiate.CreateNew_Add(template);
        add.spawnedObjectParameterID = ObjectParameter;
        return add;
    }

    private static List<Action> PickUpAndCopyToCrate(int itemID)
    {
        // The item borrows the door key's prefab so that it can be spawned in the scene. This must
        // come before SpawnInScene below.
        Item(itemID).linkedPrefab = Item(DoorKey).linkedPrefab;
        return
        [
            new ActionInventoryPrefab
            {
                // The picked up item goes to the player and is noted in the item parameter, from
                // which the next action adds it to the crate. Used for two items in a row, the
                // parameter is overwritten, so a replay has to keep the first value for the first
                // copy.
                method = ActionInventoryPrefab.Method.SceneToItem,
                sceneItem = new InvInstance(itemID).SpawnInScene(),
                removeOriginal = true,
                itemSource = ActionInventoryPrefab.ItemSource.PlayerInventory,
                newItemParameterID = ItemParameter,
            },
            new ActionContainerSet { parameterID = ObjectParameter, invParameterID = ItemParameter },
        ];
    }

    /// <summary>Sets a variable, waits, and gives an item. All three values are parameters.</summary>
    private static List<Action> SetAndGive() =>
        [
            new ActionVarSet { parameterID = 0, setParameterID = 1 },
            ActionPause.CreateNew(0.08f),
            new ActionInventorySet { parameterID = 2 },
        ];

    /// <summary>
    /// The IDs 0, 1 and 2 are the ones SetAndGive refers to. Left at their defaults, the values
    /// serve as the declaration on the list; Call passes the real ones.
    /// </summary>
    private static List<ActionParameter> Parameters(int variableID = 0, int value = 0, int itemID = 0) =>
        [
            new(0) { parameterType = ParameterType.GlobalVariable, intValue = variableID },
            new(1) { parameterType = ParameterType.Integer, intValue = value },
            new(2) { parameterType = ParameterType.InventoryItem, intValue = itemID },
        ];

    private static ActionRunActionList Call(ActionRunActionList call, int variableID, int value, int itemID)
    {
        // Waiting keeps two calls of the same list apart: the item is read from its parameter only
        // after a pause, and by then a second call could have replaced it.
        call.willWait = true;
        call.runMode = RunMode.SetParametersAndRun;
        call.localParameters = Parameters(variableID, value, itemID);
        return call;
    }

    private static void React(EventBase reaction, Action action)
    {
        // The action goes into an asset of its own, which the event runs when it occurs. It has to
        // be set before the event is registered.
        reaction.actionListAsset = new ActionListAsset { actions = [action] };
        reaction.Register();
    }

    /// <summary>
    /// The fade-in comes 0.03 seconds late, after the caller has faded out and moved on. When the
    /// caller is then skipped, the fade-in may already be over, and a repeated fade-out would have
    /// nothing to undo it.
    /// </summary>
    private static Cutscene FadeInLater() => Unskippable(ActionFade.CreateNew(FadeType.fadeIn, 0));

    /// <summary>
    /// The short pause in front keeps the list running while its caller goes on. Without arguments
    /// the list is just that pause, for rows that only need an unskippable list to be under way.
    /// </summary>
    private static Cutscene Unskippable(params Action[] actions)
    {
        Cutscene list = NewCutscene([ActionPause.CreateNew(0.03f), .. actions]);
        list.isSkippable = false;
        return list;
    }

    private static Marker MarkerAt(float x)
    {
        Marker marker = new GameObject("Marker").Add<Marker>();
        marker.Transform.Position = new Vector3(x, 0, 0);
        return marker;
    }

    /// <summary>
    /// This outlasts the other waits that run beside it, such as 0.25 seconds for the push or 0.24
    /// for three knocks, so in normal play those are finished when the next action starts.
    /// </summary>
    private static ActionPause Pause() => ActionPause.CreateNew(0.3f);

    /// <summary>
    /// A hundred pauses of 0.05 seconds make about 5 seconds, long enough for a patrol to be still
    /// running when the result is read. The actions are created anew on each call, so no two lists
    /// share them.
    /// </summary>
    private static List<Action> Patrol() => [.. Enumerable.Range(0, 100).Select(_ => ActionPause.CreateNew(0.05f))];

    /// <summary>
    /// Adding to a value, unlike setting it, shows in the result when it is done twice.
    /// </summary>
    private static ActionVarSet Increase(int variableID) =>
        new()
        {
            variableID = variableID,
            setVarMethod = SetVarMethod.IncreaseByValue,
            intValue = 1,
        };

    private static ActionInvProperty CopyCoinProperty(ActionInvProperty.Method direction)
    {
        ActionInvProperty action = ActionInvProperty.CreateNew_ToGlobalVariable(1, propertyID: 2, Coin);
        // The factory builds the action for copying from the property to variable 1; this turns it
        // round where the row asks for it. Starting from 10, a full round reads 10, adds 1 and
        // writes 11 back, whereas reading the property again in a replay would give 12.
        action.method = direction;
        action.useLiveValues = true;
        return action;
    }

    private static ActionInventoryPrefab DropKey() => ActionInventoryPrefab.CreateNew_ItemToScene(DoorKey);

    /// <summary>
    /// The object to remove is given by the item parameter, so it is matched by item and any one of
    /// several dropped keys will do.
    /// </summary>
    private static ActionInstantiate RemoveKey() => new() { invAction = InvAction.Remove, parameterID = ItemParameter };

    /// <summary>The key's template has no constant ID here, so its objects are found by their item.</summary>
    private static (List<Action>, Func<object?>) AfterDropping(int keys, List<Action> actions)
    {
        // This changes the template and so has to come before the loop: the keys dropped there,
        // and those dropped later by the cutscene, are made from it.
        Item(DoorKey).linkedPrefab!.Get<ConstantID>()!.constantID = 0;
        // With 0 the scene starts without a key, and the cutscene drops the one it removes.
        for (int i = 0; i < keys; i++)
            new InvInstance(DoorKey).SpawnInScene(false, false);
        // What counts is how many keys lie in the scene: 2 less 1 or 3 less 2 leave 1, one dropped
        // and removed leaves 0, and one removed and another dropped leaves 1.
        return (actions, () => All<SceneItem>().Count);
    }
}

/*
 * Raises events in a running scene and checks that each one runs its asset exactly once. A test
 * leaves one event in the scene's runner, enables the runner and starts a cause from _events or
 * _otherVariants; TimesHeard then counts the log lines that the asset wrote. The first test also
 * compares the values written into the asset's parameters. Event kinds are found by reflection, so
 * a new event class needs an entry in _events and an event in the content file before its case can
 * pass. The last test searches the content files for action kinds in the same way.
 */
using static TLW.Tests.TestItems;

namespace TLW.Tests;

/// <summary>Every kind of event, set up in a content file, runs its asset once and hands over its values.</summary>
public class EventContentTests : ParlourTest
{
    /// <summary>
    /// Maps an event's class name to its values, joined by spaces, and to what sets it off. The
    /// causes fetch scene objects inside lambdas because the table is static, while the objects
    /// belong to the scene of the running test.
    /// </summary>
    private static readonly Dictionary<string, (string Values, Action<TestRun> Cause)> _events = new()
    {
        ["EventCameraShake"] = ("2", _ => KickStarter.mainCamera!.Shake(1, 2, CameraShakeEffect.Rotate)),
        ["EventCameraSplitScreen"] = ("Crane", Play("split the screen")),
        ["EventCameraSwitch"] = ("Crane 0", Play("ride the crane")),
        ["EventCharacterHoldObject"] = ("Ann Radio 1", run =>
        {
            // The player's own transform serves as the hand bone and is set before the object is
            // handed over.
            run.Player.rightHandBone = run.Player.Transform;
            run.Player.HoldObject(Scenes.Find("Radio")!, Hand.Right);
        }),
        ["EventContainerAddRemove"] = ("Chest 3", Play("fill the chest")),
        ["EventContainerOpenClose"] = ("Chest", Play("open the chest")),
        ["EventConversationClick"] = ("Talk", run =>
        {
            // The conversation has to be open before one of its options can be run, and the half
            // second gives the choice time to play out.
            Play("talk")(run);
            Get<Conversation>("Talk").RunOption(0);
            run.Seconds(0.5f);
        }),
        ["EventConversationStart"] = ("Talk", Play("talk")),
        ["EventDocumentAddRemove"] = ("6", Play("read a document")),
        ["EventDocumentOpenClose"] = ("6", Play("read a document")),
        ["EventHotspotFlash"] = ("", _ => EventManager.Call_OnHotspotsFlash()),
        ["EventHotspotInteract"] = ("Chest 4", Play("use the chest")),
        ["EventHotspotSelect"] = ("Chest", _ => Get<Hotspot>("Chest").Select()),
        ["EventInventoryAddRemove"] = ("3 1", Play("give and take")),
        ["EventInventoryCombine"] = ("0 1", _ => Inventory.GetInstance(DoorKey)!.Combine(Inventory.GetInstance(Coin))),
        ["EventInventoryInteract"] = ("0 4", _ => EventManager.Call_OnUseInventory(Inventory.GetInstance(DoorKey), 4)),
        ["EventInventorySelect"] = ("2", Play("select")),
        ["EventInventorySpawn"] = ("0 Note", Play("put down")),
        ["EventMenuClick"] = ("Desk Lamp 0", Play("work the desk")),
        ["EventMenuHover"] = ("Desk Lamp 0", run =>
        {
            // The menu must be turned on before the pointer can rest on its toggle.
            Play("work the desk")(run);
            run.PointAtSlot(Element<MenuToggle>());
        }),
        ["EventMenuJournalPage"] = ("", Play("write the diary")),
        ["EventMenuTurnOnOff"] = ("Desk", Play("work the desk")),
        ["EventMoveableGrab"] = ("Drawer", _ => EventManager.Call_OnGrabMoveable(Get<DragBase>("Drawer"))),
        ["EventObjectiveSelect"] = ("7", Play("complete an objective")),
        ["EventObjectiveUpdate"] = ("7", Play("complete an objective")),
        ["EventOptionsLanguage"] = ("1", _ => EventManager.Call_OnChangeLanguage(1)),
        ["EventOptionsSubtitles"] = ("1", _ => Options.SetSubtitles(true)),
        ["EventOptionsVolume"] = ("0.25", _ =>
        {
            // The change to the sound effects has to go unheard: one run is allowed, and its value
            // must be the 0.25 of the music.
            Options.SetSFXVolume(0.5f);
            Options.SetMusicVolume(0.25f);
        }),
        ["EventPlayerSet"] = ("Ann", run => EventManager.Call_OnPlayerSpawn(run.Player)),
        ["EventPointClick"] = ("<1, 1, 1> 1", _ => EventManager.Call_OnPointAndClick([Vector3.Zero, Vector3.One], true)),
        ["EventQTE"] = ("", run => run.AssertChecksTake(1, Get<Cutscene>("checks that fail"))),
        ["EventSaveLoad"] = ("9", _ => EventManager.Call_OnLoad(FileAccessState.Fail, 9)),
        ["EventSaveProfile"] = ("0", run =>
        {
            // The list leaves two profiles behind, so there is another one to switch from when ID
            // 0 is chosen.
            Play("add a profile")(run);
            Options.SwitchProfileID(0);
        }),
        ["EventSaveSave"] = ("4", _ => SaveSystem.SaveGame(4)),
        ["EventSceneCompletePreload"] = ("Hall", _ => KickStarter.sceneChanger.PreloadScene("Hall")),
        ["EventSceneSwitch"] = ("Hall", _ => Get<Cutscene>("leave").Interact()),
        ["EventSpeechStart"] = ("Ann", Play("speak")),
        ["EventVariableChange"] = ("1", Play("read a property")),
    };

    // The variants that the content file leaves out. Most causes raise both events of the pair.
    private static readonly Dictionary<string, (Func<EventBase> Create, Action<TestRun> Cause)> _otherVariants = new()
    {
        ["split screen ends"] = (
            () => new EventCameraSplitScreen { startStop = StartStop.Stop },
            run =>
            {
                // The start comes first and must pass unheard by an event that is set to Stop. If
                // it were heard too, the count would be 2.
                Play("split the screen")(run);
                KickStarter.mainCamera!.RemoveSplitScreen();
            }
        ),
        ["object dropped"] = (
            () => new EventCharacterHoldObject { holdDrop = EventCharacterHoldObject.HoldDrop.Drop },
            run =>
            {
                // Borrows the cause of the opposite event, since an object must be held before it
                // can be released.
                _events["EventCharacterHoldObject"].Cause(run);
                run.Player.ReleaseHeldObject(Hand.Right);
            }
        ),
        ["item leaves a container"] = (
            () => new EventContainerAddRemove { addRemove = AddRemove.Remove },
            Play("fill the chest")
        ),
        ["container closed"] = (
            () => new EventContainerOpenClose { openClose = OpenClose.Close },
            run =>
            {
                Play("open the chest")(run);
                Get<Container>("Chest").Close();
            }
        ),
        ["conversation ends"] = (
            () => new EventConversationStart { startEnd = EventConversationStart.StartEnd.End },
            run => _events["EventConversationClick"].Cause(run)
        ),
        ["document lost"] = (
            () => new EventDocumentAddRemove { addRemove = AddRemove.Remove },
            run =>
            {
                // Reading leaves document 6 in the collection, which gives the next line something
                // to remove.
                Play("read a document")(run);
                KickStarter.runtimeDocuments.RemoveFromCollection(KickStarter.inventoryManager.GetDocument(6)!);
            }
        ),
        ["document closed"] = (
            () => new EventDocumentOpenClose { openClose = OpenClose.Close },
            run =>
            {
                Play("read a document")(run);
                KickStarter.runtimeDocuments.CloseDocument();
            }
        ),
        ["hotspot deselected"] = (
            () => new EventHotspotSelect(),
            _ =>
            {
                // The event keeps its default setting and may answer to only one of these two
                // calls, as the test expects a count of 1.
                Get<Hotspot>("Chest").Select();
                Get<Hotspot>("Chest").Deselect();
            }
        ),
        ["item lost"] = (() => new EventInventoryAddRemove { addRemove = AddRemove.Remove }, Play("give and take")),
        ["item deselected"] = (
            () => new EventInventorySelect { selectDeselect = EventInventorySelect.SelectDeselect.Deselect },
            run =>
            {
                Play("select")(run);
                Inventory.SetNull();
            }
        ),
        ["page added"] = (() => new EventMenuJournalPage(), Play("write the diary")),
        ["menu off"] = (
            () => new EventMenuTurnOnOff { onOff = EventMenuTurnOnOff.OnOff.Off },
            run =>
            {
                Play("work the desk")(run);
                Desk.TurnOff(false);
            }
        ),
        ["narration ends"] = (
            () => new EventSpeechStart { startStop = StartStop.Stop, speakerType = EventSpeechStart.SpeakerType.Narrator },
            run =>
                run.PlayCutscene(
                    TestCutscenes.NewCutscene([ActionSpeech.CreateNew(null, "One"), ActionSpeech.CreateNew(run.Player, "Two")])
                )
        ),
    };

    public static TheoryData<string> OtherVariants => [.. _otherVariants.Keys];
    public static TheoryData<string> Kinds => [.. KindsOf<EventBase>()];

    [Theory]
    [MemberData(nameof(Kinds))]
    public void An_event_runs_its_asset_with_its_values(string kind)
    {
        EventRunner runner = Get<EventRunner>("Events");
        // Removes the other kinds, because one cause can raise several events and their runs would
        // be counted too. Assert.Single then fails for a kind that the content file lacks or holds
        // twice.
        runner.events.RemoveAll(other => other.GetType().Name != kind);
        EventBase reaction = Assert.Single(runner.events);
        runner.Enabled = true;

        (string values, Action<TestRun> cause) = _events[kind];
        cause(Run);
        // A cause may be a cutscene that reaches the event only some frames later, so the count is
        // not read straight away.
        Run.Await(() => TimesHeard > 0);

        Assert.Equal(1, TimesHeard);
        Assert.Equal(
            values,
            string.Join(' ', reaction.ParameterIDs.Select(id => Describe(reaction.actionListAsset!.GetParameter(id)!)))
        );
    }

    [Theory]
    [MemberData(nameof(OtherVariants))]
    public void The_other_variant_of_an_event_runs_once_for_its_own_cause(string name)
    {
        // Create builds a new event for each case, so setting its asset here changes nothing that
        // the static table keeps.
        EventBase reaction = _otherVariants[name].Create();
        reaction.actionListAsset = Assets.Find<ActionListAsset>("Actions/Heard");
        EventRunner runner = Get<EventRunner>("Events");
        runner.events = [reaction];
        runner.Enabled = true;

        _otherVariants[name].Cause(Run);
        // There is no waiting for a result here: the cause and three more frames must be enough
        // for the event to be heard.
        Run.Frames(3);

        Assert.Equal(1, TimesHeard);
    }

    [Fact]
    public void Every_kind_of_action_is_used_by_a_test_content_file()
    {
        string folder = Path.Combine(AppContext.BaseDirectory, "Content");
        string content = string.Concat(
            Directory.GetFiles(folder, "*.json", SearchOption.AllDirectories).Select(File.ReadAllText)
        );
        // Both serve as bases for other checks, so the content need not name them.
        string[] bases = [nameof(ActionCheck), nameof(ActionCheckMultiple)];
        // Searches the joined text and parses nothing. It looks for "type": "ActionSpeech", for
        // example, with exactly one space after the colon, so content spaced differently would
        // count as missing. Assert.Empty shows the missing kinds when it fails.
        Assert.Empty(KindsOf<Action>().Except(bases).Where(kind => !content.Contains($"\"type\": \"{kind}\"")).ToList());
    }

    /// <summary>
    /// Relies on the asset writing one Info line that begins with "Heard" each time it runs.
    /// </summary>
    private int TimesHeard => Run.Logged(LogKind.Info).Count(line => line.StartsWith("Heard"));

    /// <summary>
    /// Names the concrete classes derived from T in the assembly that defines T. T itself is left
    /// out, and so are subclasses declared in other assemblies.
    /// </summary>
    private static IEnumerable<string> KindsOf<T>() =>
        typeof(T).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(T)) && !type.IsAbstract).Select(type => type.Name);

    /// <summary>
    /// Returns a cause that looks up the cutscene only when it is run, which lets the static tables
    /// call this before a scene exists.
    /// </summary>
    private static Action<TestRun> Play(string list) => run => run.PlayCutscene(Get<Cutscene>(list));

    /// <summary>
    /// Picks the field that fits the parameter's type; types not listed are read as integers, which
    /// is how the true flag of a click becomes the 1 in "&lt;1, 1, 1&gt; 1". The invariant culture
    /// keeps that text the same on every machine. A missing game object gives null, which
    /// string.Join writes as nothing.
    /// </summary>
    private static string? Describe(ActionParameter parameter) =>
        parameter.parameterType switch
        {
            ParameterType.GameObject => parameter.gameObject?.Name,
            ParameterType.String => parameter.stringValue,
            ParameterType.Float => SaveText.Of(parameter.floatValue),
            ParameterType.Vector3 => FormattableString.Invariant($"{parameter.vector3Value}"),
            _ => SaveText.Of(parameter.intValue),
        };
}

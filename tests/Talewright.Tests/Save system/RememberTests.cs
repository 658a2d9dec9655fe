/*
 * Checks that the state kept by Remember components comes back when a save is loaded. A table
 * describes kinds of object by three functions, and one theory takes them through build, change,
 * save, a fresh run, a second build and a load, then compares the descriptions from before and
 * after. The remaining tests deal with cases that involve more than one object's record, such as
 * held or carried objects, swapped parents, triggers, dropped items and persistent components.
 * Components made through Add and With share one fixed ID, which ties a record to the rebuilt
 * component. A test must call Start before it saves or loads.
 */
namespace TLW.Tests;

public class RememberTests : SaveTest
{
    /// <summary>
    /// The value must be the same in both runs of a test, because the subject is built anew and
    /// only this ID links it to its record.
    /// </summary>
    private const int ID = 700;

    /// <summary>How to build an object, how play changes it, and what can be seen of it.</summary>
    private static readonly Dictionary<string, Kind> _kinds = new()
    {
        ["transform"] = new(
            it => Add<RememberTransform>(it).saveParent = true,
            it =>
            {
                // The parent is a scene object that exists in a fresh run too. It is set first, so
                // the position, angles and scale below are given to an object that is already
                // under it.
                it.Transform.SetParent(Scenes.Find("Diary")!.Transform);
                it.Transform.Position = new Vector3(1, 2, 3);
                it.Transform.Angles = new Vector3(0, 0, 90);
                it.Transform.LocalScale = new Vector3(2);
            },
            it => (it.Transform.Parent?.Name, it.Transform.Position, MathF.Round(it.Transform.Angles.Z), it.Transform.LocalScale)
        ),
        ["name, collider and visibility under one ID"] = new(
            it =>
            {
                // The change below does not touch the collider, so its Enabled must read the same
                // after the load as it did before the save.
                it.Add<BoxCollider2D>();
                it.Add<SpriteRenderer>();
                // Three components of different types sit under the same ID, so each must find its
                // own record by more than the ID.
                Add<RememberName>(it);
                Add<RememberCollider>(it).startState = TLW_OnOff.Off;
                Add<RememberVisibility>(it).saveColour = true;
            },
            it =>
            {
                // The bar and the colon must come back as part of the name and not be taken for
                // separators in the saved text.
                it.Name = "a|b:c";
                it.Get<SpriteRenderer>()!.Enabled = false;
                // These channel values have exact binary forms, so the colours can be compared
                // without rounding.
                it.Get<SpriteRenderer>()!.Color = new Color(1, 0.5f, 0, 0.25f);
            },
            it => (it.Name, it.Get<Collider2D>()!.Enabled, it.Get<SpriteRenderer>()!.Enabled, it.Get<SpriteRenderer>()!.Color)
        ),
        ["fade"] = new(
            it =>
            {
                it.Add<SpriteRenderer>();
                // The description rounds the alpha to one decimal, so the little that the long
                // fade moves on during the frames of the test does not count as a difference.
                With<SpriteFader, RememberVisibility>(it);
            },
            it => it.Get<SpriteFader>()!.Fade(FadeType.fadeOut, 100, 0.5f),
            it => (it.Get<SpriteFader>()!.IsFading, MathF.Round(it.Get<SpriteFader>()!.GetAlpha(), 1))
        ),
        ["alpha that was set without a fade"] = new(
            it =>
            {
                it.Add<SpriteRenderer>();
                With<SpriteFader, RememberVisibility>(it);
            },
            it => it.Get<SpriteFader>()!.SetAlpha(0.25f),
            it => it.Get<SpriteFader>()!.GetAlpha()
        ),
        ["hotspot"] = new(
            it =>
            {
                Hotspot hotspot = With<Hotspot, RememberHotspot>(it);
                hotspot.provideUseInteraction = hotspot.provideLookInteraction = true;
                // Two use buttons are needed to show that a disabled state returns to the right
                // one: the change disables the second and leaves the first.
                hotspot.useButtons = [new(), new()];
            },
            it =>
            {
                Hotspot hotspot = it.Get<Hotspot>()!;
                hotspot.useButtons[1].isDisabled = hotspot.lookButton.isDisabled = true;
                // The number ends up in displayLineID, so the description checks it together with
                // the name.
                hotspot.SetName("Open door", 12);
                hotspot.TurnOff();
            },
            it =>
                it.Get<Hotspot>() is { } h
                    ? (
                        h.IsOn(),
                        h.GetName(0),
                        h.displayLineID,
                        h.lookButton.isDisabled,
                        h.useButtons[0].isDisabled,
                        h.useButtons[1].isDisabled
                    )
                    : default
        ),
        ["conversation"] = new(
            it => With<Conversation, RememberConversation>(it).options = [new(0, "Hello", true), new(1, "Bye", true)],
            it =>
            {
                // The two options get different changes: 1 is switched off and locked, 0 is
                // renamed and marked as chosen. A state restored to the wrong option would
                // therefore show in the joined text.
                Conversation talk = it.Get<Conversation>()!;
                talk.SetOptionState(1, isOn: false, isLocked: true);
                talk.RenameOption(0, "Who: a|b?", 5);
                talk.options[0].hasBeenChosen = true;
            },
            it =>
                string.Join(
                    ' ',
                    it.Get<Conversation>()!.options.Select(o => (o.isOn, o.isLocked, o.hasBeenChosen, o.label, o.lineID))
                )
        ),
        ["filled container"] = new(AddContainer, it => it.Get<Container>()!.Add(2, 4), it => it.Get<Container>()!.GetCount(2)),
        ["emptied container"] = new(AddContainer, it => it.Get<Container>()!.RemoveAll(), it => it.Get<Container>()!.GetCount(2)),
        ["trigger"] = new(
            it =>
            {
                it.Add<BoxCollider2D>().IsTrigger = true;
                With<TLW_Trigger, RememberTrigger>(it);
            },
            it => it.Get<TLW_Trigger>()!.TurnOff(),
            it => it.Get<TLW_Trigger>()!.IsOn()
        ),
        ["moveable under way"] = new(
            it => With<Moveable, RememberMoveable>(it),
            it =>
                it.Get<Moveable>()!
                    .Move(new Vector3(4, 0, 0), MoveMethod.Linear, true, 100, TransformType.Translate, false, null, true),
            it => it.Get<Moveable>()!.IsMoving() ? it.Get<Moveable>()!.GetTargetPosition() : it.Transform.Position
        ),
        ["NPC"] = new(
            it =>
            {
                // The Hotspot is on the same object because the change also turns it off, and the
                // NPC's record has to bring that back: no RememberHotspot is added here.
                it.Add<Hotspot>();
                With<NPC, RememberNPC>(it);
            },
            it =>
            {
                it.Get<NPC>()!.Teleport(new Vector3(2, 1, 0));
                // The description reads the turn from the forward vector, rounded to two decimals,
                // so a tiny error in the angle does not fail the test.
                it.Get<NPC>()!.SetRotation(90);
                it.Get<NPC>()!.walkSpeedScale = 7;
                it.Get<Hotspot>()!.TurnOff();
            },
            it =>
                (
                    it.Transform.Position,
                    MathF.Round(it.Get<NPC>()!.TransformForward.X, 2),
                    it.Get<NPC>()!.walkSpeedScale,
                    it.Get<Hotspot>()!.IsOn()
                )
        ),
        ["navigation mesh hole"] = new(
            it =>
            {
                // The hole carries a plain ConstantID, so that the record of the floor can name it
                // and find it again in the next run.
                With<PolygonCollider2D, ConstantID>(it).PathCount = 1;
                it.Get<PolygonCollider2D>()!.SetPath(0, [new(2, 0), new(3, 0), new(3, 1)]);
                // The component that remembers sits on the floor and not on the subject. It gets
                // 701, since 700 belongs to the hole. The description ignores its argument for the
                // same reason and counts the paths of the floor's polygon, which must differ once
                // the hole is added.
                Scenes.Find("Floor")!.Add<RememberNavMesh2D>().constantID = ID + 1;
            },
            it => KickStarter.sceneSettings.navMesh!.AddHole(it.Get<PolygonCollider2D>()!),
            _ => Get<PolygonCollider2D>("Floor").PathCount
        ),
        ["variables"] = new(
            it =>
                With<Variables, RememberVariables>(it).vars = [
                    new() { id = 1, type = VariableType.GameObject },
                    new() { id = 2, type = VariableType.FerrowObject },
                ],
            it =>
            {
                // One variable refers to a scene object and the other to an asset. In the fresh
                // run the Diary is another instance, so the description compares its name and not
                // the reference.
                it.Get<Variables>()!.vars[0].GameObjectValue = Scenes.Find("Diary");
                it.Get<Variables>()!.vars[1].FerrowObjectValue = Step;
            },
            it =>
                (it.Get<Variables>()!.vars[0].GameObjectValue?.Name, it.Get<Variables>()!.vars[1].FerrowObjectValue is AudioClip)
        ),
        ["cleared object variable"] = new(
            it =>
                With<Variables, RememberVariables>(it).vars = [
                    new() { type = VariableType.GameObject, gameObjectVal = Scenes.Find("Diary") },
                ],
            it => it.Get<Variables>()!.vars[0].GameObjectValue = null,
            it => it.Get<Variables>()!.vars[0].GameObjectValue == null
        ),
        ["list parameters"] = new(
            it =>
            {
                Cutscene list = With<Cutscene, RememberActionListParameters>(it);
                list.useParameters = true;
                list.parameters = [new ActionParameter(0) { parameterType = ParameterType.Integer }];
            },
            it => it.Get<Cutscene>()!.parameters[0].intValue = 8,
            it => it.Get<Cutscene>()!.parameters[0].intValue
        ),
        ["drag camera"] = new(
            it => With<GameCamera2DDrag, RememberGameCamera2DDrag>(it),
            it => it.Get<GameCamera2DDrag>()!.SetPosition(new Vector2(1, 2)),
            it => it.Get<GameCamera2DDrag>()!.GetPosition()
        ),
        ["animator states"] = new(
            it => With<Animator, RememberAnimator>(it).Controller = Assets.Find<AnimatorController>("Animators/Figure"),
            it =>
            {
                // Different states are played on layers 0 and 1, and only layer 1 gets a new
                // weight, so mixed-up layers would be noticed.
                it.Get<Animator>()!.Play("bow", 0, 1);
                it.Get<Animator>()!.Play("HideHead", 1);
                it.Get<Animator>()!.SetWeight(1, 0.5f);
            },
            it => (it.Get<Animator>()!.Current(0).Name, it.Get<Animator>()!.Current(1).Name, it.Get<Animator>()!.GetWeight(1))
        ),
        ["animator controller and parameters"] = new(
            it =>
            {
                it.Add<Animator>().Controller = Assets.Find<AnimatorController>("Animators/Figure");
                // The rebuilt subject starts with the Figure controller again, so the saved Lamp
                // controller has to be restored before the parameters set on it can be.
                Add<RememberAnimator>(it).saveController = true;
            },
            it =>
            {
                it.Get<Animator>()!.Controller = Assets.Find<AnimatorController>("Animators/Lamp");
                // Find may give null for a parameter that the current controller lacks. The lookup
                // is sure of a result only after the switch to Lamp, which is why the description
                // uses a null-conditional read.
                it.Get<Animator>()!.Find("Oil")!.Int = -3;
                it.Get<Animator>()!.Find("Lit")!.Bool = true;
            },
            it => (it.Get<Animator>()!.Find("Oil")?.Int, it.Get<Animator>()!.Find("Lit")?.Bool)
        ),
        ["sound"] = new(
            it =>
            {
                // The clip is played in a loop, so it cannot run out in the frames before the
                // description is made.
                it.Add<AudioSource>();
                With<Sound, RememberSound>(it);
            },
            it => it.Get<Sound>()!.Play(Step, loop: true),
            it => (it.Get<Sound>()!.IsPlaying(), it.Get<AudioSource>()!.Clip?.Name)
        ),
        ["footsteps"] = new(
            it => With<FootstepSounds, RememberFootstepSounds>(it),
            it => it.Get<FootstepSounds>()!.runSounds = [Step, Step],
            it => (it.Get<FootstepSounds>()!.footstepSounds.Count, it.Get<FootstepSounds>()!.runSounds.Count)
        ),
        ["stopped timeline"] = new(
            it =>
            {
                it.Add<Director>();
                RememberTimeline remember = Add<RememberTimeline>(it);
                // The subject is built without a timeline, so both the asset and the binding have
                // to come from the save; the description gives its default value as long as there
                // is no timeline.
                remember.saveTimelineAsset = remember.saveBindings = true;
            },
            it =>
            {
                Director director = it.Get<Director>()!;
                director.Timeline = Assets.Find<Timeline>("Scenes/Saves/Chime");
                // The binding belongs to a track, so the timeline must be in place first.
                director.Bind(director.Timeline!.Tracks[0], Scenes.Find("Diary"));
                // The director is not played, so the time stays at exactly 2.5 through the frames
                // that follow.
                director.Time = 2.5;
            },
            it => it.Get<Director>() is { Timeline: { } timeline } d ? (d.Time, d.GetBinding(timeline.Tracks[0])?.Name) : default
        ),
        ["blend shapes"] = new(
            it => With<Shapeable, RememberShapeable>(it).shapeGroups = [new() { ID = 3, shapeKeys = [new() { ID = 5 }] }],
            it => it.Get<Shapeable>()!.SetActiveKey(3, 5, 40.5f, 0, MoveMethod.Linear, null),
            it => (it.Get<Shapeable>()!.shapeGroups[0].GetActiveKeyID(), it.Get<Shapeable>()!.shapeGroups[0].GetActiveKeyValue())
        ),
        ["paused particles"] = new(
            it => With<ParticleSystem, RememberParticleSystem>(it),
            it =>
            {
                it.Get<ParticleSystem>()!.Play();
                it.Get<ParticleSystem>()!.Advance(2.05f);
                // Pausing before any frame is run keeps the time and the particle count fixed,
                // which lets them be compared exactly.
                it.Get<ParticleSystem>()!.Pause();
            },
            it => (it.Get<ParticleSystem>()!.IsPaused, it.Get<ParticleSystem>()!.Time, it.Get<ParticleSystem>()!.Count)
        ),
    };

    /// <summary>
    /// Combines the kinds with the formats, so "fade" alone makes three cases. Only names are
    /// passed, since the kinds themselves consist of delegates; the test looks the kind up again.
    /// </summary>
    public static MatrixTheoryData<string, string> KindsAndFormats => new(_kinds.Keys, ["Binary", "Json", "XML"]);

    private static AudioClip Step => Assets.Find<AudioClip>("Sounds/Step")!;

    /// <summary>
    /// Looked up at each use, because a fresh run or a change of scene can replace the object and
    /// leave a stored reference pointing at the old one.
    /// </summary>
    private static GameObject Vase => Scenes.Find("Vase")!;

    /// <summary>
    /// Goes through two runs on one storage folder. The change is made only in the first, so
    /// whatever the second run shows of it must come from the save.
    /// </summary>
    [Theory]
    [MemberData(nameof(KindsAndFormats))]
    public void What_play_changed_is_back_after_loading_in_a_fresh_run(string name, string format)
    {
        Kind kind = _kinds[name];
        GameObject subject = StartWith(kind, format);
        object designed = kind.Describe(subject);
        kind.Change(subject);
        Run.Frames();
        object changed = kind.Describe(subject);
        // Guards the test itself: if the change could not be seen in the description, the last
        // assertion would hold even if nothing had been saved.
        Assert.NotEqual(designed, changed);
        Save();

        // The second run builds the subject in its designed state under the same ID, and then the
        // load has to alter it. The format must match the first run's.
        subject = StartWith(kind, format);
        Load();
        Run.Frames();

        Assert.Equal(changed, kind.Describe(subject));
    }

    /// <summary>
    /// The flag is on only while saving. The load then turns it on again but leaves the name at
    /// "After", because the record holds no name to restore.
    /// </summary>
    [Fact]
    public void A_record_whose_saving_was_prevented_restores_only_that_flag()
    {
        Start();
        RememberName remember = Add<RememberName>(new GameObject("Before"));
        remember.SavePrevented = true;
        Save();
        remember.SavePrevented = false;
        remember.GameObject.Name = "After";

        Load();

        Assert.Equal(("After", true), (remember.Name, remember.SavePrevented));
    }

    /// <summary>
    /// Slot 2 is saved before the vase is picked up and slot 1 while it is held, so loading one
    /// after the other moves it into the hand and out again.
    /// </summary>
    [Fact]
    public void A_held_object_returns_to_the_hand_once_and_can_be_put_down()
    {
        // The hand is a child of the player, so it has to be made again after each Start.
        void GiveHand() => Run.Player.rightHandBone = new GameObject("Hand", Run.Player.Transform).Transform;

        Start();
        GiveHand();
        Save(2);
        Run.Player.HoldObject(Vase, Hand.Right);
        Run.ChangeScene("Market");
        Run.ChangeScene("Study");
        // Coming back to the study loads a scene that has a vase of its own, while the player
        // still holds one. Only a single one may remain.
        Assert.Single(All<RememberTransform>());
        Save(1);

        Start();
        GiveHand();
        Load(1);
        Assert.Same(Run.Player.rightHandBone, Vase.Transform.Parent);
        Run.Player.ReleaseHeldObject(Hand.Right);
        Assert.Null(Vase.Transform.Parent);

        // Loading slot 1 takes the released vase back into the hand, so slot 2 has a held object
        // to put back in the study.
        Load(1);
        Load(2);
        Assert.Equal((null, "Study"), (Vase.Transform.Parent, Vase.Scene!.Name));
    }

    /// <summary>
    /// Covers a load within the market, where the vase was carried in, and a load from the study
    /// itself. The hand is the same object throughout, as the run is not restarted.
    /// </summary>
    [Fact]
    public void A_load_empties_a_hand_that_was_empty_when_the_game_was_saved()
    {
        Start();
        Transform hand = new GameObject("Hand", Run.Player.Transform).Transform;
        Run.Player.rightHandBone = hand;
        // Both slots are saved with an empty hand, slot 1 in the study and slot 2 in the market.
        Save(1);
        Run.ChangeScene("Market");
        Save(2);
        Run.ChangeScene("Study");
        Run.Player.HoldObject(Vase, Hand.Right);
        Run.ChangeScene("Market");

        Load(2);
        Run.Frames();
        Assert.Empty(hand.Children);

        Run.ChangeScene("Study");
        // With saveParent off, the vase no longer takes its parent from its own record, yet the
        // load must still take it out of the hand.
        Vase.Get<RememberTransform>()!.saveParent = false;
        Run.Player.HoldObject(Vase, Hand.Right);
        Load(1);
        Assert.Empty(hand.Children);
        // The vase must be out of the hand but still in the scene, and not doubled.
        Assert.Single(All<RememberTransform>());
    }

    /// <summary>
    /// The save has the lid in the box and play turns that into the box in the lid. Restoring the
    /// lid first would put it under its own child, so the order in which the two are freed and
    /// attached matters.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_load_swaps_parent_and_child_back(bool savesBothParents)
    {
        Start();
        Transform lid = Vase.Transform;
        Transform box = new GameObject("Box").Transform;
        RememberTransform remember = Add<RememberTransform>(box.GameObject);
        // When this is false, the box's record says nothing about its parent, and the box must
        // come free of the lid all the same.
        remember.saveParent = savesBothParents;
        box.Position = new Vector3(1, 0, 0);
        lid.Position = new Vector3(2, 0, 0);
        lid.SetParent(box);
        Save();
        // The lid leaves the box first, because the box cannot go under an object that is still
        // its own child.
        lid.SetParent(null);
        box.SetParent(lid);
        // Moving the lid carries the box along, so both positions differ from the saved ones of 2
        // and 1.
        lid.Position = new Vector3(5, 0, 0);

        Load();

        Assert.Equal((null, box), (box.Parent, lid.Parent));
        Assert.Equal((new Vector3(1, 0, 0), new Vector3(2, 0, 0)), (box.Position, lid.Position));
    }

    /// <summary>
    /// The last two values are the number of objects expected in the study and in the market. A
    /// parcel stays where it was put down (0 and 1), with or without a save and load in between.
    /// </summary>
    [Theory]
    [InlineData("Parcel", false, 0, 1)]
    [InlineData("Parcel", true, 0, 1)]
    [InlineData("Vase", false, 1, 0)] // without a template only its own scene can bring it back
    [InlineData("Vase", true, 1, 0)]
    public void An_object_that_was_carried_away_is_in_one_scene(string name, bool isLoaded, int inStudy, int inMarket)
    {
        Begin();
        // The vase is already part of the study, but the parcel is copied from its prefab and must
        // be told that it was spawned.
        if (name == "Parcel")
            Assets.Find<GameObject>("SaveableData/Prefabs/Parcel")!.Copy().Get<RememberTransform>()!.OnSpawn();
        Run.Player.HoldObject(Scenes.Find(name)!, Hand.Right);
        Run.ChangeScene("Market");
        Run.Player.ReleaseHeldObject(Hand.Right);
        // The save is made in the market after the release. A fresh run then begins in the study
        // with an untouched vase, and the load has to deal with both.
        if (isLoaded)
        {
            Save();
            Begin();
            Load();
        }

        Run.ChangeScene("Study");
        Assert.Equal(inStudy, CountObjects());
        Run.ChangeScene("Market");
        Assert.Equal(inMarket, CountObjects());

        void Begin()
        {
            Start();
            Run.Player.rightHandBone = new GameObject("Hand", Run.Player.Transform).Transform;
        }

        int CountObjects() => All<RememberTransform>().Count(it => it.Name == name);
    }

    /// <summary>
    /// Two triggers at x = 3 note "in" and "out". Loads carry the player across their edge in both
    /// directions and must cause no note, while real movement afterwards must.
    /// </summary>
    [Theory]
    [InlineData(TriggerDetectionMethod.TransformPosition)]
    [InlineData(TriggerDetectionMethod.RigidbodyCollision)]
    public void Being_moved_by_a_load_is_neither_entering_nor_leaving(TriggerDetectionMethod method)
    {
        Start();
        Run.Player.GameObject.Add<CircleCollider2D>().Radius = 0.1f;
        Run.Player.GameObject.Add<Body2D>().IsKinematic = true;
        // The loop runs for the trigger types 0 and 2 only, giving one trigger that notes entering
        // and one that notes leaving.
        for (int type = 0; type <= 2; type += 2)
        {
            // The object stays inactive until its trigger is fully set up, so the trigger does not
            // start with default settings.
            GameObject place = new("Place") { IsActive = false };
            place.Transform.Position = new Vector3(3, 0, 0);
            place.Add<CircleCollider2D>().IsTrigger = true;
            TLW_Trigger trigger = place.Add<TLW_Trigger>();
            trigger.detectionMethod = method;
            trigger.triggerType = type;
            trigger.actionListType = ActionListType.RunInBackground;
            trigger.actions = [new ActionNote(type == 0 ? "in" : "out")];
            place.IsActive = true;
        }

        GoTo(0);
        Save(1);
        GoTo(3);
        Save(2);
        // Walking in for the second save made a note, which is taken out here so that it does not
        // count against the loads.
        ActionNote.TakeNotes();
        // The first load takes the player from 3 to 0, which would be leaving; the second takes
        // them from 0 to 3, which would be entering.
        Load(1);
        Run.Frames(5);
        Load(2);
        Run.Frames(5);
        Assert.Equal("", ActionNote.TakeNotes());
        // The trigger must know that the load put the player inside, or this step out would go
        // unnoticed.
        GoTo(0);
        Assert.Equal("out", ActionNote.TakeNotes());

        // The scene's own list is not part of the load.
        Cutscene list = new GameObject("On load").Add<Cutscene>();
        // The player stands at 0 both before and after the load, so only this teleport to the
        // place can cause the note "in".
        list.actions = [ActionTeleport.CreateNew(Run.Player.GameObject, Scenes.Find("Place")!.Add<Marker>())];
        KickStarter.sceneSettings.cutsceneOnLoad = list;
        Load(1);
        Run.Frames(5);
        Assert.Equal("in", ActionNote.TakeNotes());

        void GoTo(float x)
        {
            Run.Player.Teleport(new Vector3(x, 0, 0));
            Run.Frames(5);
        }
    }

    /// <summary>
    /// The volume is set to 0 after the save, so a load that brought back the old loudness would
    /// fail, as would one that left the sound stopped.
    /// </summary>
    [Fact]
    public void A_loaded_sound_plays_at_the_volume_that_is_set_now()
    {
        Start();
        GameObject radio = new("Radio");
        radio.Add<AudioSource>();
        Sound sound = With<Sound, RememberSound>(radio);
        Run.Frames();
        sound.Play(Step, loop: true);
        Save();
        Options.SetSFXVolume(0);
        Load();
        Run.Frames();
        Assert.Equal((true, 0f), (sound.IsPlaying(), sound.audioSource!.Volume));
    }

    /// <summary>
    /// Slot 2 is saved before the item is dropped and slot 1 after. Loading 1 in a fresh run must
    /// create the item, and loading 2 must take it away.
    /// </summary>
    [Fact]
    public void A_dropped_item_is_spawned_again_with_its_state_and_removed_by_an_earlier_save()
    {
        // Passed to Start in both runs, so that the item with ID 2 and its prefab are defined
        // before a save refers to them.
        void AddQuill(SettingsManager settings) =>
            KickStarter.inventoryManager.items.Add(
                new InvItem
                {
                    id = 2,
                    canCarryMultiple = true,
                    linkedPrefab = Assets.Find<GameObject>("SaveableData/Prefabs/Quill"),
                }
            );

        Start(AddQuill);
        Save(2);
        // Drops three of item 2 as one scene object; the count has to survive along with the
        // position and the note.
        SceneItem dropped = new InvInstance(2, 3).SpawnInScene()!;
        dropped.Transform.Position = new Vector3(1, 1, 0);
        dropped.GameObject.Get<RememberNote>()!.text = "inky: a|b";
        Save(1);

        Start(AddQuill);
        Load(1);
        SceneItem quill = Assert.Single(All<SceneItem>());
        Assert.Equal(
            (3, new Vector3(1, 1, 0), "inky: a|b"),
            (quill.LinkedInvInstance!.Count, quill.Transform.Position, quill.GameObject.Get<RememberNote>()!.text)
        );

        Load(2);
        Run.Frames();
        Assert.Empty(All<SceneItem>());
    }

    [Theory]
    [InlineData(true, "saved")]
    [InlineData(false, "later")]
    public void A_persistent_component_is_saved_only_when_it_is_marked_so(bool retainInPrefab, string expected)
    {
        Start();
        RememberNote note = Add<RememberNote>(new GameObject("Notebook"));
        // Moves the object out of the study into the scene of kept objects, where retainInPrefab
        // decides whether its text is saved.
        note.GameObject.MoveTo(Scenes.Kept);
        note.retainInPrefab = retainInPrefab;
        note.text = "saved";
        Save();
        note.text = "later";

        Load();

        Assert.Equal(expected, note.text);
    }

    /// <summary>
    /// Gives the component the fixed ID after adding it. Two components of one type on different
    /// objects would share that ID, so use it for one holder per type.
    /// </summary>
    private static T Add<T>(GameObject holder)
        where T : ConstantID, new()
    {
        T component = holder.Add<T>();
        component.constantID = ID;
        return component;
    }

    /// <summary>
    /// Adds the target before the component that remembers it and returns the target, so the caller
    /// can go on to set it up.
    /// </summary>
    private static TTarget With<TTarget, TRemember>(GameObject holder)
        where TTarget : Component, new()
        where TRemember : ConstantID, new()
    {
        TTarget target = holder.Add<TTarget>();
        Add<TRemember>(holder);
        return target;
    }

    /// <summary>
    /// The item is defined before the container refers to it by its ID, and the default instances
    /// are made last, from the list that was just assigned.
    /// </summary>
    private static void AddContainer(GameObject holder)
    {
        KickStarter.inventoryManager.items.Add(new InvItem { id = 2, canCarryMultiple = true });
        Container container = With<Container, RememberContainer>(holder);
        container.items = [new ContainerItem(2)];
        container.CreateDefaultInstances();
    }

    /// <summary>
    /// Start comes first because building looks up scene objects and assets of the new run. The
    /// frames let the components start before they are described, changed or loaded.
    /// </summary>
    private GameObject StartWith(Kind kind, string format)
    {
        Start(format: format);
        GameObject subject = new("Subject");
        kind.Build(subject);
        Run.Frames();
        return subject;
    }

    /// <summary>
    /// Build runs in both runs and Change only in the first. Describe must return something that
    /// compares by value, such as a tuple, text or number, as the two subjects are different
    /// objects.
    /// </summary>
    private sealed record Kind(Action<GameObject> Build, Action<GameObject> Change, Func<GameObject, object> Describe);
}

/*
 * Checks that a saved game comes back as it was: a test starts a game, changes its state, saves,
 * disturbs the state or starts afresh, loads, and compares. The broad tests share three helpers.
 * Configure adds the item, timer, music track and second player that PlayIntoTheMiddleOfEverything
 * then uses, so it has to run first, inside Start. DescribeGame turns the resulting state into an
 * array of plain values, taken once before the save and once after the load.
 */
using System.Collections;

namespace TLW.Tests;

public class WholeGameTests : SaveTest
{
    /// <summary>
    /// Falls from full speed to 0.2 at time 1 and is back at 1 at time 2, so a test that looks
    /// after half a second finds it on the way down.
    /// </summary>
    private static readonly Curve _slowMotion = new() { Keys = { new(0, 1), new(1, 0.2f), new(2, 1) } };

    /// <summary>
    /// Each format runs with both sets of settings, and the culture always changes between save and
    /// load. A number written by the rules of the first culture, such as -0,25 in German, would be
    /// misread under the second.
    /// </summary>
    [Theory]
    [InlineData("Binary", false, "de-DE", "ar-SA")]
    [InlineData("Binary", true, "ar-SA", "tr-TR")]
    [InlineData("Json", true, "tr-TR", "de-DE")]
    [InlineData("Json", false, "ar-SA", "de-DE")]
    [InlineData("XML", false, "de-DE", "tr-TR")]
    [InlineData("XML", true, "tr-TR", "ar-SA")]
    public void A_game_saved_in_the_middle_of_everything_is_the_same_in_a_fresh_run(
        string format,
        bool otherSettings,
        string savedIn,
        string loadedIn
    )
    {
        using CultureScope saving = new(savedIn);
        Start(settings => Configure(settings, otherSettings), format: format);
        PlayIntoTheMiddleOfEverything();
        object[] saved = DescribeGame();
        // Position and timer value are kept apart from the description because they need their own
        // checks: the position is allowed a small tolerance, and the timer moves on as soon as
        // frames run.
        Vector3 position = Run.Player.Transform.Position;
        float timerValue = KickStarter.variablesManager.timers[0].Value;
        Save();

        using CultureScope loading = new(loadedIn);
        // The new run begins in another scene, so the load has to change scenes too. It needs the
        // same configuration, since the save refers to items, tracks and players by ID.
        Start(settings => Configure(settings, otherSettings), "Market", format);
        Load();
        Assert.InRange(Vector3.Distance(position, Run.Player.Transform.Position), 0, 0.1f);
        // Has to come before any further frames are run, as the running timer would have counted
        // on by then.
        Assert.Equal(timerValue, KickStarter.variablesManager.timers[0].Value);
        // DescribeGame asks for the single open sub-scene and would throw while it is still
        // missing.
        Run.Await(KickStarter.sceneChanger.SubScenesAreOpen);
        Run.Frames(2);
        Assert.Equal(saved, DescribeGame());

        // Notes made before the save are dropped, so the list shows just what the resumed cutscene
        // does. It was paused partway, and "second page" alone proves that it neither starts over
        // nor repeats its first step.
        ActionNote.Notes.Clear();
        KickStarter.actionListManager.Resume(Reading, rerunPausedActions: false);
        // Nobody gives a new order to walk here: the path begun before the save has to carry on to
        // its old target.
        Run.Until(() => !Run.Player.IsMovingAlongPath(), atMostSeconds: 20);
        Assert.Equal(["second page"], ActionNote.Notes);
        Assert.InRange(Vector3.Distance(new Vector3(-5, -1.5f, 0), Run.Player.Transform.Position), 0, 0.3f);
        Assert.True(KickStarter.variablesManager.timers[0].Value > timerValue);
    }

    [Fact]
    public void A_load_in_the_same_scene_takes_back_what_happened_since()
    {
        Start(settings => Configure(settings, false));
        PlayIntoTheMiddleOfEverything();
        object[] saved = DescribeGame();
        Save();

        // From here to the move of player 1, each step spoils a value that DescribeGame reads.
        // Destroying the parcel is the hardest case, because the load must create it again before
        // its position and note can be read.
        GlobalVariables.SetIntegerValue(Coins, 99);
        Get<RememberNote>("Guest book").text = "later";
        Scenes.Find("Parcel")!.DestroyNow();
        KickStarter.music!.StopAll(0);
        Saves.MoveInactivePlayerToCurrentScene(1, TeleportPlayerStartMethod.SceneDefault);
        Run.Frames(2);
        Load();
        Run.Frames(3);

        Assert.Equal(saved, DescribeGame());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_load_ends_the_line_that_is_being_spoken(bool reloadsScene)
    {
        Start(settings => settings.reloadSceneWhenLoading = reloadsScene);
        Save();
        Speech line = KickStarter.dialog.StartDialog(null, "Later", audioClip: Assets.Find<AudioClip>("Audio/Long"))!;
        AudioSource voice = KickStarter.dialog.GetNarratorAudioSource()!;
        Run.Frames(2);
        // Line and voice must both be running first, or the check after the load would pass
        // without the load having ended anything.
        Assert.Equal((true, true), (line.isAlive, voice.IsPlaying));

        Load();

        // Alive is asked first because the voice's object may be gone after a reload, and then
        // IsPlaying is not read.
        Assert.Equal((false, false), (line.isAlive, voice.Alive() && voice.IsPlaying));
    }

    /// <summary>Each of these outlives the game's end: a "you died" screen offers the saved games while it is black and slow.</summary>
    [Theory]
    [InlineData("Study", false)]
    [InlineData("Study", true)]
    [InlineData("Market", false)]
    public void A_load_ends_the_fade_the_slow_motion_and_the_save_lock_of_the_game_before(string scene, bool isPaused)
    {
        Start();
        // Taken at normal speed, as the value that the step must return to once slow motion is
        // over.
        float step = Time.Step;
        Save();
        if (scene != "Study")
            Run.ChangeScene(scene);
        KickStarter.mainCamera!.FadeOut(0);
        KickStarter.playerMenus.SetManualSaveLock(true);
        KickStarter.playerInput.SetTimeCurve(_slowMotion, true);
        Run.Seconds(0.5f);
        // Checked before the pause is enforced, so that the low scale is known to come from the
        // curve.
        Assert.True(Time.Scale < 1);
        KickStarter.stateHandler.EnforcePauseMode = isPaused;
        Run.Frames();

        Load();
        KickStarter.stateHandler.EnforcePauseMode = false;
        Run.Frames(3);

        Assert.Equal((0, false), (KickStarter.mainCamera!.GetFadeAlpha(), PlayerMenus.IsSavingLocked()));
        Assert.Equal((1, step, false), (Time.Scale, Time.Step, KickStarter.playerInput.HasTimeCurve()));
    }

    [Fact]
    public void A_game_saved_in_slow_motion_goes_on_at_the_speed_that_follows_it()
    {
        Start();
        KickStarter.playerInput.SetTimeCurve(_slowMotion);
        Run.Seconds(0.5f);
        Save();

        Start();
        Load();
        // No frame runs between load and check: the scale must be 1 at once, the value of the
        // curve's last key, and not the lower one at the moment of saving.
        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void A_load_puts_the_other_players_back_and_ends_short_sounds()
    {
        Start(settings =>
        {
            Configure(settings, false);
            // Replaces the "Garden" that Configure sets, so that the second player has an instance
            // in the scene where the test plays.
            settings.players[1].startingSceneName = "Study";
        });
        // Looks the instance up at each call, so the check after the load does not hold on to an
        // object from before it.
        static Player Friend() => KickStarter.settingsManager.players[1].GetSceneInstance()!;
        Friend().Teleport(new Vector3(2, -1, 0));
        Save();
        Friend().Teleport(new Vector3(-3, -1, 0));
        GameObject bell = new("Bell");
        AudioSource source = bell.Add<AudioSource>();
        // A long clip, so that silence after the load cannot come from the clip reaching its end.
        source.Clip = Assets.Find<AudioClip>("Audio/Long");
        bell.Add<Sound>().Play();

        Load();

        Assert.Equal(new Vector3(2, -1, 0), Friend().Transform.Position);
        Assert.False(source.IsPlaying);
    }

    /// <summary>The author's walkable area needs no ID until another one takes its place.</summary>
    [Fact]
    public void A_load_in_the_same_scene_gives_back_the_walkable_area_that_has_no_ID()
    {
        Start();
        NavigationMesh floor = KickStarter.sceneSettings.navMesh!;
        // Read while the floor is the area in use, so this is the layer that marks the active
        // walkable area.
        int walkable = floor.GameObject.Layer;
        GameObject flooded = floor.GameObject.Copy();
        flooded.Add<ConstantID>().constantID = 700;
        Save();
        Cutscenes.Start(ActionNavMesh.CreateNew_ChangeDefaultNavMesh(flooded.Get<NavigationMesh>()!));
        Run.Frames();
        Assert.NotEqual(floor, KickStarter.sceneSettings.navMesh);

        Load();

        Assert.Equal(floor, KickStarter.sceneSettings.navMesh);
        // Restoring the reference is not enough: the layers must change back as well, or the
        // flooded copy would still count as walkable.
        Assert.Equal((walkable, false), (floor.GameObject.Layer, flooded.Layer == walkable));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_lasting_sound_plays_after_a_load_if_it_played_at_the_save(bool isSaved)
    {
        // This first save is made before the rain exists. It is the one loaded when isSaved is
        // false, and then the sound must fall silent though its object lives on.
        Start(scene: "Market");
        Save();
        Run.ChangeScene("Study");
        GameObject rain = new("Rain");
        rain.Add<AudioSource>();
        rain.Add<RememberSound>().constantID = 700;
        Sound sound = rain.Add<Sound>();
        sound.surviveSceneChange = true;
        // Objects in the kept scene are not destroyed with the current one, which is why the sound
        // is expected to be alive in both cases.
        rain.MoveTo(Scenes.Kept);
        sound.Play(Assets.Find<AudioClip>("Audio/Long"), loop: true);
        if (isSaved)
            Save();

        Load();

        Assert.True(sound.Alive());
        Assert.Equal(isSaved, sound.IsPlaying());
    }

    [Fact]
    public void A_trigger_saved_as_off_stays_quiet_during_a_restore_that_takes_several_frames()
    {
        Start();
        GameObject trap = new("Trap");
        trap.Add<CircleCollider2D>().IsTrigger = true;
        TLW_Trigger trigger = trap.Add<TLW_Trigger>();
        trigger.detectionMethod = TriggerDetectionMethod.TransformPosition;
        // Reacting during cutscenes too, the trigger cannot stay quiet merely because normal play
        // is held up during the restore.
        trigger.triggerReacts = TriggerReacts.DuringCutscenesAndGameplay;
        trigger.TurnOff();
        trap.Add<RememberTrigger>().constantID = 700;
        trap.Add<RememberSlowly>().constantID = 701;
        int firings = 0;
        EventManager.OnRunTrigger += (_, _) => firings++;
        Save();

        Load();
        // As many frames as RememberSlowly waits, so a trigger that was switched on in the
        // meantime would have the chance to fire.
        Run.Frames(3);

        Assert.Equal((0, false), (firings, trigger.IsOn()));
    }

    /// <summary>
    /// Found anew at each use, because a fresh run has a different object of this name.
    /// </summary>
    private static Cutscene Reading => Get<Cutscene>("Reading");

    /// <summary>
    /// The flag flips how a save is written: compression, threading, asset references and whether
    /// scenes are stored by name or number. What is added below is the same either way, so both
    /// variants play the same game.
    /// </summary>
    private static void Configure(SettingsManager settings, bool otherSettings)
    {
        settings.saveCompression = otherSettings;
        settings.saveWithThreading = otherSettings;
        settings.saveAssetReferencesWithAddressables = otherSettings;
        settings.referenceScenesInSave = otherSettings ? ChooseSceneBy.Name : ChooseSceneBy.Number;
        settings.playerSwitching = PlayerSwitching.Allow;
        settings.players.Add(
            new PlayerPrefab(settings.GetPlayerIDArray())
            {
                playerOb = settings.player,
                chooseSceneBy = ChooseSceneBy.Name,
                startingSceneName = "Garden",
            }
        );
        settings.musicStorages.Add(new MusicStorage { ID = 4, audioClip = Assets.Find<AudioClip>("Sounds/Step") });
        // Adds 0.25 every 0.4 seconds, so 0.8 seconds give 0.5. Such steps are exact in a float,
        // which lets the test compare the value without a tolerance, and the maximum is far out of
        // reach.
        KickStarter.variablesManager.timers.Add(
            new Timer
            {
                id = 1,
                updateFrequency = 0.4f,
                updateIncreaseAmount = 0.25f,
                maxValue = 1000,
            }
        );
        KickStarter.inventoryManager.items.Add(new InvItem { id = 7, canCarryMultiple = true });
    }

    /// <summary>
    /// Holds strings, numbers, flags and a vector rather than scene objects, so that arrays from
    /// two runs can be compared by value. The parcel must exist, while the vase and an instance of
    /// player 1 are expected to be absent, and their absence is part of the description.
    /// </summary>
    private static object[] DescribeGame()
    {
        GameObject parcel = Scenes.Find("Parcel")!;
        return
        [
            SceneChanger.CurrentSceneName,
            KickStarter.sceneChanger.SubScenes.Single().SceneName,
            Get<RememberNote>("Guest book").text,
            GlobalVariables.GetIntegerValue(Coins),
            GlobalVariables.GetStringValue(Motto),
            LocalVariables.GetIntegerValue(1),
            KickStarter.runtimeInventory.PlayerInvCollection.GetCount(7),
            KickStarter.music!.GetCurrentTrackID(),
            KickStarter.music.IsPlaying(),
            KickStarter.variablesManager.timers[0].IsRunning,
            KickStarter.player!.IsMovingAlongPath(),
            Scenes.Find("Vase") == null,
            parcel.Transform.Position,
            parcel.Get<RememberNote>()!.text,
            parcel.Get<RememberNote>()!.constantID,
            Saves.GetPlayerSceneName(1),
            KickStarter.settingsManager.players[1].GetSceneInstance() == null,
        ];
    }

    private void PlayIntoTheMiddleOfEverything()
    {
        GlobalVariables.SetIntegerValue(Coins, -12);
        // Full of characters that a save format could trip over: the separators | and :, the start
        // of an XML declaration, line breaks, a control character, a trailing space and the
        // Turkish dotted capital I.
        GlobalVariables.SetStringValue(Motto, "İki||a:b <?xml version\r\n\u0001 ");
        LocalVariables.SetIntegerValue(1, 30);
        KickStarter.runtimeInventory.PlayerInvCollection.Add(new InvInstance(7, 3));
        KickStarter.music!.Play(4, loop: true, isQueued: false, fadeTime: 0);
        KickStarter.variablesManager.timers[0].Start();
        // Neither the configured "Garden" nor the current scene, so a load that falls back to the
        // starting scene is noticed.
        Saves.MoveInactivePlayer(1, "Market", TeleportPlayerStartMethod.SceneDefault);
        Scenes.Find("Vase")!.Destroy();

        GameObject parcel = Assets
            .Find<GameObject>("SaveableData/Prefabs/Parcel")!
            .Copy(new Vector3(1.5f, -0.25f, 0), Quaternion.Identity);
        // DescribeGame records the copy's constantID, so the load must bring back this parcel with
        // its ID and not just another copy of the prefab.
        parcel.Get<RememberTransform>()!.OnSpawn();
        parcel.Get<RememberNote>()!.text = "Fragile";

        KickStarter.sceneChanger.AddSubScene("Hall");
        Run.Await(KickStarter.sceneChanger.SubScenesAreOpen);
        Get<RememberNote>("Guest book").text = "Parlo";

        // Paused right after it starts, so that its later steps are still to come when the game is
        // saved.
        Reading.Interact();
        Reading.Pause();
        Run.Player.MoveToPoint(new Vector3(-5, -1.5f, 0), usePathfinding: true);
        Run.Seconds(0.5f);
        // Half a second must not be enough to arrive. Without this check the tests could save a
        // player who stands still and prove nothing about paths.
        Assert.True(Run.Player.IsMovingAlongPath());
    }

    /// <summary>Holds up the restore as an asset that is loaded by address does.</summary>
    private sealed class RememberSlowly : Remember
    {
        public override int LoadOrder => -1;

        public override string SaveData() => "slow";

        /// <summary>
        /// Each yield gives up one frame, so the restore spends three frames here before it can
        /// finish.
        /// </summary>
        public override IEnumerator LoadDataCo(string stringData)
        {
            for (int frame = 0; frame < 3; frame++)
                yield return null;
        }
    }
}

/*
 * Checks how save slots are chosen, listed, ordered, labelled and deleted, and what saving and
 * loading do when they overlap with each other, with threads or with the start of a scene. Many
 * tests save in one run and call Start again, so that the second run knows only what is in
 * storage. Coins and the Diary's text serve as markers that show which moment a save holds.
 */
namespace TLW.Tests;

public class SlotTests : SaveTest
{
    /// <summary>
    /// The search goes on from the existing saves, so 3 and 4 lead to 5 and not to 1. After 48 and
    /// 49 the next would be 50, which maxSaves = 50 rules out, so 1 is taken.
    /// </summary>
    [Theory]
    [InlineData(new int[0], 1)]
    [InlineData(new[] { 0 }, 1)]
    [InlineData(new[] { 0, 1, 2, 5 }, 3)]
    [InlineData(new[] { 3, 4 }, 5)]
    [InlineData(new[] { 48, 49 }, 1)]
    public void A_new_save_takes_the_first_gap_that_storage_can_list(int[] existing, int expected)
    {
        Start();
        foreach (int saveID in existing)
            Save(saveID);

        Save(-1);

        Assert.Equal([expected], SlotIDs.Except(existing));
    }

    [Fact]
    public void A_new_save_takes_neither_the_slot_nor_the_label_of_one_that_another_window_has_made_or_deleted()
    {
        Start();
        Save(1);
        Save(3, "Deleted");
        string deleted = Saves.foundSaveFiles[1].fileName;
        // Renames the file behind the game's back: storage now has slots 1 and 2, while the game
        // still lists 1 and 3. The new save must avoid 2, which exists, and 3, which is still
        // known by the label "Deleted".
        File.Move(deleted, deleted.Replace("_3", "_2"));

        SaveSystem.SaveGame(-1, overwriteLabel: false);

        Assert.Equal(["Save 1", "Save 2", "Save 4"], Saves.foundSaveFiles.Select(file => file.label));
    }

    [Fact]
    public void Saves_named_after_the_games_folder_are_found_by_a_game_that_names_none()
    {
        // Names the saves after the folder that holds the content folder, which is what a game
        // with an empty name must find later.
        Start(settings => settings.saveFileName = Path.GetFileName(Path.GetDirectoryName(App.Content))!);
        Options.SetMusicVolume(0.25f);
        Save(1);
        // A decoy whose name starts with the product name and "_2". It must not be listed as a
        // slot of this game.
        File.WriteAllText(Path.Combine(Folder, $"{App.Product}_2_1.save"), "of a game whose name begins with this one's");
        Start(settings => settings.saveFileName = "");
        Assert.Equal([1], SlotIDs);
        Assert.Equal(0.25f, Options.GetMusicVolume());
    }

    [Fact]
    public void At_the_limit_only_existing_slots_can_be_written()
    {
        Start(settings => settings.maxSaves = 2);
        Save(0);
        Save(1);
        // Writing to slot 1 again is allowed, although both slots are taken.
        Save(1);

        Events.Clear();
        SaveSystem.SaveNewGame();

        // The request is refused before the saving event, so the failure is the only entry.
        Assert.Equal(["save failed"], Events);
        Assert.Equal([0, 1], SlotIDs);
    }

    [Fact]
    public void Continue_follows_the_save_history_as_slots_are_deleted()
    {
        Start();
        // Coins is set to the slot's ID to tell the saves apart. Slot 1 is saved again at the end,
        // so from newest to oldest the history is 1, 3, 2.
        foreach (int saveID in (int[])[1, 2, 3, 1])
        {
            GlobalVariables.SetIntegerValue(Coins, saveID);
            Save(saveID);
        }

        // Each pass uses a fresh run, so the history has to come from storage, and then deletes
        // the slot it continued from.
        foreach (int expected in (int[])[1, 3, 2])
        {
            Start();
            Assert.True(SaveSystem.ContinueGame());
            Assert.Equal(expected, GlobalVariables.GetIntegerValue(Coins));
            SaveSystem.DeleteSave(expected);
        }
        Assert.False(SaveSystem.ContinueGame());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Labels_and_screenshots_last_as_long_as_their_slot(bool inPreferences)
    {
        // Used for both runs, because the second finds the saves only with the same handler.
        void Configure(SettingsManager settings)
        {
            settings.saveScreenshots = SaveScreenshots.ExceptWhenAutosaving;
            settings.screenshotResolutionFactor = 0.1f;
            settings.saveWithThreading = true;
            SaveSystem.SaveFileHandler = inPreferences ? new SaveFileHandler_Prefstore() : null;
        }

        Start(Configure);
        Save(0);
        Save(1, "Act 1: a|b");
        Save(2, "Old");
        SaveSystem.DeleteSave(2);
        // The new save keeps an existing label, but "Old" went with the deleted slot, so the label
        // must be the default "Save 2".
        SaveSystem.SaveGame(2, overwriteLabel: false);
        Run.Await(() => SaveSystem.DoesSaveExist(2));

        Start(Configure);
        Assert.Equal(["Autosave", "Act 1: a|b", "Save 2"], Saves.foundSaveFiles.Select(file => file.label));
        // The autosave in slot 0 has no screenshot. The others are 128 wide, a tenth of a 1280
        // wide picture.
        Assert.Equal([null, 128, 128], Saves.foundSaveFiles.Select(file => file.screenShot?.Width));
        Load(1);
    }

    [Fact]
    public void Ordered_by_time_the_autosave_comes_first_and_then_the_newest()
    {
        Start(settings => settings.orderSavesByUpdateTime = true);
        foreach (int saveID in (int[])[0, 1, 2])
            Save(saveID);
        // Makes slot 1 an hour older, so 2 comes before it; slot 0 stays in front although 2 was
        // saved later.
        File.SetLastWriteTime(Saves.GetSaveFile(1)!.fileName, DateTime.Now.AddHours(-1));

        Saves.GatherSaveFiles();

        Assert.Equal([0, 2, 1], SlotIDs);
    }

    /// <summary>
    /// Requests are made without stepping a frame. The first takes new slot 1, the next two both
    /// write slot 2 with 2 and then 3 coins, and the last takes new slot 3.
    /// </summary>
    [Fact]
    public void Threaded_saves_keep_their_moment_and_order_and_survive_quitting()
    {
        Start(settings => settings.saveWithThreading = true);
        for (int coins = 1; coins <= 3; coins++)
        {
            GlobalVariables.SetIntegerValue(Coins, coins);
            SaveSystem.SaveGame(coins == 1 ? -1 : 2);
        }
        SaveSystem.SaveNewGame();
        // This value comes after the requests and must not appear in any of the saves, even if
        // they are written later.
        GlobalVariables.SetIntegerValue(Coins, 4);

        // Ends the run with the saves possibly still being written; they must all be complete in
        // the next one.
        Start();
        Assert.Equal([1, 2, 3], SlotIDs);
        Assert.Equal([1, 3, 3], Saves.foundSaveFiles.Select(CoinsIn));
        Assert.Equal(3, Options.optionsData!.lastSaveID);
        Assert.Equal(0, GlobalVariables.GetIntegerValue(Coins));
    }

    [Fact]
    public void A_threaded_save_has_its_label_as_soon_as_it_is_listed()
    {
        Start(settings => settings.saveWithThreading = true);
        SaveSystem.SaveGame(1, true, "First");
        SaveSystem.SaveGame(2, true, "Second");

        // No frame is stepped, so neither request has been completed on the main thread.
        Worker.Await(() => Saves.GatherSaveFiles().Count == 2);

        Assert.Equal(["First", "Second"], Saves.foundSaveFiles.Select(file => file.label));
    }

    [Fact]
    public void A_save_requested_during_a_load_saves_the_loaded_game()
    {
        Start();
        Diary.text = "saved";
        Save(1);
        Diary.text = "abandoned";
        // Reloading the scene keeps the load under way when the save is requested right after it.
        KickStarter.settingsManager.reloadSceneWhenLoading = true;

        Events.Clear();
        SaveSystem.LoadGame(1);
        SaveSystem.SaveGame(2);
        Run.Await(() => SaveSystem.DoesSaveExist(2));

        // The save waits for the load to finish. Had it been made at once, slot 2 would hold
        // "abandoned".
        Assert.Equal(["loading 1", "loaded", "saving 2", "saved 2"], Events);
        Load(2);
        Assert.Equal("saved", Diary.text);
    }

    /// <summary>
    /// The save was made in the study, so the market case also has to change scenes in the middle
    /// of its start.
    /// </summary>
    [Theory]
    [InlineData("Study")]
    [InlineData("Market")]
    public void A_game_loaded_while_a_scene_initialises_is_not_disturbed_by_that_start(string scene)
    {
        Start();
        Run.Player.Teleport(new Vector3(2, 1, 0));
        Save();

        Start(_ => EventManager.OnInitialiseScene += LoadOnce, scene);
        Run.Frames(5);

        Assert.Equal(("Study", new Vector3(2, 1, 0)), (SceneChanger.CurrentSceneName, Run.Player.Transform.Position));
        Assert.False(Saves.IsInitialisingAfterLoad);

        static void LoadOnce()
        {
            // Unsubscribes first, because the load can initialise a scene again and would
            // otherwise start another load.
            EventManager.OnInitialiseScene -= LoadOnce;
            SaveSystem.LoadGame(1);
        }
    }

    [Fact]
    public void A_selective_load_leaves_the_rest_of_the_game_alone()
    {
        Start();
        GlobalVariables.SetIntegerValue(Coins, 5);
        Diary.text = "saved";
        Save();
        GlobalVariables.SetIntegerValue(Coins, 6);
        Diary.text = "later";
        Run.ChangeScene("Market");

        // Leaves out the scene and its objects, so of the two changed values only Coins goes back,
        // from 6 to 5.
        Saves.SetSelectiveLoadOptions(new SelectiveLoad { loadScene = false, loadSceneObjects = false });
        Load();

        Assert.Equal(("Market", 5), (SceneChanger.CurrentSceneName, GlobalVariables.GetIntegerValue(Coins)));
        Run.ChangeScene("Study");
        Assert.Equal("later", Diary.text);
    }

    [Fact]
    public void A_selective_load_in_the_same_scene_keeps_its_objects_and_the_next_load_is_whole()
    {
        Start();
        Diary.text = "saved";
        Save();
        Diary.text = "later";
        GlobalVariables.SetIntegerValue(Coins, 6);

        Saves.SetSelectiveLoadOptions(new SelectiveLoad { loadSceneObjects = false });
        Load();
        Assert.Equal(("later", 0), (Diary.text, GlobalVariables.GetIntegerValue(Coins)));

        // The options applied to one load only, so this one restores the Diary as well.
        Load();
        Assert.Equal("saved", Diary.text);
    }

    [Fact]
    public void A_load_that_is_refused_leaves_the_selective_one_under_way_alone()
    {
        Start();
        Save();
        Run.ChangeScene("Market");
        GlobalVariables.SetIntegerValue(Coins, 6);
        Saves.SetSelectiveLoadOptions(new SelectiveLoad { loadVariables = false });
        SaveSystem.LoadGame(1);
        // Refused because the first load is still running. If it reset the options, that load
        // would set Coins back from 6 to 0.
        SaveSystem.LoadGame(1);
        Run.Await(() => Events[^1] == "loaded");
        Assert.Equal(("Study", 6), (SceneChanger.CurrentSceneName, GlobalVariables.GetIntegerValue(Coins)));
    }

    [Fact]
    public void An_import_takes_over_only_the_variables()
    {
        Start();
        GlobalVariables.SetIntegerValue(Coins, 1);
        Diary.text = "saved";
        Save();
        string text = File.ReadAllText(Saves.GetSaveFile(1)!.fileName);

        Start();
        Saves.foundImportFiles.Add(Saves.GetSaveFile(1)!);
        // With useSaveID false, 0 is the position in the list of import files.
        SaveSystem.ImportGame(0, -1, useSaveID: false);

        Assert.Equal((1, ""), (GlobalVariables.GetIntegerValue(Coins), Diary.text));
        // The check reads the saved text: Coins holds 1 there and passes, while Motto was never
        // set and does not.
        Assert.Equal((true, false), (Saves.DoImportCheck(text, Coins), Saves.DoImportCheck(text, Motto)));
    }

    /// <summary>
    /// Reads Coins from the file without loading the game. The result is -1 if the callback is not
    /// called before ExtractSaveFileVariables returns.
    /// </summary>
    private static int CoinsIn(SaveFile file)
    {
        int coins = -1;
        SaveSystem.ExtractSaveFileVariables(file, variables => coins = variables![0].IntegerValue);
        return coins;
    }
}

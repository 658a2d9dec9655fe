/*
 * Plays save, load, delete and language actions in a running game and checks what they leave
 * behind: the slots found, the recorded events, the options and the variables. A test calls Start
 * first, passing changes to the settings if it needs them, and then hands its actions to Finish,
 * which starts a list and waits until the manager no longer reports it as running. Variables,
 * options and save files are global state, so the order of steps within a test matters.
 */
namespace TLW.Tests;

public class SaveActionTests : SaveTest
{
    [Fact]
    public void A_list_from_a_content_file_waits_for_its_save_before_it_goes_on()
    {
        Start(settings =>
        {
            settings.useProfiles = true;
            settings.saveWithThreading = true;
        });
        // Notes is static, so notes from an earlier list would otherwise count in the assert
        // below.
        ActionNote.Notes.Clear();

        Finish(Get<Cutscene>("Settle in"));

        Assert.Equal(["one save"], ActionNote.Notes);
        Assert.Equal(
            ("Reader", 1f, "Evening"),
            (KickStarter.options.GetProfileName(), Options.GetMusicVolume(), Saves.foundSaveFiles.Single().label)
        );
    }

    /// <summary>
    /// Positions count from zero. With saves 1 and 2, position 1 is taken and save 2 is written
    /// again; position 2 is empty, but ID 2 is in use, so the new save gets 3. Position 4 is empty
    /// and ID 4 is free, so it is used as it is.
    /// </summary>
    [Theory]
    [InlineData(new[] { 1, 2 }, 1, 2)]
    [InlineData(new[] { 1, 2 }, 2, 3)]
    [InlineData(new[] { 1, 2 }, 4, 4)]
    [InlineData(new int[0], 0, 1)]
    public void Saving_into_an_empty_position_never_overwrites_another_slot(int[] existing, int position, int expectedID)
    {
        Start();
        foreach (int saveID in existing)
            Save(saveID);

        Finish(ActionSaveHandle.CreateNew_SaveInSlot("", "", position));

        Assert.Equal($"saved {expectedID}", Events[^1]);
    }

    [Fact]
    public void A_save_or_load_that_cannot_happen_does_not_block_play()
    {
        Start(settings => settings.maxSaves = 0);

        Finish(ActionSaveHandle.CreateNew_ContinueLast());
        Finish(ActionSaveHandle.CreateNew_LoadAutosave());
        Finish(ActionSaveHandle.CreateNew_LoadFromSlot("", "", 3));
        Finish(new ActionSaveHandle { selectSaveType = SelectSaveType.SlotIndexFromVariable, slotVarID = 99 });
        Finish(ActionSaveHandle.CreateNew_SaveNew());
        // The lock comes after SaveNew, which thus meets the limit of zero saves and not the lock.
        KickStarter.playerMenus.SetManualSaveLock(true);
        Finish(ActionSaveHandle.CreateNew_SaveAutosave());

        Assert.Equal(["save failed"], Events);
        // One handler is left on each event, so no action has left one of its own behind.
        Assert.Single(EventManager.OnFailLoading!.GetInvocationList());
        Assert.Single(EventManager.OnFailSaving!.GetInvocationList());
    }

    [Fact]
    public void Slots_are_labelled_loaded_and_deleted_by_position()
    {
        Start();
        Save(0);
        GlobalVariables.SetStringValue(Motto, "Onward");
        Finish(ActionSaveHandle.CreateNew_SaveNew(Motto));
        GlobalVariables.SetStringValue(Motto, "");

        Finish(ActionSaveHandle.CreateNew_LoadFromSlot("", "", 1));
        // The labelled save is the one that remains, so position -1 removes the save with ID 0.
        Finish(ActionManageSaves.CreateNew_DeleteSave("", "", -1));

        Assert.Equal(("Onward", "Onward"), (Saves.foundSaveFiles.Single().label, GlobalVariables.GetStringValue(Motto)));
    }

    [Fact]
    public void A_selective_load_that_finds_no_slot_leaves_the_next_load_whole()
    {
        Start();
        Save();
        // Coins change after the save. If the selective options outlived the load that found no
        // slot, the plain load below would skip the variables and Coins would still be 6.
        GlobalVariables.SetIntegerValue(Coins, 6);
        Finish(
            new ActionSaveHandle
            {
                doSelectiveLoad = true,
                selectiveLoad = new SelectiveLoad { loadVariables = false },
            }
        );

        Load();
        Assert.Equal(0, GlobalVariables.GetIntegerValue(Coins));
    }

    [Theory]
    [InlineData(Skipped.Never)]
    [InlineData(Skipped.Before)]
    [InlineData(Skipped.After)]
    public void A_save_holds_only_what_came_before_it(Skipped skipped)
    {
        Start(settings => settings.saveScreenshots = SaveScreenshots.Always);
        Run.PlayCutscene(
            TestCutscenes.NewCutscene([
                ActionSaveHandle.CreateNew_SaveAutosave(),
                ActionVarSet.CreateNew_Global(Coins, 5),
                ActionVarSet.CreateNew_Local(1, 5),
            ]),
            skipped
        );
        Assert.Equal((5, 5), (GlobalVariables.GetIntegerValue(Coins), LocalVariables.GetIntegerValue(1)));

        // The list set both variables to 5 right after its save, so zeros show that the save did
        // not pick up later values.
        Load(0);
        Assert.Equal((0, 0), (GlobalVariables.GetIntegerValue(Coins), LocalVariables.GetIntegerValue(1)));
    }

    [Fact]
    public void Positions_count_from_the_first_visible_row_of_a_scrolled_list()
    {
        MenuSavesList list = new() { title = "Slots", maxSlots = 2 };
        Start(_ => KickStarter.menuManager.menus.Add(new Menu { title = "Load", elements = [list] }));
        for (int saveID = 1; saveID <= 5; saveID++)
            Save(saveID);
        KickStarter.playerMenus.RecalculateAll();
        // Shifting by 2 puts index 2, save 3, in the first visible row; position 1 is then index
        // 3, and save 4 is deleted.
        PlayerMenus.GetElementWithName("Load", "Slots")!.Shift(TLW_ShiftInventory.ShiftNext, 2);

        Finish(ActionManageSaves.CreateNew_DeleteSave("Load", "Slots", 1));

        Assert.Equal([1, 2, 3, 5], SlotIDs);
    }

    [Theory]
    [InlineData(1, SplitLanguageType.TextAndVoice, 1, 1)]
    [InlineData(1, SplitLanguageType.TextOnly, 1, 0)]
    [InlineData(1, SplitLanguageType.VoiceOnly, 0, 1)]
    [InlineData(2, SplitLanguageType.TextAndVoice, 0, 0)]
    public void Text_and_voice_languages_are_set_apart(int index, SplitLanguageType split, int text, int voice)
    {
        Start(_ =>
        {
            // Two languages make 0 and 1 valid, so index 2 in the last row changes neither
            // setting.
            KickStarter.speechManager.Languages = [new(), new()];
            KickStarter.speechManager.separateVoiceAndTextLanguages = true;
        });

        Finish(ActionOptionSet.CreateNew_Language(index, split));

        Assert.Equal((text, voice), (Options.GetLanguage(), Options.GetVoiceLanguage()));
    }

    private void Finish(Action action)
    {
        Cutscene list = new GameObject("List").Add<Cutscene>();
        list.actions = [action];
        Finish(list);
    }

    private void Finish(Cutscene list)
    {
        list.Interact();
        Run.Await(() => !KickStarter.actionListManager.IsListRunning(list));
    }
}

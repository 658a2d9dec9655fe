/*
 * Checks what is stored between sessions: the extended save state, options, objectives, save slots
 * and the JSON records. Most tests open a story, change the stored state directly and ask the
 * utility classes what they make of it. The autosave tests build lists of save files with Slot and
 * depend on the label and time given there, and the result of AutoSave tells whether a slot could
 * be used.
 */
using TLW;

namespace Corvel.Tests;

public class SavedStateTests
{
    [Fact]
    public void A_new_save_state_has_its_fixed_text()
    {
        using var run = StoryRun.Open();

        VariableUtils.SetExtendedSaveState(ExtendedSaveState.CreateNew());

        // The comparison covers names, order and default values, so adding, renaming or moving a
        // property changes the text and fails here.
        Assert.Equal(
            """{"ActionCounter":0,"SelectedChoices":[],"ObjectiveStates":[],"ObjectiveCompletedTimeStampCount":0,"ExaminesUntilItemTooltipIsHidden":5}""",
            VariableUtils.GetGlobalVariable(LibraryVariable.ExtendedSaveState).textVal
        );
    }

    [Fact]
    public void Damaged_options_give_the_defaults_and_an_error()
    {
        using var run = StoryRun.Open();
        // The JSON breaks off after its first name, so it cannot be parsed.
        VariableUtils.GetGlobalVariable(LibraryVariable.ExtendedOptionsState).SetStringValue("{\"CursorSpeed\":");

        Assert.True(VariableUtils.GetExtendedOptionsState().IsVSyncEnabled);
        // Exactly one error is expected, and it has to name the variable that could not be read.
        Assert.Contains("ExtendedOptionsState", Assert.Single(run.Errors));
    }

    [Fact]
    public void Objectives_are_listed_active_first_and_newest_first()
    {
        using var run = StoryRun.Open();
        // Ids 0 to 5 belong to player 1 and id 6 to player 2, while id 7 has no entry.
        SettingsResolver.GameMetadata.ObjectiveOwners = Enumerable.Range(0, 7).ToDictionary(id => id, id => id == 6 ? 2 : 1);
        foreach (int id in (int[])[0, 1, 2, 3, 6, 7])
            ObjectiveUtils.AddValue(id, ObjectiveStateValue.Started);
        // Objective 1 is completed twice, but only the first time counts. So 0 is the newer of the
        // two and the list reads 3, 2, then 0, 1.
        foreach (int id in (int[])[1, 0, 1, 4])
            ObjectiveUtils.AddValue(id, ObjectiveStateValue.Completed);

        // 4 was never started, 6 belongs to another player and 7 to nobody.
        Assert.Equal([3, 2, 0, 1], Listed());
        ObjectiveUtils.ClearAllCompleted();
        // Clearing takes 0 and 1 off the list without forgetting that 0 was completed. Restarting
        // 1 brings it back as active, behind 3 and 2, because it keeps its original place.
        ObjectiveUtils.Restart(1);
        Assert.Equal([3, 2, 1], Listed());
        Assert.True(ObjectiveUtils.HasCompleted(0));

        static IEnumerable<int> Listed() => ObjectiveUtils.GetForCurrentPlayer().Select(info => info.ObjectiveState.ObjectiveId);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // its stored time is always 0, which reads as the oldest
    public void Autosaves_overwrite_the_oldest_slot_whatever_word_labels_it(bool hasFrameworkAutosave)
    {
        using var run = StoryRun.Open(configure: settings => settings.SaveSettings.IsAutoSaveEnabled = true);
        // Its time of 0 would beat the -10 of slot 2, so this case shows that slot 0 is passed
        // over.
        if (hasFrameworkAutosave)
            KickStarter.saveSystem.foundSaveFiles.Add(Slot(0, "Autosave", updatedTime: 0));
        // The times are negative and the highest is the oldest: -10 marks slot 2 as the one to
        // overwrite and -50 marks slot 1 as the newest. The different words and cases in the
        // labels must not matter.
        KickStarter.saveSystem.foundSaveFiles.AddRange([
            Slot(1, "AUTOSAVE 1", updatedTime: -50),
            Slot(2, "Quicksave 2", updatedTime: -10),
            Slot(3, "Autosave 3", updatedTime: -30),
        ]);
        List<int> saved = [];
        // Records the slot that is really written, which the return value of AutoSave does not
        // tell.
        EventManager.OnBeforeSaving += saved.Add;

        Assert.True(SaveUtils.AutoSave());
        run.Frames(3);

        Assert.Equal([2], saved);
    }

    /// <summary>
    /// In turn: a manual save inside the autosave range, one in the only autosave slot, and no
    /// autosave slots with and without a file. AutoSave refuses in each case, and slot 1 counts as
    /// manual even where it is labelled Autosave 1 or is empty.
    /// </summary>
    [Theory]
    [InlineData(3, "1 Autosave 1", "2 Before the cellar")]
    [InlineData(1, "0 Autosave", "1 Before the cellar")]
    [InlineData(0, "1 Before the cellar")]
    [InlineData(0)]
    public void No_autosave_takes_the_place_of_a_manual_save(int slotCount, params string[] found)
    {
        using var run = StoryRun.Open(configure: settings =>
        {
            settings.SaveSettings.IsAutoSaveEnabled = true;
            settings.SaveSettings.AutoSaveSlotCount = slotCount;
        });
        // Splits at the first space only, so "2 Before the cellar" gives slot 2 and a label that
        // keeps its spaces.
        foreach (string[] save in found.Select(text => text.Split(' ', 2)))
            KickStarter.saveSystem.foundSaveFiles.Add(Slot(int.Parse(save[0]), save[1], 0));

        Assert.False(SaveUtils.AutoSave());
        Assert.True(SaveUtils.IsManualSave(1));
    }

    [Fact]
    public void Autosaving_goes_on_after_the_stored_labels_were_lost()
    {
        using var run = StoryRun.Open(configure: settings => settings.SaveSettings.IsAutoSaveEnabled = true);
        SaveUtils.EnsureaAutoSaveSlots();
        // The slots are created over several frames, so the labels may only be wiped once the
        // three exist.
        run.Until(() => SaveSystem.GetNumSlots() == 3);
        // Gathering the files afterwards has to make do without stored labels, and the slots must
        // still count as autosaves.
        Options.optionsData!.saveFileNames = "";
        KickStarter.saveSystem.GatherSaveFiles();
        Assert.True(SaveUtils.AutoSave());

        // Every save stores the labels of all slots, the default ones too.
        run.Save(4);
        KickStarter.saveSystem.GatherSaveFiles();
        Assert.True(SaveUtils.AutoSave());

        // A name given by the player turns slot 2 into a manual save, and one such slot in the
        // range is enough to stop autosaving.
        KickStarter.saveSystem.RenameSaveByID("Before the cellar", 2);
        Assert.False(SaveUtils.AutoSave());
    }

    [Fact]
    public void The_JSON_save_format_tells_record_kinds_apart()
    {
        JsonFileFormatHandler format = new();
        string text = format.SerializeObject(new SortingData { sortingOrder = 3 });

        Assert.Equal(3, format.LoadScriptData<SortingData>(text)?.sortingOrder);
        // Text of another record kind gives null and not a record filled with defaults, so a
        // caller can tell that the data is not its own.
        Assert.Null(format.LoadScriptData<HotspotData>(text));
    }

    private static SaveFile Slot(int id, string label, int updatedTime) =>
        new(id, 0, label, "", null, "") { updatedTime = updatedTime };
}

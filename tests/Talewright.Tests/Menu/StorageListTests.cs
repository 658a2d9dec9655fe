/*
 * Checks how lists of saves and profiles map the slot that was clicked to the save or profile
 * behind it, and what happens to the menu and its action list afterwards. The tests write their
 * saves through SaveSystem first, then show a list, click a slot and compare the IDs found or
 * loaded.
 */
namespace TLW.Tests;

public class StorageListTests : ActionListTest
{
    public static TheoryData<MenuSource> Sources => TestMenus.Sources;

    /// <summary>
    /// Sorted, so that comparisons do not depend on the order in which the files were found.
    /// </summary>
    private static int[] SaveIDs => [.. KickStarter.saveSystem.foundSaveFiles.Select(file => file.saveID).Order()];

    [Theory]
    [MemberData(nameof(Sources))]
    public void The_new_save_slot_saves_closes_the_menu_and_is_gone_at_the_maximum(MenuSource source)
    {
        // One save leaves room for one more, so "New save" is offered as slot 1. After the click
        // there are two saves and the entry has to go.
        KickStarter.settingsManager.maxSaves = 2;
        Save(1, "First");
        MenuElement list = Run.ShowMenu(
            source,
            new MenuSavesList { actionListOnSave = NewAsset(new ActionNote("saved")) }
        ).elements[0];
        Assert.Equal(["First", "New save"], TestMenus.ShownTexts());

        Run.ClickSlot(list, 1);
        Assert.Equal((2, true, "saved"), (SaveIDs.Length, list.ParentMenu!.IsOff(), TakeNotes()));

        // A save that the list did not start neither closes the menu nor runs its action list.
        list.ParentMenu.TurnOn(false);
        Save(1, "Again");
        Assert.Equal((true, ""), (list.ParentMenu.IsOn(), TakeNotes()));
        Assert.DoesNotContain("New save", TestMenus.ShownTexts());
    }

    /// <summary>
    /// With empty slots allowed, slot 0 stands for ID 0, which has no save yet, so the click adds 0
    /// to 1 and 2. With a fixed option the sole slot stands for optionToShow, so the click adds 4.
    /// </summary>
    [Theory]
    [InlineData(false, false, 1, new[] { 1, 2 })] // the last slot on the page is an old save
    [InlineData(true, false, 0, new[] { 0, 1, 2 })]
    [InlineData(false, true, 0, new[] { 1, 2, 4 })]
    public void A_click_saves_into_the_slot_that_is_shown(bool allowEmptySlots, bool fixedOption, int slot, int[] expected)
    {
        Save(1, "First");
        Save(2, "Second");
        Menu menu = Run.ShowMenu(
            MenuSource.Talewright,
            new MenuSavesList
            {
                maxSlots = 2,
                allowEmptySlots = allowEmptySlots,
                fixedOption = fixedOption,
                optionToShow = 4,
            }
        );
        Run.ClickSlot(menu.elements[0], slot);
        Assert.True(menu.IsOff());
        Assert.Equal(expected, SaveIDs);
    }

    [Theory]
    [MemberData(nameof(Sources))]
    public void A_scrolled_load_list_loads_the_clicked_save_but_not_during_a_cutscene(MenuSource source)
    {
        for (int id = 1; id <= 3; id++)
            Save(id, $"Save {id}");
        List<int> loaded = [];
        EventManager.OnFinishLoading += loaded.Add;
        Menu menu = Run.ShowMenu(source, new MenuSavesList { saveListType = TLW_SaveListType.Load, maxSlots = 2 });
        MenuElement list = menu.elements[0];
        // Three saves in two slots can be scrolled by 3 - 2 = 1 at most, so a shift of 5 stops
        // there.
        list.Shift(TLW_ShiftInventory.ShiftNext, 5);
        Frames(2);
        Assert.Equal(["Save 2", "Save 3"], TestMenus.ShownTexts());
        Assert.False(list.CanBeShifted(TLW_ShiftInventory.ShiftNext));

        KickStarter.stateHandler.EnforceCutsceneMode = true;
        // Calls the handler directly to see it refuse the click. Nothing is loaded, as the later
        // check for a single 3 confirms.
        Assert.False(list.ProcessClick(menu, 0, MouseState.SingleClick));
        KickStarter.stateHandler.EnforceCutsceneMode = false;
        // Slot 1 plus the scroll offset of 1 leads to the third save, not to the second.
        Run.ClickSlot(list, 1);
        Assert.Equal([3], loaded);
        Assert.True(menu.IsOff());
    }

    [Theory]
    [InlineData(MenuSource.Talewright, false, "Empty")]
    [InlineData(MenuSource.Talewright, true, "")]
    [InlineData(MenuSource.FerrowUiPrefab, false, "Empty")]
    [InlineData(MenuSource.FerrowUiPrefab, true, "")]
    public void A_fixed_load_entry_without_a_save_says_so_or_hides(MenuSource source, bool hides, string shown)
    {
        Menu menu = Run.ShowMenu(
            source,
            new MenuSavesList
            {
                saveListType = TLW_SaveListType.Load,
                fixedOption = true,
                hideIfNotValid = hides,
                emptySlotText = "Empty",
            }
        );
        Assert.Equal(shown, string.Concat(TestMenus.ShownTexts()));
        // A framework-drawn entry has no RectTransform, so the fallback makes this check pass. It
        // tests the canvas widget, which must be inactive when hidden.
        Assert.Equal(!hides, menu.elements[0].GetRectTransform(0)?.GameObject.IsActive ?? !hides);
    }

    [Theory]
    [MemberData(nameof(Sources))]
    public void A_profiles_list_without_the_active_profile_switches_to_the_clicked_one(MenuSource source)
    {
        KickStarter.settingsManager.useProfiles = true;
        // The profile created last is the active one, so Ben is missing from the list at first.
        // Once Ann is chosen, Ann disappears and Ben takes slot 1.
        int ann = Options.CreateProfile("Ann");
        Options.CreateProfile("Ben");
        MenuElement list = Run.ShowMenu(
            source,
            new MenuProfilesList { showActive = false, actionListOnClick = NewAsset(new ActionNote("switched")) }
        ).elements[0];
        Assert.Equal(["Profile 1", "Ann"], TestMenus.ShownTexts());
        Run.ClickSlot(list, 1);
        Assert.Equal((ann, "switched"), (Options.GetActiveProfileID(), TakeNotes()));
        Assert.Equal(["Profile 1", "Ben"], TestMenus.ShownTexts());
    }

    private void Save(int id, string label)
    {
        SaveSystem.SaveGame(id, true, label);
        // Gives the save time to finish, so that later steps find it.
        Run.Seconds(0.2f);
    }
}

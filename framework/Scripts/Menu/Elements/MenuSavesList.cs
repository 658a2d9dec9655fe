/*
 * Lists saves or importable files as menu slots and starts an operation for the clicked one.
 * CountSlots decides how many slots there are, and GetLabel and GetTexture fill them. A slot is
 * addressed by its place in the whole list, offset plus slot, or by a save ID when UsesSaveID is
 * true. A click subscribes handlers to the static events of EventManager before it starts the
 * operation; the outcome removes them again and, on success, runs the action list.
 */
namespace TLW;

/// <summary>Lists save slots by label, screenshot or both, and saves, loads or imports on a click.</summary>
public class MenuSavesList : MenuStorageList, ITranslatable
{
    public TLW_SaveListType saveListType;

    /// <summary>Runs after the operation, or instead of it without <see cref="MenuStorageList.autoHandle"/>.</summary>
    public ActionListAsset? actionListOnSave;
    public SaveDisplayType displayType;
    public Texture? blankSlotTexture;
    public string importProductName = "";
    public string importSaveFilename = "";

    /// <summary>Only files whose boolean variable <see cref="checkImportVar"/> is true can be imported.</summary>
    public bool checkImportBool;
    public int checkImportVar;

    /// <summary>Slot n is save ID n, filled or not. Otherwise the slots are the found saves in order.</summary>
    public bool allowEmptySlots;
    public string newSaveText = "New save";
    public string emptySlotText = "";
    public int emptySlotTextLineID = -1;
    public bool showNewSaveOption = true;

    /// <summary>A fixed load entry hides while its save does not exist.</summary>
    public bool hideIfNotValid;

    /// <summary>
    /// Taken at the click, because the outcome arrives later through an event and saving can move
    /// the offset in the meantime.
    /// </summary>
    private int _eventOptionID;

    public MenuSavesList() => optionToShow = 1;

    public override int MaxSlotsForOffset => GetNumFilledSlots();

    private bool IsImport => saveListType == TLW_SaveListType.Import;
    /// <summary>
    /// Tells the SaveSystem calls which of their first two arguments counts: the ID when true, the
    /// place in the list when false.
    /// </summary>
    private bool UsesSaveID => fixedOption || allowEmptySlots;

    /// <summary>
    /// With maxSaves at 10, the entry is there for 9 saves and gone for 10. Lists that go by save
    /// ID have none, as a click on an empty ID saves there.
    /// </summary>
    private bool EndsWithNewSave =>
        saveListType == TLW_SaveListType.Save
        && showNewSaveOption
        && !UsesSaveID
        && SaveSystem.GetNumSlots() < KickStarter.settingsManager.maxSaves;

    /// <summary>The save that a slot shows; null for an empty slot and for the new-save slot.</summary>
    public SaveFile? GetSaveFile(int slot) =>
        UsesSaveID
            ? KickStarter.saveSystem.GetSaveFile(GetOptionID(slot))
            : KickStarter.saveSystem.foundSaveFiles.ElementAtOrDefault(offset + slot);

    /// <summary>
    /// The count that scrolling works with. With allowEmptySlots it is maxSaves, however many saves
    /// exist; otherwise 3 saves plus a new-save entry give 4.
    /// </summary>
    public int GetNumFilledSlots()
    {
        if (allowEmptySlots && !fixedOption)
            return KickStarter.settingsManager.maxSaves;
        if (IsImport && !fixedOption)
            return SaveSystem.GetNumImportSlots();
        return SaveSystem.GetNumSlots() + (EndsWithNewSave ? 1 : 0);
    }

    public override string GetLabel(int slot, int languageNumber)
    {
        if (displayType == SaveDisplayType.ScreenshotOnly)
            return "";
        if (IsImport)
            return SaveSystem.GetImportSlotLabel(offset + slot, GetOptionID(slot), UsesSaveID);
        if (HasSave(slot))
            return SaveSystem.GetSaveSlotLabel(offset + slot, GetOptionID(slot), UsesSaveID);
        // In a save list a slot without a save is the new-save entry or an empty ID, and both show
        // newSaveText. emptySlotText is left for load lists.
        if (saveListType == TLW_SaveListType.Save)
            return TranslateLabel(languageNumber);
        return UsesSaveID ? Translate(emptySlotText, emptySlotTextLineID, languageNumber) : "";
    }

    public override bool ProcessClick(Menu menu, int slot, MouseState mouseState)
    {
        if (KickStarter.stateHandler.IsInCutscene())
            return false;

        parentMenu = menu;
        _eventOptionID = GetOptionID(slot);
        // Drops handlers left by an earlier click whose outcome never came, or one save would run
        // the action list twice.
        ClearAllEvents();
        // Tested before autoHandle, so an import runs whatever that setting says.
        if (IsImport)
            Import(slot);
        else if (!autoHandle)
            RunActionList();
        else if (saveListType == TLW_SaveListType.Load)
            Load(slot);
        else if (PlayerMenus.IsSavingLocked(null, true))
            return false;
        else
            Save(slot);
        return base.ProcessClick(menu, slot, mouseState);
    }

    public string GetTranslatableString(int index) => index == 0 ? newSaveText : emptySlotText;

    /// <summary>
    /// Index 0 is the new-save text and any other the empty-slot text; GetTranslatableString must
    /// keep the same order.
    /// </summary>
    public int GetTranslationID(int index) => index == 0 ? lineID : emptySlotTextLineID;

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.MenuElement;

    protected override string GetLabelToTranslate() => newSaveText;

    protected override int CountSlots()
    {
        // The files are gathered first, because GetNumFilledSlots counts the result below. Without
        // checkImportBool, -1 is passed in place of a variable ID.
        if (IsImport)
            KickStarter.saveSystem.GatherImportFiles(
                importProductName,
                importSaveFilename,
                checkImportBool ? checkImportVar : -1
            );
        if (fixedOption)
            return saveListType == TLW_SaveListType.Load && hideIfNotValid && !HasSave(0) ? 0 : 1;
        // With 4 entries, a maxSlots of 10 gives 4 slots, and a maxSlots of 3 gives 3, with the
        // rest reached by scrolling.
        return allowEmptySlots ? maxSlots : Math.Min(GetNumFilledSlots(), maxSlots);
    }

    protected override Texture? GetTexture(int slot)
    {
        if (displayType == SaveDisplayType.LabelOnly)
            return null;
        Texture? screenshot = IsImport
            ? SaveSystem.GetImportSlotScreenshot(offset + slot, GetOptionID(slot), UsesSaveID)
            : SaveSystem.GetSaveSlotScreenshot(offset + slot, GetOptionID(slot), UsesSaveID);
        // A missing or destroyed screenshot gives way to the blank texture, which can itself be
        // null.
        return screenshot.OrNull() ?? blankSlotTexture;
    }

    protected override void ShowInWidget(UISlot uiSlot, int slot, string text)
    {
        if (displayType != SaveDisplayType.LabelOnly)
            uiSlot.SetImage(GetTexture(slot));
        if (displayType != SaveDisplayType.ScreenshotOnly)
            uiSlot.SetText(text);
    }

    protected override void AutoSize()
    {
        // The blank texture sets the size where images are shown, so that slots do not depend on
        // their screenshots.
        if (displayType != SaveDisplayType.LabelOnly && blankSlotTexture.Alive())
            AutoSize(blankSlotTexture);
        else
            base.AutoSize();
    }

    /// <summary>
    /// False for the new-save entry, whose place lies just past the last found save: with 3 saves
    /// at places 0 to 2 it is place 3.
    /// </summary>
    private bool HasSave(int slot) => SaveSystem.DoesSaveExist(offset + slot, GetOptionID(slot), UsesSaveID);

    private void Save(int slot)
    {
        // Subscribed before the save starts, so that an outcome raised during the call is not
        // missed.
        EventManager.OnFinishSaving += OnCompleteSave;
        EventManager.OnFailSaving += OnFailSaveLoad;

        // The new-save entry is found by its place in the whole list: the last slot of a scrolled list can be an old save.
        if (UsesSaveID || HasSave(slot))
        {
            SaveSystem.SaveGame(offset + slot, GetOptionID(slot), UsesSaveID, true, "");
            return;
        }

        SaveSystem.SaveNewGame(true, "");
        // Saves ordered by time send the list back to its start. Otherwise it moves on by one, as
        // the new save has added an entry.
        if (KickStarter.settingsManager.orderSavesByUpdateTime)
            offset = 0;
        else
            Shift(TLW_ShiftInventory.ShiftNext, 1);
    }

    private void Load(int slot)
    {
        // Loading an empty slot has no outcome to wait for; a handler left behind would react to some later load.
        if (HasSave(slot))
        {
            EventManager.OnFinishLoading += OnCompleteLoad;
            EventManager.OnFailLoading += OnFailSaveLoad;
        }
        SaveSystem.LoadGame(offset + slot, GetOptionID(slot), UsesSaveID);
    }

    private void Import(int slot)
    {
        EventManager.OnFinishImporting += OnCompleteImport;
        EventManager.OnFailImporting += ClearAllEvents;
        SaveSystem.ImportGame(offset + slot, GetOptionID(slot), UsesSaveID);
    }

    private void OnCompleteSave(SaveFile? saveFile)
    {
        // The events are shared by the whole game, so the handlers go first: a later save started
        // elsewhere must not close this menu or run its actions.
        ClearAllEvents();
        parentMenu?.TurnOff(true);
        RunActionList();
    }

    private void OnCompleteLoad(int saveID)
    {
        ClearAllEvents();
        parentMenu?.TurnOff(false);
        RunActionList();
    }

    /// <summary>
    /// Unlike a finished save or load, an import leaves the menu on.
    /// </summary>
    private void OnCompleteImport()
    {
        ClearAllEvents();
        RunActionList();
    }

    /// <summary>
    /// After a failure the menu stays on and the action list does not run.
    /// </summary>
    private void OnFailSaveLoad(int saveID) => ClearAllEvents();

    private void RunActionList() => TaleGame.RunActionListAsset(actionListOnSave, parameterID, _eventOptionID);

    /// <summary>
    /// Has to name every event that Save, Load and Import subscribe to. Removing a handler that was
    /// not added does nothing, so it can be called at any time.
    /// </summary>
    private void ClearAllEvents()
    {
        EventManager.OnFinishSaving -= OnCompleteSave;
        EventManager.OnFailSaving -= OnFailSaveLoad;
        EventManager.OnFinishLoading -= OnCompleteLoad;
        EventManager.OnFailLoading -= OnFailSaveLoad;
        EventManager.OnFinishImporting -= OnCompleteImport;
        EventManager.OnFailImporting -= ClearAllEvents;
    }
}

public enum TLW_SaveListType
{
    Save,
    Load,
    Import,
}

public enum SaveDisplayType
{
    LabelOnly,
    ScreenshotOnly,
    LabelAndScreenshot,
}

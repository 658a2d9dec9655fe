/*
 * Locks the save menu's autosave rows and picks the row a controller starts on. Show samples
 * whether manual saves occupy the autosave slots and requests focus; the next OnUpdate then
 * protects the rows first and focuses second, so that the focus skips the rows just locked.
 * Protection is repeated on each update because scrolling puts other saves into the same rows.
 */
namespace Corvel;

/// <summary>The save menu: keeps the player from overwriting the autosave slots while they hold autosaves.</summary>
public sealed class SaveUILogic : SingletonScreen<SaveUILogic>
{
    /// <summary>
    /// The rows that this class has disabled; a row disabled by other code does not enter the set
    /// and is left alone.
    /// </summary>
    private readonly HashSet<UiButton> _protectedRows = [];
    private bool _hasManualSaveInAutoSaveSlots;
    private bool _hasEnsuredPlaceholderSlots;
    private bool _focusOnNextUpdate;

    static SaveUILogic() => GameRun.RegisterReset(static () => OnShow = null);

    /// <summary>Raised with the slot button that a controller should select.</summary>
    public static event Action<GameObject>? OnShow;

    public override void OnEnable()
    {
        if (_hasEnsuredPlaceholderSlots)
            return;
        _hasEnsuredPlaceholderSlots = true;
        SaveUtils.EnsureaAutoSaveSlots();
    }

    public override void OnUpdate()
    {
        if (!SettingsResolver.Settings.SaveSettings.IsAutoSaveEnabled)
            return;
        ProtectAutoSaves();
        if (_focusOnNextUpdate)
            FocusLastSlot();
    }

    public void Show()
    {
        _hasManualSaveInAutoSaveSlots = SaveUtils.CheckHasManualSaveInAutoSaveSlots();
        _focusOnNextUpdate = true;
    }

    private void ProtectAutoSaves()
    {
        MenuSavesList list = RuntimeMenu.saveMenuSavesList;
        List<SaveFile> saves = KickStarter.saveSystem.foundSaveFiles;
        for (int slot = 0; slot < list.uiSlots.Length; slot++)
        {
            if (list.uiSlots[slot].uiButton is not { } row)
                continue;

            // Only rows disabled here are enabled again, once scrolling makes them show another save.
            int position = list.GetOffset() + slot;
            // A row maps to a save by offset plus slot: offset 3 and slot 2 give position 5.
            // Positions past the last save are not protected.
            bool isProtected =
                !_hasManualSaveInAutoSaveSlots && position < saves.Count && SaveUtils.IsAutoSaveSlot(saves[position], position);
            if (isProtected && row.IsInteractable)
            {
                row.IsInteractable = false;
                _protectedRows.Add(row);
            }
            else if (!isProtected && _protectedRows.Remove(row))
            {
                row.IsInteractable = true;
            }
        }
    }

    private void FocusLastSlot()
    {
        // Cleared first, so each Show makes one attempt even if no row can be selected.
        _focusOnNextUpdate = false;
        UISlot? last = RuntimeMenu.saveMenuSavesList.uiSlots.LastOrDefault(static slot =>
            slot.uiButton is { IsActiveAndEnabled: true, IsInteractable: true }
        );
        if (last?.uiButton is { } button)
            OnShow?.Invoke(button.GameObject);
    }
}

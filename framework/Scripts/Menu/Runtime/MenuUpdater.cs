/*
 * Each call to UpdateAll starts from the scene's hotspot label, walks the menu groups in a fixed
 * order and lets the slots that a press would reach set the hovered item, the pointer's notes and
 * the label. The label is one object held by PlayerMenus and the later steps read what the earlier
 * ones wrote, so the order of the groups decides what is shown. A last pass places the menus again
 * and hands them the final label. UpdateLoadingMenus sends its menus down the same UpdateMenu path
 * without those steps, so _readsKeys and the label are then as UpdateAll left them.
 */
namespace TLW;

/// <summary>The frame update of the menus. For each: placement, hotspot label, transition, appear rule, elements.</summary>
internal sealed class MenuUpdater
{
    private readonly PlayerMenus _playerMenus;
    private readonly MenuRegistry _menus;
    private readonly AppearRules _rules;
    /// <summary>
    /// With frames counted from 0, -1 matches none of them, so the very first update counts as the
    /// first of its frame.
    /// </summary>
    private long _lastFrame = -1;

    /// <summary>
    /// A touch updates the menus twice in one frame; a key press must count only in the first update, and not while it types.
    /// </summary>
    private bool _readsKeys;

    public MenuUpdater(PlayerMenus playerMenus, MenuRegistry menus)
    {
        _playerMenus = playerMenus;
        _menus = menus;
        _rules = new AppearRules(Pointer);
    }

    public MenuPointer Pointer { get; } = new();
    public bool CanKeyboardControl { get; private set; }

    private HotspotLabelData Label => _playerMenus.hotspotLabelData;

    /// <summary>Updates every menu. True for the first update of a frame.</summary>
    public bool UpdateAll()
    {
        // Compared before the field is overwritten. Two updates in frame 120 give 119 != 120,
        // true, and then 120 != 120, false, so the second one reads no keys.
        bool isFirstUpdateOfFrame = _lastFrame != Time.Frame;
        _lastFrame = Time.Frame;
        _readsKeys = isFirstUpdateOfFrame && !_playerMenus.IsTyping;

        RuntimeInventory inventory = KickStarter.runtimeInventory;
        // Remembered before the clearing below, so an item that is cleared and then hovered again
        // in this update does not count as a change.
        InvInstance? oldHover = inventory.HoverInstance;
        // The hovered item is kept while the pointer is over an open interaction menu, so that
        // moving onto that menu does not lose the item. This is asked before the update has noted
        // any hover.
        if (!_playerMenus.interactionMenuIsOn || !Pointer.IsOverInteractionMenu)
            inventory.ClearHoverItem();
        Pointer.BeginUpdate();
        // The label of the scene is the starting value. Slots overwrite it in Hover, so a menu
        // slot with text wins over a hotspot behind it, and the last such slot wins over earlier
        // ones.
        Label.Copy(KickStarter.playerInteraction.HotspotLabelData);

        // Hotspot menus come last, because a slot of any other menu may supply their label.
        UpdateMenus(_menus.Regular, hotspotMenus: false);
        UpdateDuplicates(_menus.SpeechDuplicates);
        UpdateMenus(_menus.Custom, hotspotMenus: false);
        UpdateMenus(_menus.Regular, hotspotMenus: true);
        // Read only after the regular templates have run, so a duplicate that one of them has just
        // added can be updated in this same pass.
        UpdateDuplicates(_menus.HotspotDuplicates);
        UpdateMenus(_menus.Custom, hotspotMenus: true);

        // Comes after the groups, because the appear rules may have turned menus on or off, and
        // only enabled menus are considered.
        CanKeyboardControl = CheckForDirectNav();
        Pointer.EndUpdate();
        if (inventory.HoverInstance != oldHover)
            OnHoverItemChanged(inventory);
        UpdateAllMenusAgain();
        return isFirstUpdateOfFrame;
    }

    public void UpdateLoadingMenus()
    {
        foreach (Menu menu in _menus.Regular)
        {
            if (menu.appearType == AppearType.WhileLoading)
                UpdateMenu(menu);
        }
    }

    /// <summary>
    /// A null HoverInstance means that the pointer left an item: nothing is restored, but the event
    /// still goes out.
    /// </summary>
    private static void OnHoverItemChanged(RuntimeInventory inventory)
    {
        // Each item has its own place in the cycle of verbs.
        inventory.HoverInstance?.RestoreInteraction();
        EventManager.Call_OnInventoryHover(inventory.PlayerInvCollection, inventory.HoverInstance);
    }

    private void UpdateMenus(Menu[] menus, bool hotspotMenus)
    {
        foreach (Menu menu in menus)
        {
            // The comparison groups from the left: (appearType == OnHotspot) == hotspotMenus.
            // False therefore picks the menus of every other appear type and true the hotspot
            // menus, so the two calls for a group cover each menu once.
            if (menu.appearType == AppearType.OnHotspot == hotspotMenus)
                UpdateMenu(menu);
        }
    }

    private void UpdateDuplicates(Menu[] duplicates)
    {
        foreach (Menu menu in duplicates)
        {
            UpdateMenu(menu);
            // Tested after the update, which may itself have turned the duplicate off. During a
            // pause it is kept, and the first update after the pause removes it.
            if (menu.IsOff() && !KickStarter.stateHandler.IsPaused())
                _menus.Destroy(menu);
        }
    }

    /// <summary>Places the menus once more, now that the hotspot label and their content and size are this frame's.</summary>
    private void UpdateAllMenusAgain()
    {
        foreach (Menu menu in _menus.All)
        {
            // Hotspot menus took the label in UpdateHotspotMenu. A duplicate must keep its own, as
            // that ties it to its source.
            if (menu.appearType != AppearType.OnHotspot && !_menus.IsHotspotDuplicate(menu))
                ShowFinalLabel(menu);
            MenuPlacement.Update(menu, MenuSpace.Pointer, false);
        }
    }

    /// <summary>Any slot may have replaced the label since the menu was updated, even one of its own.</summary>
    private void ShowFinalLabel(Menu menu)
    {
        // Kept from before the copy, so that the label elements are prepared again only if the
        // text really changed.
        string shown = menu.hotspotLabelData.HotspotLabel;
        if (menu.appearType == AppearType.OnInteraction)
            InteractionMenus.FollowLabel(menu, Label);
        else
            menu.hotspotLabelData.Copy(Label);
        if (menu.hotspotLabelData.HotspotLabel == shown || !menu.IsEnabled() || IsContentFrozen(menu))
            return;

        foreach (MenuElement element in menu.elements)
        {
            if (element is MenuLabel { labelType: TLW_LabelType.Hotspot })
                element.PreDisplay(0, Options.GetLanguage(), false);
        }
    }

    /// <summary>
    /// Without a transition, a menu is frozen while it fades in either direction. With one, it is
    /// frozen only while fading out, and updateWhenFadeOut lifts that.
    /// </summary>
    private static bool IsContentFrozen(Menu menu) =>
        menu.IsFading() && !menu.HasTransition() || menu.IsFadingOut() && !menu.updateWhenFadeOut;

    /// <summary>
    /// The order matters: placement comes first so that the pointer is tested against the current
    /// position, and the rules come before the elements so that a menu they turn on gets its
    /// content in the same update.
    /// </summary>
    private void UpdateMenu(Menu menu)
    {
        MenuPlacement.Update(menu, MenuSpace.Pointer, false);
        if (menu.appearType == AppearType.OnHotspot || _menus.IsHotspotDuplicate(menu))
            UpdateHotspotMenu(menu);
        menu.HandleTransition();
        _rules.Apply(menu, _readsKeys);
        if (menu.IsEnabled())
            UpdateElements(menu);
    }

    private void UpdateHotspotMenu(Menu menu)
    {
        // A duplicate belongs to one label source. When the label moves on, the duplicate is
        // turned off with its old text instead of being relabelled, and UpdateDuplicates removes
        // it.
        if (_menus.IsHotspotDuplicate(menu) && !menu.hotspotLabelData.SourceMatches(Label))
        {
            menu.TurnOff();
            return;
        }

        menu.hotspotLabelData.Copy(Label);
        // An unlocked template opens one duplicate for each new source, so the duplicate of the
        // previous source can still fade out while the next one appears.
        if (
            menu is { appearType: AppearType.OnHotspot, IsTemplate: true, isLocked: false }
            && Label.HasData
            && !HasDuplicateForLabel(menu)
        )
            _menus.AddHotspotDuplicate(menu, Label).TurnOn();
    }

    /// <summary>
    /// A duplicate carries the id of its template, so two templates can each have a duplicate for
    /// the same label.
    /// </summary>
    private bool HasDuplicateForLabel(Menu template)
    {
        foreach (Menu duplicate in _menus.HotspotDuplicates)
        {
            // A duplicate that is off waits for the end of a pause to be removed, and must not keep the label from showing.
            if (duplicate.id == template.id && duplicate.IsEnabled() && duplicate.hotspotLabelData.SourceMatches(Label))
                return true;
        }
        return false;
    }

    private void UpdateElements(Menu menu)
    {
        if (IsContentFrozen(menu))
            return;
        bool usesMouse = KickStarter.settingsManager.inputMethod == InputMethod.MouseAndKeyboard;
        // Notes the menu without an element, so that its background counts as hovered too. Hover
        // adds the slot later if there is one.
        if (usesMouse && menu.IsClickable() && menu.IsPointInside(MenuSpace.Pointer))
            Pointer.NoteHover(new MenuHover(menu));

        GameState state = KickStarter.stateHandler.gameState;
        int language = Options.GetLanguage();
        SlotTest slots = new(menu, state);
        foreach (MenuElement element in menu.elements)
        {
            // numSlots is read anew on each pass, because preparing or clicking a slot can change
            // it. If a key press in slot 0 empties the element, numSlots is 0 and the test before
            // Hover skips that slot.
            for (int slot = 0; slot < element.numSlots; slot++)
            {
                bool isInteractive = state != GameState.Cutscene && slots.IsInteractive(element, slot);
                element.PreDisplay(slot, language, isInteractive);
                if (slot == 0 && element.IsVisible && element.isClickable && menu.IsVisible())
                    CheckKeys(menu, element, isInteractive);
                if (isInteractive && slot < element.numSlots)
                    Hover(menu, element, slot, language);
            }
            // With no slots the loop never reaches PreDisplay, so the widgets have to be hidden
            // here.
            if (menu.IsFerrowUI() && (element.numSlots == 0 || !element.IsVisible))
                element.HideAllUISlots();
        }
    }

    /// <summary>
    /// Called for slot 0 only, so one key press makes one click however many slots the element has.
    /// </summary>
    private void CheckKeys(Menu menu, MenuElement element, bool isInteractive)
    {
        string button = element.alternativeInputButton;
        // A menu opened in this frame ignores its keys, or the press that opened it could also
        // click in it.
        bool readsKey = _readsKeys && !menu.HasOpenedInThisFrame && button.Length > 0;
        if (readsKey && KickStarter.playerInput.InputGetButtonDown(button))
            MenuInputRouter.Click(menu, element, 0, MouseState.SingleClick);

        if (element is not MenuInput input || menu.IsFerrowUI())
            return;
        // A box that requires selection loses the input when its slot is not interactive.
        // Otherwise a box takes it only if no other box has it, so the first one found keeps it.
        if (input.requireSelection && !isInteractive)
            _playerMenus.DeselectInputBox(input);
        else if (_playerMenus.selectedInputBox is null && menu.IsVisible())
            _playerMenus.SelectInputBox(input);
    }

    private void Hover(Menu menu, MenuElement element, int slot, int language)
    {
        if (!menu.ignoreMouseClicks)
            Pointer.NoteHover(new MenuHover(menu, element, slot));
        // Done before the text is known: an item without any label text must still become the
        // hovered one.
        InvInstance? item = HoverItem(menu, element, slot);

        // Event listeners go first, and the element's own text is used only if they return an
        // empty one.
        string text = EventManager.Call_OnRequestMenuElementHotspotLabel(menu, element, slot, language);
        if (text.Length == 0)
            text = element.GetHotspotLabelOverride(slot, language);
        // Without text the label stays as the scene or an earlier slot set it.
        if (string.IsNullOrEmpty(text))
            return;

        // The label's target is the slot's item, else the menu's target item, else its target
        // hotspot, else the element alone.
        item ??= menu.TargetInvInstance;
        if (InvInstance.IsValid(item))
            Label.SetData(element, slot, item, text);
        else if (menu.TargetHotspot.Alive())
            Label.SetData(element, slot, menu.TargetHotspot, text);
        else
            Label.SetData(element, slot, text);
    }

    /// <summary>Makes the item of an inventory or crafting slot the hovered one, and returns it.</summary>
    private InvInstance? HoverItem(Menu menu, MenuElement element, int slot)
    {
        InvInstance? item;
        if (element is MenuInventoryBox box)
        {
            // Null for an empty slot, in which case Hover falls back on the menu's target item.
            item = box.GetInstance(slot);
            KickStarter.runtimeInventory.SetHoverItem(item, box);
            box.MatchSelectItemMode(slot);
        }
        else if (element is MenuCrafting crafting)
        {
            item = crafting.GetInstance(slot);
            KickStarter.runtimeInventory.SetHoverItem(item, crafting);
        }
        else
        {
            return null;
        }
        Pointer.NoteInventory();
        return item;
    }

    /// <summary>Lets keys move the selection of the front-most menu that they drive. True when there is one.</summary>
    private bool CheckForDirectNav()
    {
        GameState state = KickStarter.stateHandler.gameState;
        // The first menu that keys can drive ends the search, so menus behind it get no key input.
        foreach (Menu menu in _menus.FrontToBack)
        {
            if (!menu.IsEnabled())
                continue;
            if (!_playerMenus.IsCyclingInteractionMenu())
                KickStarter.playerInput.InputControlMenu(menu);
            if (menu.IsOn() && menu.CanCurrentlyKeyboardControl(state))
                return true;
        }
        return false;
    }
}

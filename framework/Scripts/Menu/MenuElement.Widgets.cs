namespace TLW;

/// <summary>The canvas widgets that show an element: linking, wiring, hiding and selecting them.</summary>
public abstract partial class MenuElement
{
    /// <summary>The constant ID of the widget under the menu's canvas.</summary>
    public int linkedUiID;

    /// <summary>The linked widget of a kind with one slot.</summary>
    protected virtual Component? Widget => null;

    /// <summary>The slot links of a list kind.</summary>
    protected virtual UISlot[] UISlots => [];

    /// <summary>Finds the element's widgets under the canvas and, if asked, listens to them.</summary>
    public virtual void LoadFerrowUI(Menu menu, Canvas canvas, bool addEventListeners = true) { }

    /// <summary>A click that comes from a widget. It uses up the press, which would otherwise also reach the scene.</summary>
    public virtual void ProcessClickUI(Menu menu, int slot, MouseState mouseState)
    {
        if (menu.ignoreMouseClicks || KickStarter.playerInput.HasClickedMenuWhileHeld)
            return;
        KickStarter.playerInput.ResetClick();
        KickStarter.playerInput.SpendPress();

        // A double click on the button that closes the menu must not act twice.
        if (!menu.IsFadingOut())
            ProcessClick(menu, slot, mouseState);
    }

    public virtual GameObject? GetObjectToSelect(int slotIndex = 0) =>
        slotIndex < numSlots && GetWidget(slotIndex) is UiControl control ? control.GameObject : null;

    public virtual RectTransform? GetRectTransform(int slot) => GetWidget(slot)?.Transform as RectTransform;

    public virtual bool IsSelectedByEventSystem(int slotIndex) =>
        GetWidget(slotIndex) is { } widget && KickStarter.playerMenus.IsEventSystemSelectingObject(widget.GameObject);

    public virtual bool IsSelectableInteractable(int slotIndex) => GetWidget(slotIndex) is UiControl { IsInteractable: true };

    /// <summary>The slot that an object shows; -1 for none.</summary>
    public virtual int GetSlotIndex(GameObject gameObject) =>
        Widget?.GameObject == gameObject ? 0 : Array.FindIndex(UISlots, slot => slot.uiButton?.GameObject == gameObject);

    public virtual bool ReferencesObjectOrID(GameObject gameObject, int id) =>
        GetSlotIndex(gameObject) >= 0 || id != 0 && (linkedUiID == id || Array.Exists(UISlots, slot => slot.uiButtonID == id));

    public virtual void HideAllUISlots() { }

    public virtual void SetUIInteractableState(bool state)
    {
        if (Widget.OrNull() is UiControl control)
            control.IsInteractable = state;
        SetUISlotsInteractableState(UISlots, state);
    }

    protected static void SetUISlotsInteractableState(UISlot[] uiSlots, bool state)
    {
        foreach (UISlot slot in uiSlots)
        {
            if (slot.uiButton.Alive())
                slot.uiButton.IsInteractable = state;
        }
    }

    protected static void ClearSpriteCache(UISlot[] uiSlots)
    {
        foreach (UISlot slot in uiSlots)
            slot.sprite = null;
    }

    /// <summary>Finds the widget by its constant ID. A canvas in the scene may have it hidden: the old link is then kept.</summary>
    protected T? LinkUIElement<T>(Canvas? canvas, T? existingField)
        where T : Component
    {
        if (!canvas.Alive())
            return null;
        if (Serializer.GetGameObjectComponent<T>(linkedUiID, canvas.GameObject) is { } widget)
            return widget;
        if (parentMenu?.menuSource == MenuSource.FerrowUiInScene)
            return existingField;
        TLWDebug.LogWarning($"Cannot find {typeof(T).Name} for menu element {title} in Canvas {canvas.Name}", canvas);
        return null;
    }

    /// <summary>The first part of a kind inside a widget. One that is switched off is not found, so its earlier link is kept.</summary>
    protected static T? LinkChild<T>(Component? widget, T? existingField)
        where T : Component => widget.OrNull()?.GameObject.Get<T>(Scope.Children) ?? existingField.OrNull();

    /// <summary>Links all <see cref="UISlots"/> and, if asked, wires their clicks and hover sounds.</summary>
    protected void LinkUISlots(
        Menu menu,
        Canvas canvas,
        bool addEventListeners,
        LinkUIGraphic linkUIGraphic,
        Texture? emptySlotTexture = null,
        UIPointerState pointerState = UIPointerState.PointerClick
    )
    {
        for (int i = 0; i < UISlots.Length; i++)
        {
            UISlots[i].LinkUIElements(canvas, linkUIGraphic, emptySlotTexture);
            if (!addEventListeners)
                continue;
            CreateUIEvent(UISlots[i].uiButton, menu, pointerState, i);
            CreateHoverSoundHandler(UISlots[i].uiButton, menu, i);
        }
    }

    /// <summary>Makes a pointer event on a button click a slot. Wiring a button again replaces the earlier wiring.</summary>
    protected void CreateUIEvent(
        UiButton? button,
        Menu menu,
        UIPointerState pointerState = UIPointerState.PointerClick,
        int slotIndex = 0,
        MouseState liveState = MouseState.SingleClick
    )
    {
        if (!button.Alive())
            return;
        UIClickRelay relay = button.GameObject.Get<UIClickRelay>() ?? button.GameObject.Add<UIClickRelay>();
        relay.Setup(button, pointerState, () => ProcessClickUI(menu, slotIndex, liveState));
    }

    protected void CreateHoverSoundHandler(UiControl? selectable, Menu menu, int slotIndex = 0)
    {
        if (!selectable.Alive())
        {
            TLWDebug.LogWarning($"No linked selectable widget was found for element {title} in Menu {menu.title}");
            return;
        }
        UISlotClick click = selectable.GameObject.Get<UISlotClick>() ?? selectable.GameObject.Add<UISlotClick>();
        click.Setup(menu, this, slotIndex);
    }

    /// <summary>Shows or hides a control to match <see cref="IsVisible"/>.</summary>
    protected void UpdateUISelectable(UiControl? widget, UISelectableHideStyle hideStyle)
    {
        if (!App.IsPlaying || !widget.Alive())
            return;
        bool wasSelected = KickStarter.playerMenus.IsEventSystemSelectingObject(widget.GameObject);
        if (hideStyle == UISelectableHideStyle.DisableInteractability)
            widget.IsInteractable = IsVisible;
        else
            widget.GameObject.IsActive = IsVisible;
        if (wasSelected)
            ReplaceLostSelection();
    }

    protected void UpdateUIElement(Component? widget)
    {
        if (widget.Alive())
            widget.GameObject.IsActive = IsVisible;
    }

    /// <summary>Shows the first slots of a visible element and hides the rest.</summary>
    protected void LimitUISlotVisibility(UISlot[] uiSlots, int shownSlots, UIHideStyle hideStyle, Texture? emptyTexture = null)
    {
        for (int i = 0; i < uiSlots.Length; i++)
        {
            if (i < shownSlots && IsVisible)
                uiSlots[i].ShowUIElement(hideStyle);
            else if (uiSlots[i].HideUIElement(hideStyle, emptyTexture))
                AnnounceHiddenSelection(i);
        }
    }

    protected void LimitUISlotVisibility(UISlot[] uiSlots, int shownSlots, UISelectableHideStyle hideStyle)
    {
        for (int i = 0; i < uiSlots.Length; i++)
        {
            if (i < shownSlots && IsVisible)
                uiSlots[i].ShowUIElement(hideStyle);
            else if (uiSlots[i].HideUIElement(hideStyle))
                AnnounceHiddenSelection(i);
        }
    }

    protected void AnnounceHiddenSelection(int slot)
    {
        if (parentMenu is not null)
            EventManager.Call_OnHideSelectedElement(parentMenu, this, slot);
        ReplaceLostSelection();
    }

    private void ReplaceLostSelection()
    {
        if (parentMenu is not null)
            KickStarter.playerMenus.ReplaceLostSelection(parentMenu);
    }

    private Component? GetWidget(int slot)
    {
        if (Widget.Alive())
            return Widget;
        UISlot[] slots = UISlots;
        return slot >= 0 && slot < slots.Length ? slots[slot].uiButton.OrNull() : null;
    }
}

/// <summary>How the widget of a hidden element is hidden.</summary>
public enum UISelectableHideStyle
{
    DisableObject,
    DisableInteractability,
}

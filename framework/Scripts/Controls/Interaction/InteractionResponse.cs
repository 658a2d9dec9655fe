/*
 * Takes the button that matched a click, or none, and starts the answer to it. Run chooses between
 * three ways: the button's own action, the fallback for an item the hotspot does not handle, and
 * simply letting go of the item. RunButton fills the parameters of a list or asset before starting
 * it, and hands an unhandled verb to RunUnhandledVerb. The fallbacks for verbs and items meet in
 * RunUnhandledHotspotInteraction. Each way may deselect the item by its own setting, before any
 * action runs.
 */
namespace TLW;

/// <summary>Runs what answers an interaction: the button's list, asset or script, or a fallback for what the hotspot does not handle.</summary>
internal static class InteractionResponse
{
    private static SettingsManager Settings => KickStarter.settingsManager;

    public static void Run(Hotspot hotspot, Button? button, InvInstance? item, int cursorID)
    {
        // The ID is copied now because the item may be deselected before the action needs it. It
        // is -1 if there is no valid item.
        int itemID = InvInstance.IsValid(item) ? item.itemID : -1;
        // A button takes precedence over the item, so an item counts as unhandled only when no
        // button was found for it.
        if (button is not null)
            RunButton(hotspot, button, itemID, cursorID);
        else if (InvInstance.IsValid(item))
            RunUnhandledItem(hotspot, item);
        else
            DeselectItemIf(Settings.CanSelectItems(false) && Settings.inventoryDisableLeft);
    }

    public static void RunUnhandledVerb(Hotspot hotspot, int cursorID)
    {
        CursorManager cursors = KickStarter.cursorManager;
        RunUnhandledHotspotInteraction(
            cursors.GetUnhandledInteraction(cursorID),
            hotspot,
            cursors.passUnhandledHotspotAsParameter
        );
    }

    /// <summary>A button with nothing to run is not an error: a listener of the interact event may answer it.</summary>
    private static void RunButton(Hotspot hotspot, Button button, int itemID, int cursorID)
    {
        // Done before the action starts, so an action that selects an item itself does not have
        // its choice undone.
        DeselectItemIf(Settings.inventoryDisableDefined);
        switch (hotspot.interactionSource)
        {
            // The guard lets a button without a list fall to the default case, where the unhandled
            // verb can still answer.
            case InteractionSource.InScene when button.interaction.OrNull() is { } list:
                // A negative parameter ID means that the button passes nothing. The hotspot and
                // the item are independent, so either, both or neither may be set.
                if (button.parameterID >= 0)
                    SetHotspotParameter(list.GetParameter(button.parameterID), hotspot);
                if (button.invParameterID >= 0)
                    SetItemParameter(list.GetParameter(button.invParameterID), itemID);
                // Starts the list only now, as its actions would otherwise run with the old
                // parameter values.
                list.Interact();
                break;
            case InteractionSource.AssetFile when button.assetFile.OrNull() is { } asset:
                if (button.parameterID >= 0)
                    SetHotspotParameter(asset.GetParameter(button.parameterID), hotspot);
                if (button.invParameterID >= 0)
                    SetItemParameter(asset.GetParameter(button.invParameterID), itemID);
                TaleGame.RunActionListAsset(asset);
                break;
            case InteractionSource.CustomScript:
                // An item ID of 4 is sent as 4, while -1 is sent as null. Without a function name
                // or an object nothing is sent.
                if (button.customScriptFunction.Length > 0)
                    button.customScriptObject.OrNull()?.Send(button.customScriptFunction, itemID >= 0 ? itemID : null);
                break;
            default:
                // Only the hotspot's unhandled-use button leads to the cursor's fallback. Any
                // other button with nothing to run ends here quietly.
                if (button == hotspot.unhandledUseButton && KickStarter.cursorManager.AllowUnhandledIcons())
                    RunUnhandledVerb(hotspot, cursorID);
                break;
        }
    }

    private static void SetHotspotParameter(ActionParameter? parameter, Hotspot hotspot)
    {
        // A missing parameter or one of another type matches no case and is left as it is.
        switch (parameter?.parameterType)
        {
            case ParameterType.ComponentVariable:
                parameter.variables = hotspot.GameObject.Get<Variables>();
                break;
            // A list in the scene can hold the object directly. An asset also gets the Constant
            // ID, if there is one.
            case ParameterType.GameObject when hotspot.interactionSource == InteractionSource.InScene:
                parameter.SetValue(hotspot.GameObject);
                break;
            case ParameterType.GameObject when hotspot.GameObject.Get<ConstantID>() is { } constantID:
                parameter.SetValue(hotspot.GameObject, constantID.constantID);
                break;
            // The object is still set, so the action can run, but the warning tells that there is
            // no ID to go with it.
            case ParameterType.GameObject:
                parameter.SetValue(hotspot.GameObject);
                TLWDebug.LogWarning(
                    $"Cannot set the value of parameter {parameter.ID} ('{parameter.label}') as {hotspot.Name} has no Constant ID component.",
                    hotspot
                );
                break;
        }
    }

    private static void SetItemParameter(ActionParameter? parameter, int itemID)
    {
        // A parameter of another type is left alone, so an ID is not written where something else
        // is expected.
        if (parameter?.parameterType == ParameterType.InventoryItem)
            parameter.SetValue(itemID);
    }

    private static void RunUnhandledItem(Hotspot hotspot, InvInstance item)
    {
        InventoryManager manager = KickStarter.inventoryManager;
        // The item's own list comes before the general one, and giving has a separate pair from
        // using. The manager's list is the last resort and may be missing.
        ActionListAsset? fallback =
            item.SelectItemMode == SelectItemMode.Give
                ? item.InvItem!.unhandledGiveActionList.OrNull() ?? manager.unhandledGive
                : item.InvItem!.unhandledActionList.OrNull() ?? manager.unhandledHotspot;
        // With a fallback, inventoryDisableUnhandled alone decides whether the item is let go of.
        // Without one, item selection must also be allowed, or dragging must be on.
        if (fallback.Alive())
            RunUnhandledHotspotInteraction(fallback, hotspot, manager.passUnhandledHotspotAsParameter);
        else
            DeselectItemIf(Settings.CanSelectItems(false) && Settings.inventoryDisableUnhandled);
    }

    private static void RunUnhandledHotspotInteraction(ActionListAsset? asset, Hotspot hotspot, bool passesHotspot)
    {
        // Comes before the check of the asset, so the item is deselected even if there is no list
        // to run.
        if (Settings.inventoryDisableUnhandled)
            KickStarter.runtimeInventory.SetNull();
        if (!asset.Alive())
            return;

        // The hotspot's object is handed over only if the setting asks for it and the hotspot
        // still exists; otherwise the list runs without it.
        if (passesHotspot && hotspot.Alive())
            TaleGame.RunActionListAsset(asset, hotspot.GameObject);
        else
            TaleGame.RunActionListAsset(asset);
    }

    /// <summary>A dragged item is always let go of.</summary>
    private static void DeselectItemIf(bool settingAsksForIt)
    {
        if (settingAsksForIt || Settings.InventoryDragDrop)
            KickStarter.runtimeInventory.SetNull();
    }
}

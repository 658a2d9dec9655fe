/*
 * Changes the highlight of either a scene object or an inventory item, as whatToHighlight says.
 * AssignValues resolves the target for that choice, and Run passes it to HighlightObject or
 * HighlightItem, which turn highlightType and isInstant into calls on the Highlight or on the
 * runtime inventory. The action is done in one call and does not wait for a fade or pulse.
 */
namespace TLW;

/// <summary>Switches the highlight of a scene object or an inventory item on or off, or makes it pulse.</summary>
public class ActionHighlight : Action
{
    public WhatToHighlight whatToHighlight;
    public Highlight? highlightObject;
    public int constantID;
    public int invID;

    /// <summary>Stands for the object or for the item.</summary>
    public int parameterID = -1;

    public HighlightType highlightType;
    public bool isInstant;

    private Highlight? _highlight;

    public override ActionCategory Category => ActionCategory.Object;
    public override string Title => "Highlight";
    public override string Description => "Highlights an object or an inventory item.";

    /// <summary>
    /// Leaves whatToHighlight at its default, which is SceneObject as the first member of its enum.
    /// </summary>
    public static ActionHighlight CreateNew_SceneObject(
        Highlight objectToAffect,
        HighlightType highlightType,
        bool isInstant = false
    ) =>
        new()
        {
            highlightObject = objectToAffect,
            highlightType = highlightType,
            isInstant = isInstant,
        };

    public static ActionHighlight CreateNew_InventoryItem(
        int itemIDToAffect,
        HighlightType highlightType,
        bool isInstant = false
    ) =>
        new()
        {
            whatToHighlight = WhatToHighlight.InventoryItem,
            invID = itemIDToAffect,
            highlightType = highlightType,
            isInstant = isInstant,
        };

    /// <summary>
    /// parameterID is resolved for the chosen kind of target only. A resolved item ID replaces
    /// invID, so it becomes the default of the next call.
    /// </summary>
    public override void AssignValues(List<ActionParameter>? parameters)
    {
        if (whatToHighlight == WhatToHighlight.SceneObject)
            _highlight = AssignFile(parameters, parameterID, constantID, highlightObject);
        else
            invID = AssignInvItemID(parameters, parameterID, invID);
    }

    public override float Run()
    {
        if (whatToHighlight == WhatToHighlight.InventoryItem)
            HighlightItem(KickStarter.runtimeInventory);
        else if (_highlight.Alive())
            HighlightObject(_highlight);
        return 0;
    }

    private void HighlightObject(Highlight highlight)
    {
        switch (highlightType)
        {
            // The guarded case has to stand before the plain one, which would otherwise catch
            // instant requests too.
            case HighlightType.Enable when isInstant:
                highlight.HighlightOnInstant();
                break;
            case HighlightType.Enable:
                highlight.HighlightOn();
                break;
            case HighlightType.Disable when isInstant:
                highlight.HighlightOffInstant();
                break;
            case HighlightType.Disable:
                highlight.HighlightOff();
                break;
            // isInstant has no bearing on either kind of pulse.
            case HighlightType.PulseOnce:
                highlight.Flash();
                break;
            case HighlightType.PulseContinually:
                highlight.Pulse();
                break;
        }
    }

    /// <summary>
    /// Only instant Enable and Disable have calls of their own; an instant PulseOnce, for example,
    /// goes to the general call. The instant off call takes no item ID, so invID is not used there.
    /// </summary>
    private void HighlightItem(RuntimeInventory inventory)
    {
        if (isInstant && highlightType == HighlightType.Enable)
            inventory.HighlightItemOnInstant(invID);
        else if (isInstant && highlightType == HighlightType.Disable)
            inventory.HighlightItemOffInstant();
        else
            inventory.HighlightItem(invID, highlightType);
    }
}

public enum WhatToHighlight
{
    SceneObject,
    InventoryItem,
}

namespace TLW;

/// <summary>What the player character does before an interaction runs.</summary>
public enum PlayerAction
{
    DoNothing,
    TurnToFace,
    WalkTo,
    WalkToMarker,
}

/// <summary>One interaction of a hotspot: the verb or item it reacts to, how the player approaches, and what runs.</summary>
public class Button
{
    // What runs; the hotspot's interactionSource picks one of the three.
    public Interaction? interaction;
    public ActionListAsset? assetFile;
    public GameObject? customScriptObject;
    public string customScriptFunction = "";

    // What it reacts to
    public bool isDisabled;
    public int invID;
    public int iconID = -1;
    public SelectItemMode selectItemMode;

    // The approach
    public PlayerAction playerAction;
    public bool doubleClickDoesNotSnapPlayerToMarker;
    public bool setProximity; // with WalkTo: stop as soon as the destination is within proximity
    public float proximity = 1;
    public bool faceAfter;
    public bool isBlocking; // the walk is a cutscene

    /// <summary>The list parameter that receives the hotspot's object; -1 for none.</summary>
    public int parameterID = -1;

    /// <summary>The list parameter that receives the used item's ID; -1 for none.</summary>
    public int invParameterID = -1;

    public Button() { }

    public Button(Button button)
    {
        CopyButton(button);
        selectItemMode = button.selectItemMode;
    }

    /// <summary>Copies every field except <see cref="selectItemMode"/>.</summary>
    public void CopyButton(Button button)
    {
        interaction = button.interaction;
        assetFile = button.assetFile;
        customScriptObject = button.customScriptObject;
        customScriptFunction = button.customScriptFunction;
        isDisabled = button.isDisabled;
        invID = button.invID;
        iconID = button.iconID;
        playerAction = button.playerAction;
        doubleClickDoesNotSnapPlayerToMarker = button.doubleClickDoesNotSnapPlayerToMarker;
        setProximity = button.setProximity;
        proximity = button.proximity;
        faceAfter = button.faceAfter;
        isBlocking = button.isBlocking;
        parameterID = button.parameterID;
        invParameterID = button.invParameterID;
    }

    /// <summary>Whether it differs from a new button in anything but its IDs.</summary>
    public bool IsButtonModified() =>
        interaction.Alive()
        || assetFile.Alive()
        || customScriptObject.Alive()
        || customScriptFunction.Length > 0
        || isDisabled
        || playerAction != PlayerAction.DoNothing
        || doubleClickDoesNotSnapPlayerToMarker
        || setProximity
        || !Maths.Same(proximity, 1)
        || faceAfter
        || isBlocking;

    /// <summary>The sentence for this interaction, such as "Look at door" or "Use key on door".</summary>
    public string GetFullLabel(Hotspot? hotspot, InvInstance? invInstance, int language)
    {
        if (!hotspot.Alive())
            return "";

        CursorManager cursors = KickStarter.cursorManager;
        string prefix = hotspot.GetButtonInteractionType(this) switch
        {
            HotspotInteractionType.Examine => cursors.GetLabelFromID(cursors.lookCursor_ID, language),
            HotspotInteractionType.Use or HotspotInteractionType.UnhandledUse => cursors.GetLabelFromID(iconID, language),
            HotspotInteractionType.Inventory when InvInstance.IsValid(invInstance) => invInstance.GetHotspotPrefixLabel(
                language,
                true
            ),
            _ => "",
        };
        return hotspot.Label.WithPrefix(prefix, language);
    }

    public override string ToString()
    {
        string? listName = interaction.OrNull()?.Name ?? assetFile.OrNull()?.Name;
        return listName is null ? GetTriggerName() : $"{GetTriggerName()}; {listName}";
    }

    private string GetTriggerName()
    {
        if (iconID < 0)
            return KickStarter.Optional.inventoryManager?.GetLabel(invID) is { Length: > 0 } item ? item : $"Inv ID {invID}";
        return KickStarter.Optional.cursorManager?.GetCursorIconFromID(iconID)?.label is { Length: > 0 } verb
            ? verb
            : $"Icon ID {iconID}";
    }
}

/*
 * Overrides what a menu element displays, with text entered here, a global variable's value or a
 * texture. AssignValues prepares either the texture or the text, depending on elementContentType,
 * and Run then applies the one that was prepared. A global variable is the exception: only its ID
 * is settled beforehand, and its value is read in Run.
 */
namespace TLW;

/// <summary>Replaces the text of an input box, label or button, or the texture of a graphic.</summary>
public class ActionMenuSetInputBox : Action, ITranslatable
{
    public string menuName = "";
    public int menuNameParameterID = -1;
    public string elementName = "";
    public int elementNameParameterID = -1;
    public string newLabel = "";
    public int newLabelParameterID = -1;
    /// <summary>
    /// The translation ID of newLabel; -1 stands for none.
    /// </summary>
    public int newLabelLineID = -1;
    public SetMenuInputBoxSource setMenuInputBoxSource;
    public ElementContentType elementContentType;
    public int varID;
    public int varParameterID = -1;
    public Texture? newTexture;
    public int newTextureParameterID = -1;

    /// <summary>
    /// Filled by AssignValues and read by Run, so newLabel and newTexture keep what was entered,
    /// and GetTranslatableString goes on returning the text that newLabelLineID belongs to.
    /// </summary>
    private string _runtimeNewLabel = "";
    private int _runtimeLineID = -1;
    private Texture? _runtimeNewTexture;

    public override ActionCategory Category => ActionCategory.Menu;
    public override string Title => "Update content";
    public override string Description => "Replaces the text or the texture of a menu element.";

    /// <summary>The variables that the text is taken from may have been changed since.</summary>
    public override bool RepeatsWhenSkipped => false;

    public static ActionMenuSetInputBox CreateNew_SetDirectly(string menuName, string elementName, string newText) =>
        new()
        {
            menuName = menuName,
            elementName = elementName,
            newLabel = newText,
        };

    public static ActionMenuSetInputBox CreateNew_SetFromVariable(
        string menuName,
        string elementName,
        int globalStringVariableID
    ) =>
        new()
        {
            menuName = menuName,
            elementName = elementName,
            setMenuInputBoxSource = SetMenuInputBoxSource.FromGlobalVariable,
            varID = globalStringVariableID,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        menuName = AssignString(parameters, menuNameParameterID, menuName);
        elementName = AssignString(parameters, elementNameParameterID, elementName);
        if (elementContentType == ElementContentType.Texture)
        {
            _runtimeNewTexture = ResolveTexture(parameters);
            // The text fields aren't needed for a texture, so they keep their earlier values.
            return;
        }

        _runtimeNewLabel = AssignString(parameters, newLabelParameterID, newLabel);
        varID = AssignVariableID(parameters, varParameterID, varID);
        // Text taken from an item, document or objective parameter doesn't come from newLabel, so
        // newLabel's line ID must not go with it. With no such parameter the result is false and
        // newLabelLineID is used.
        bool isAlreadyTranslated =
            GetParameterWithID(parameters, newLabelParameterID)?.parameterType
            is ParameterType.InventoryItem
                or ParameterType.Document
                or ParameterType.Objective;
        _runtimeLineID = isAlreadyTranslated ? -1 : newLabelLineID;
    }

    public override float Run()
    {
        // Empty names end the action quietly; only a name that was given but not found is logged.
        if (menuName.Length == 0 || elementName.Length == 0)
            return 0;
        if (PlayerMenus.GetElementWithName(menuName, elementName) is not { } element)
        {
            LogWarning($"Cannot find Element '{elementName}' within Menu '{menuName}'");
            return 0;
        }

        // The content type is tested first, so setMenuInputBoxSource matters for text only. The
        // variable's text is fetched for the current language at this moment.
        if (elementContentType == ElementContentType.Texture)
            SetTexture(element);
        else if (setMenuInputBoxSource == SetMenuInputBoxSource.FromGlobalVariable)
            element.OverrideLabel(GlobalVariables.GetStringValue(varID, true, Options.GetLanguage()));
        else
            element.OverrideLabel(_runtimeNewLabel, _runtimeLineID);
        return 0;
    }

    /// <summary>
    /// There is one translatable text, so index is ignored here and in the two methods below.
    /// </summary>
    public string GetTranslatableString(int index) => newLabel;

    public int GetTranslationID(int index) => newLabelLineID;

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.MenuElement;

    /// <summary>
    /// For an item, document or objective parameter, the integer value is an ID and the texture
    /// comes from that record, or is null if there is no such record. Any other parameter, or none,
    /// goes through AssignObject with newTexture.
    /// </summary>
    private Texture? ResolveTexture(List<ActionParameter>? parameters)
    {
        InventoryManager inventory = KickStarter.inventoryManager;
        return GetParameterWithID(parameters, newTextureParameterID) switch
        {
            { parameterType: ParameterType.InventoryItem, intValue: int itemID } => inventory.GetItem(itemID)?.tex,
            { parameterType: ParameterType.Document, intValue: int documentID } => inventory.GetDocument(documentID)?.texture,
            { parameterType: ParameterType.Objective, intValue: int objectiveID } => inventory.GetObjective(objectiveID)?.texture,
            _ => AssignObject(parameters, newTextureParameterID, newTexture),
        };
    }

    private void SetTexture(MenuElement element)
    {
        // An element without a parent menu passes this test, because null is not equal to true.
        if (element is MenuGraphic graphic && element.parentMenu?.IsFerrowUI() != true)
            graphic.SetNormalGraphicTexture(_runtimeNewTexture);
        else
            LogWarning("Only 'TLW' Menus and Graphic elements can have their texture updated at runtime");
    }
}

public enum SetMenuInputBoxSource
{
    EnteredHere,
    FromGlobalVariable,
}

public enum ElementContentType
{
    Text,
    Texture,
}

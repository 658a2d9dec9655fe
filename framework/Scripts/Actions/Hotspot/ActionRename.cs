/*
 * Sets a new label, together with its line ID, on a hotspot that AssignValues has resolved.
 * AssignValues also overwrites newName with the resolved text, so Run and GetTranslatableString
 * both see that text afterwards. Through ITranslatable the action offers the same text and line ID
 * as a hotspot text.
 */
namespace TLW;

/// <summary>Changes a hotspot's label.</summary>
public class ActionRename : Action, ITranslatable
{
    public Hotspot? hotspot;
    public int constantID;
    public int parameterID = -1;

    public string newName = "";
    public int newNameParameterID = -1;
    public int lineID = -1;

    private Hotspot? _hotspot;

    public override ActionCategory Category => ActionCategory.Hotspot;
    public override string Title => "Rename";
    public override string Description => "Changes a hotspot's label.";

    public static ActionRename CreateNew(Hotspot hotspotToRename, string newName, int translationID = -1) =>
        new()
        {
            hotspot = hotspotToRename,
            newName = newName,
            lineID = translationID,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        _hotspot = AssignFile(parameters, parameterID, constantID, hotspot);
        newName = AssignString(parameters, newNameParameterID, newName);
    }

    public override float Run()
    {
        // An empty name leaves the label as it is, and a missing hotspot is passed over without a
        // warning.
        if (newName.Length > 0)
            _hotspot.OrNull()?.SetName(newName, lineID);
        return 0;
    }

    /// <summary>
    /// There is a single text, so the index is ignored here and in the two methods below.
    /// </summary>
    public string GetTranslatableString(int index) => newName;

    public int GetTranslationID(int index) => lineID;

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.Hotspot;
}

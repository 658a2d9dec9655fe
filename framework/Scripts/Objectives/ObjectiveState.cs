/*
 * Defines the states of an objective and sorts them into three types, which decide whether an
 * objective is locked and which lists show it. A state has its own label and description, while
 * the word for its type is shared by the whole game and comes from the inventory manager. Both are
 * translated through Objective.Translate.
 */
namespace TLW;

/// <summary>
/// Numbering starts at 1, so a value of 0 is none of these types: it matches only the display type
/// All and has an empty type text.
/// </summary>
public enum ObjectiveStateType
{
    Active = 1,
    Complete = 2,
    Fail = 3,
}

/// <summary>Which objectives a list shows.</summary>
public enum ObjectiveDisplayType
{
    /// <summary>
    /// RuntimeObjectives also lists objectives under All whose current state is undefined.
    /// </summary>
    All,
    ActiveOnly,
    CompleteOnly,
    FailedOnly,
}

/// <summary>One of the states that an objective can be in.</summary>
public class ObjectiveState
{
    public int ID;
    public string label = "";
    public int labelLineID = -1;
    public string description = "";
    public int descriptionLineID = -1;
    public ObjectiveStateType stateType = ObjectiveStateType.Active;

    public ObjectiveState() { }

    /// <summary>A new state for an objective whose states have the given IDs.</summary>
    public ObjectiveState(int[] idArray) => ID = NewID.For(idArray);

    public ObjectiveState(int id, string label, ObjectiveStateType stateType)
    {
        ID = id;
        this.label = label;
        this.stateType = stateType;
    }

    /// <summary>
    /// Stores the placeholder on first reading, whereas GetLabel passes an empty label on as it is.
    /// </summary>
    public string Label => label.Length > 0 ? label : label = "(Untitled)";

    public string GetLabel(int languageNumber = 0) => Objective.Translate(label, labelLineID, languageNumber);

    public string GetDescription(int languageNumber = 0) => Objective.Translate(description, descriptionLineID, languageNumber);

    public bool DisplayTypeMatches(ObjectiveDisplayType displayType) =>
        displayType switch
        {
            ObjectiveDisplayType.ActiveOnly => stateType == ObjectiveStateType.Active,
            ObjectiveDisplayType.CompleteOnly => stateType == ObjectiveStateType.Complete,
            ObjectiveDisplayType.FailedOnly => stateType == ObjectiveStateType.Fail,
            _ => true,
        };

    /// <summary>The game's word for "Active", "Complete" or "Fail".</summary>
    public string GetStateTypeText(int languageNumber = 0)
    {
        ObjectiveStateLabel? word = stateType switch
        {
            ObjectiveStateType.Active => KickStarter.inventoryManager.objectiveStateActiveLabel,
            ObjectiveStateType.Complete => KickStarter.inventoryManager.objectiveStateCompleteLabel,
            ObjectiveStateType.Fail => KickStarter.inventoryManager.objectiveStateFailLabel,
            _ => null,
        };
        // Empty when the type is unknown or the inventory manager has no label for it.
        return word == null ? "" : Objective.Translate(word.label, word.lineID, languageNumber);
    }
}

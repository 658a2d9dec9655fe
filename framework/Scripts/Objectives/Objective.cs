/*
 * Describes an objective independently of any playthrough: its texts, its possible states and the
 * rules for leaving them. ObjectiveInstance refers to a definition and keeps the current state ID,
 * which it looks up here through GetState. Texts are translated through Translate, which
 * ObjectiveState uses too.
 */
namespace TLW;

/// <summary>The definition of a quest or task, with the states it can go through.</summary>
public class Objective : ITranslatable
{
    public int ID;
    public string title = "";
    public int titleLineID = -1;
    public string description = "";
    public int descriptionLineID = -1;
    public bool perPlayer; // each playable character has its own progress
    public Texture? texture;
    /// <summary>
    /// State 0 is also where an ObjectiveInstance begins when no starting state is given.
    /// </summary>
    public List<ObjectiveState> states =
    [
        new(0, "Started", ObjectiveStateType.Active),
        new(1, "Completed", ObjectiveStateType.Complete),
    ];
    /// <summary>
    /// While set, ObjectiveInstance refuses to leave a state of type Complete; the next field does
    /// the same for Fail.
    /// </summary>
    public bool lockStateWhenComplete = true;
    public bool lockStateWhenFail = true;
    public int binID;

    public Objective() { }

    /// <summary>A new objective for a list whose objectives have the given IDs.</summary>
    public Objective(int[] idArray) => ID = NewID.For(idArray);

    /// <summary>
    /// Reading this stores the placeholder in title, so GetTitle and ToString use it from then on.
    /// </summary>
    public string Title => title.Length > 0 ? title : title = "(Untitled)";
    public int NumStates => states.Count;

    /// <summary>
    /// Null for an unknown ID, which ObjectiveInstance relies on to reject a state change.
    /// </summary>
    public ObjectiveState? GetState(int stateID)
    {
        foreach (ObjectiveState state in states)
        {
            if (state.ID == stateID)
                return state;
        }
        return null;
    }

    public string GetTitle(int languageNumber = 0) => Translate(title, titleLineID, languageNumber);

    public string GetDescription(int languageNumber = 0) => Translate(description, descriptionLineID, languageNumber);

    /// <summary>
    /// Index 0 is the title and any other index the description; GetTranslationID must keep the
    /// same order.
    /// </summary>
    public string GetTranslatableString(int index) => index == 0 ? title : description;

    public int GetTranslationID(int index) => index == 0 ? titleLineID : descriptionLineID;

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.Objective;

    public override string ToString() => title.Length > 0 ? $"Objective ID {ID}; {title}" : $"Objective ID {ID}";

    internal static string Translate(string text, int lineID, int languageNumber) =>
        KickStarter.runtimeLanguages.GetTranslation(text, lineID, languageNumber, TLW_TextType.Objective);
}

/*
 * Matches an object's tag against a list of tags, any one of which is enough. AssignValues
 * resolves the object and the tag list and must run before CheckCondition, which reads the
 * resolved values.
 */
namespace TLW;

/// <summary>Checks whether an object bears one of some tags.</summary>
public class ActionTagCheck : ActionCheck
{
    public GameObject? objectToCheck;
    public int objectToCheckConstantID;
    public int objectToCheckParameterID = -1;

    /// <summary>Separated by semicolons.</summary>
    public string tagsToCheck = "";
    public int tagsToCheckParameterID = -1;

    private GameObject? _object;

    public override ActionCategory Category => ActionCategory.Object;
    public override string Title => "Check tag";
    public override string Description => "Checks an object's tag.";

    public static ActionTagCheck CreateNew(GameObject gameObject, string tag) =>
        new() { objectToCheck = gameObject, tagsToCheck = tag };

    public static ActionTagCheck CreateNew(GameObject gameObject, IEnumerable<string> tags) =>
        CreateNew(gameObject, string.Join(';', tags));

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        _object = AssignFile(parameters, objectToCheckParameterID, objectToCheckConstantID, objectToCheck);
        tagsToCheck = AssignString(parameters, tagsToCheckParameterID, tagsToCheck);
    }

    /// <summary>
    /// The list is split on each call. Empty entries are dropped, so "a;;b" gives a and b, and an
    /// empty list matches nothing. Spaces are kept, so "a; b" does not match the tag "b".
    /// </summary>
    public override bool CheckCondition() =>
        _object.Alive() && tagsToCheck.Split(';', StringSplitOptions.RemoveEmptyEntries).Contains(_object.Tag);
}

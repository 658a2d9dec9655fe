/*
 * Passes when the object that AssignValues resolved exists and is active in the scene.
 */
namespace TLW;

/// <summary>Checks whether an object exists and is active in the scene.</summary>
public class ActionObjectCheck : ActionCheck
{
    public GameObject? gameObject;
    public int constantID;
    public int parameterID = -1;

    private GameObject? _object;

    public override ActionCategory Category => ActionCategory.Object;
    public override string Title => "Check presence";
    public override string Description => "Checks whether an object is in the scene.";

    public static ActionObjectCheck CreateNew(GameObject objectToCheck) => new() { gameObject = objectToCheck };

    public override void AssignValues(List<ActionParameter>? parameters) =>
        _object = AssignFile(parameters, parameterID, constantID, gameObject);

    /// <summary>
    /// Alive is tested first, so a missing object gives false and IsActiveInScene is read only on a
    /// live one.
    /// </summary>
    public override bool CheckCondition() => _object.Alive() && _object.IsActiveInScene;
}

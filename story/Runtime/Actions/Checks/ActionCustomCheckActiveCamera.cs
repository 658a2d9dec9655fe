/*
 * Resolves the configured camera when values are assigned and compares it with the one attached to
 * the main camera, so AssignValues has to run before CheckCondition.
 */
namespace Corvel;

/// <summary>Asks whether a camera is the active one.</summary>
public class ActionCustomCheckActiveCamera : ActionCheck
{
    public _Camera? linkedCamera;
    public int constantID;

    private _Camera? _camera;

    public override ActionCategory Category => ActionCategory.Camera;
    public override string Title => "Check active camera (Pellwick)";
    public override string Description => "Checks the active camera.";

    public override void AssignValues(List<ActionParameter>? parameters) =>
        _camera = AssignFile(parameters, -1, constantID, linkedCamera);

    /// <summary>
    /// Without a main camera the left side is null, which matches only an unresolved camera.
    /// </summary>
    public override bool CheckCondition() => KickStarter.mainCamera?.attachedCamera == _camera;
}

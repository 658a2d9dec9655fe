/*
 * Decides whether an object counts as visible from the first Renderer, Canvas or CanvasGroup found
 * on it. AssignValues must have resolved the object; a missing one counts as not visible.
 */
namespace TLW;

/// <summary>Checks whether an object is shown, or is in a camera's view.</summary>
public class ActionVisibleCheck : ActionCheck
{
    public GameObject? obToAffect;
    public int constantID;
    public int parameterID = -1;
    public CheckVisState checkVisState;

    private GameObject? _object;

    public override ActionCategory Category => ActionCategory.Object;
    public override string Title => "Check visibility";
    public override string Description => "Checks whether an object is visible.";

    public static ActionVisibleCheck CreateNew(GameObject objectToCheck, CheckVisState visibilityToCheck) =>
        new() { obToAffect = objectToCheck, checkVisState = visibilityToCheck };

    public override void AssignValues(List<ActionParameter>? parameters) =>
        _object = AssignFile(parameters, parameterID, constantID, obToAffect);

    public override bool CheckCondition()
    {
        // Without a SpriteFader the comparison is null <= 0, which is false, so the check goes on.
        // A fader at alpha 0 ends it, even if the renderer is enabled.
        if (!_object.Alive() || _object.Get<SpriteFader>()?.GetAlpha() <= 0)
            return false;
        // Only a Renderer tells the two modes apart: InScene reads its enabled state, InCamera
        // reads WasSeen. The canvas cases below give the same answer for both.
        if (_object.Get<Renderer>() is { } renderer)
            return checkVisState == CheckVisState.InScene ? renderer.Enabled : renderer.WasSeen;
        if (_object.Get<Canvas>() is { } canvas)
            return canvas.Enabled;
        if (_object.Get<CanvasGroup>() is { } group)
            return group.Enabled && group.Alpha > 0;
        LogWarning($"Cannot check visibility of {_object.Name} as it has no renderer component", _object);
        return false;
    }
}

public enum CheckVisState
{
    InScene,
    InCamera,
}

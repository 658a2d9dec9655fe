/*
 * Switches an object on or off through whichever display component it has, and on request the
 * renderers of its children too. AssignValues resolves the object first; Run then does all the
 * work in one call, and does nothing if the object is gone.
 */
namespace TLW;

/// <summary>Shows or hides an object.</summary>
public class ActionVisible : Action
{
    public GameObject? obToAffect;
    public int constantID;
    public int parameterID = -1;
    public VisState visState;
    public bool affectChildren;

    private GameObject? _object;

    public override ActionCategory Category => ActionCategory.Object;
    public override string Title => "Visibility";
    public override string Description => "Shows or hides an object.";

    public static ActionVisible CreateNew(GameObject objectToAffect, VisState newVisiblityState, bool affectChildren = false) =>
        new()
        {
            obToAffect = objectToAffect,
            visState = newVisiblityState,
            affectChildren = affectChildren,
        };

    public override void AssignValues(List<ActionParameter>? parameters) =>
        _object = AssignFile(parameters, parameterID, constantID, obToAffect);

    public override float Run()
    {
        if (!_object.Alive())
            return 0;
        bool isVisible = visState == VisState.Visible;
        // Only the first component found is changed, so the order counts: on an object with both a
        // LimitVisibility and a Renderer, this chain locks the former and leaves the latter alone.
        if (_object.Get<LimitVisibility>() is { } limiter)
            limiter.IsLockedOff = !isVisible;
        else if (_object.Get<Renderer>() is { } renderer)
            renderer.Enabled = isVisible;
        else if (_object.Get<Canvas>() is { } canvas)
            canvas.Enabled = isVisible;
        else if (_object.Get<CanvasGroup>() is { } group)
            group.Alpha = isVisible ? 1 : 0;

        // This step also runs when the object has none of the components above. Children are
        // switched by their Renderer only.
        if (affectChildren)
        {
            List<Renderer> renderers = [];
            _object.GetAll(renderers, Scope.Children);
            foreach (Renderer renderer in renderers)
                renderer.Enabled = isVisible;
        }
        return 0;
    }
}

public enum VisState
{
    Visible,
    Invisible,
}

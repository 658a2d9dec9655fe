/*
 * Gathers the renderers in the chosen scope once, when the object wakes, and disables them, so
 * renderers added later are not touched.
 */
namespace TLW;

/// <summary>Hides its object, and optionally its children, when the scene starts.</summary>
public class Invisible : Component
{
    public enum ChildrenToAffect
    {
        None,
        OnlyActive,
        All,
    }

    public bool affectOwnGameObject = true;
    public ChildrenToAffect childrenToAffect;

    public override void OnWake()
    {
        Scope scope = childrenToAffect switch
        {
            ChildrenToAffect.OnlyActive => Scope.Children,
            ChildrenToAffect.All => Scope.AllChildren,
            _ => Scope.Self,
        };
        List<Renderer> renderers = [];
        GameObject.GetAll(renderers, scope);
        foreach (Renderer renderer in renderers)
        {
            // The gathered renderers can include the object's own, which is skipped unless
            // affectOwnGameObject is set; with None, nothing is hidden then.
            if (affectOwnGameObject || renderer.GameObject != GameObject)
                renderer.Enabled = false;
        }
    }
}

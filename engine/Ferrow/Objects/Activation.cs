using static Ferrow.ComponentListPool;

namespace Ferrow;

/// <summary>
/// Propagates a change of the active flag through an object tree: first every object's state is updated, then the components get
/// their callbacks, in callback order.
/// </summary>
internal static class Activation
{
    /// <summary>Recomputes which objects of this tree are active, and wakes, enables or disables their components.</summary>
    public static void Refresh(GameObject root)
    {
        List<Component> on = Borrow(),
            off = Borrow();
        Spread(root, ParentIsActive(root), on, off);
        Deliver(on, off);
    }

    /// <summary>Refreshes several trees at once, so that all of them can be found before the first one wakes.</summary>
    public static void Refresh(IReadOnlyList<GameObject> roots)
    {
        List<Component> on = Borrow(),
            off = Borrow();
        for (int i = 0; i < roots.Count; i++)
            Spread(roots[i], ParentIsActive(roots[i]), on, off);
        Deliver(on, off);
    }

    /// <summary>Disables and destroys every component of this tree; all stay readable until the last callback has run.</summary>
    public static void TakeDown(GameObject root)
    {
        List<Component> all = Borrow();
        root.GetAll(all, Scope.AllChildren);
        TakeDown(all);

        // Those callbacks may have added children or components. The tree is inactive for this pass, so no more can wake.
        List<Component> remaining = Borrow();
        Spread(root, parentIsActive: false, on: remaining, off: remaining);
        TakeDown(remaining);
    }

    /// <summary>Takes down several trees at once, so that the last object's callbacks can still find the first.</summary>
    public static void TakeDown(IReadOnlyList<GameObject> roots)
    {
        List<Component> all = Borrow(),
            below = Borrow();
        foreach (GameObject root in roots)
        {
            root.GetAll(below, Scope.AllChildren);
            all.AddRange(below);
        }
        Return(below);
        TakeDown(all);
    }

    private static void TakeDown(List<Component> all)
    {
        all.Sort(World.InCallbackOrder);
        foreach (Component component in all)
            component.SwitchOff();
        foreach (Component component in all)
            component.TakeDown();
        Return(all);
    }

    private static bool ParentIsActive(GameObject root) =>
        root is { Scene: not null, IsDestroyed: false }
        && (root.Transform.Parent is not { } parent || parent.GameObject.IsActiveInScene);

    private static void Spread(GameObject it, bool parentIsActive, List<Component> on, List<Component> off)
    {
        bool isActive = parentIsActive && it.IsActive;
        if (isActive == it.IsActiveInScene)
            return;
        it.IsActiveInScene = isActive;
        (isActive ? on : off).AddRange(it.Components);
        foreach (Transform child in it.Transform.ChildList)
            Spread(child.GameObject, isActive, on, off);
    }

    private static void Deliver(List<Component> on, List<Component> off)
    {
        off.Sort(World.InCallbackOrder);
        foreach (Component component in off)
        {
            if (component.GameObject.IsActiveInScene)
                continue;
            component.SwitchOff();
            component.StopRoutines();
        }
        on.Sort(World.InCallbackOrder);
        foreach (Component component in on)
            component.WakeAndEnable();
        Return(on);
        Return(off);
    }
}

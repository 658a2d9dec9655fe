namespace TLW;

/// <summary>
/// Finds scene objects by constant ID, which is how saved games refer to them. If several share an ID, the first registered is
/// found. While sub-scenes are open, callers may prefer the main scene or name a scene; otherwise those options have no effect.
/// </summary>
public class ConstantIDManager
{
    public MemberList<ConstantID> ConstantIDs { get; } = new();

    /// <summary>The constant IDs in persistent menus. They stay registered while their menus are hidden.</summary>
    public MemberList<ConstantID> MenuConstantIDs { get; } = new();

    public void Register(ConstantID constantID) =>
        (IsInPersistentMenu(constantID) ? MenuConstantIDs : ConstantIDs).Add(constantID);

    public void Unregister(ConstantID constantID)
    {
        if (!IsInPersistentMenu(constantID))
            ConstantIDs.Remove(constantID);
    }

    public ConstantID? GetConstantID(int constantIDValue, bool prioritisePersistentOrMainScene) =>
        GetComponent<ConstantID>(constantIDValue, prioritisePersistentOrMainScene);

    public ConstantID? GetConstantID(int constantIDValue, Scene scene, bool sceneOnlyPrioritises) =>
        GetComponent<ConstantID>(constantIDValue, scene, sceneOnlyPrioritises);

    public T? GetComponent<T>(int constantIDValue, bool prioritisePersistentOrMainScene)
        where T : class
    {
        T? preferred =
            prioritisePersistentOrMainScene && SubScenesAreOpen
                ? First<T>(constantIDValue, SceneChanger.CurrentScene, orPersistent: true)
                : null;
        return preferred ?? First<T>(constantIDValue);
    }

    /// <summary>Searches that scene only or, if it merely takes priority, falls back to the others.</summary>
    public T? GetComponent<T>(int constantIDValue, Scene scene, bool sceneOnlyPrioritises)
        where T : class
    {
        if (!SubScenesAreOpen)
            return First<T>(constantIDValue);
        return First<T>(constantIDValue, scene) ?? (sceneOnlyPrioritises ? First<T>(constantIDValue) : null);
    }

    public HashSet<T> GetComponents<T>(int constantIDValue)
        where T : class => All<T>(constantIDValue, null);

    public HashSet<T> GetComponents<T>(Scene scene)
        where T : class => All<T>(null, scene);

    public HashSet<T> GetComponents<T>(int constantIDValue, Scene scene)
        where T : class => All<T>(constantIDValue, SubScenesAreOpen ? scene : null);

    /// <summary>Searches the persistent objects and menus, except players, which are saved separately.</summary>
    public HashSet<T> GetPersistentButNotPlayerComponents<T>()
        where T : class
    {
        HashSet<T> found = [];
        foreach (ConstantID constantID in ConstantIDs)
        {
            GameObject holder = constantID.GameObject;
            if (holder.IsPersistent() && holder.Get<Player>(Scope.Parents) is null)
                AddAll(holder, found);
        }
        foreach (ConstantID constantID in MenuConstantIDs)
            AddAll(constantID.GameObject, found);
        return found;
    }

    /// <summary>Reports objects of a scene that share a number: look-ups and saved data would reach only the first.</summary>
    internal void WarnAboutDuplicates(Scene scene)
    {
        Dictionary<int, GameObject> owners = [];
        HashSet<GameObject> reported = [];
        foreach (ConstantID component in ConstantIDs)
        {
            GameObject holder = component.GameObject;
            int number = component.constantID;
            if (number == 0 || holder.Scene != scene || owners.TryAdd(number, holder))
                continue;
            if (owners[number] != holder && reported.Add(holder))
                TLWDebug.LogWarning(
                    $"'{holder.Name}' and '{owners[number].Name}' share the Constant ID {number} - give each its own number.",
                    holder
                );
        }
    }

    private static bool SubScenesAreOpen =>
        KickStarter.Optional.sceneChanger is not null && KickStarter.sceneChanger.SubScenesAreOpen();

    private static bool IsInPersistentMenu(ConstantID constantID)
    {
        if (constantID is not Remember)
            return false;
        Transform root = constantID.Transform;
        while (root.Parent is { } parent)
            root = parent;
        return root.GameObject.IsPersistent() && root.GameObject.Get<Canvas>() != null;
    }

    private T? First<T>(int number, Scene? scene = null, bool orPersistent = false)
        where T : class
    {
        foreach (ConstantID constantID in ConstantIDs)
        {
            if (constantID.constantID != number)
                continue;
            GameObject holder = constantID.GameObject;
            bool isInPlace = scene is null || holder.Scene == scene || (orPersistent && holder.IsPersistent());
            if (isInPlace && (constantID as T ?? holder.Get<T>()) is { } found)
                return found;
        }
        return null;
    }

    private HashSet<T> All<T>(int? number, Scene? scene)
        where T : class
    {
        HashSet<T> found = [];
        foreach (ConstantID constantID in ConstantIDs)
        {
            bool isWanted =
                (number is null || constantID.constantID == number) && (scene is null || constantID.GameObject.Scene == scene);
            if (isWanted)
                AddAll(constantID.GameObject, found);
        }
        return found;
    }

    private static void AddAll<T>(GameObject holder, HashSet<T> found)
        where T : class
    {
        List<T> components = [];
        holder.GetAll(components);
        found.UnionWith(components);
    }
}

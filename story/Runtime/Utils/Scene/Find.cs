/*
 * Resolves names, objects and whole scenes to components. The single-component forms that take an
 * object go through First, the list forms that take one go through All, and both test that the
 * object is alive before they use it. The forms that search everything loaded rest on
 * ObjectsInHierarchy. Look-ups by name start in GameObject, which searches differently in play
 * than outside it. Nothing is cached, so each call searches again.
 */
namespace Corvel;

/// <summary>
/// Looks up scene objects and components with one failure rule: a miss throws an error that names it, or gives null (or an empty
/// list) when <c>throwOnFail</c> is false. The forms without that flag always throw, and so never return null.
/// </summary>
public static class Find
{
    /// <summary>
    /// The null-forgiving mark holds because Miss throws when the flag is true; the other short
    /// forms rely on the same rule.
    /// </summary>
    public static GameObject GameObject(string gameObjectName) => GameObject(gameObjectName, throwOnFail: true)!;

    /// <summary>In play only active objects are found.</summary>
    public static GameObject? GameObject(string gameObjectName, bool throwOnFail) =>
        (App.IsPlaying ? Scenes.Find(gameObjectName) : FindOutsidePlay(gameObjectName))
        ?? Miss<GameObject>(throwOnFail, $"Unable to locate object named \"{gameObjectName}\".");

    public static T Component<T>(GameObject? gameObject)
        where T : class => Component<T>(gameObject, throwOnFail: true)!;

    public static T? Component<T>(GameObject? gameObject, bool throwOnFail)
        where T : class => First<T>(gameObject, Scope.Self, throwOnFail);

    public static T Component<T>(string gameObjectName)
        where T : class => Component<T>(gameObjectName, throwOnFail: true)!;

    /// <summary>
    /// With the flag true, a missing object already throws inside GameObject, so the message here
    /// means that the object exists but lacks the component. With the flag false, both cases give
    /// null.
    /// </summary>
    public static T? Component<T>(string gameObjectName, bool throwOnFail)
        where T : class =>
        GameObject(gameObjectName, throwOnFail)?.Get<T>()
        ?? Miss<T>(throwOnFail, $"No component of type \"{typeof(T).FullName}\" found on \"{gameObjectName}\"");

    public static T ComponentInChildren<T>(GameObject? gameObject)
        where T : class => ComponentInChildren<T>(gameObject, throwOnFail: true)!;

    public static T? ComponentInChildren<T>(GameObject? gameObject, bool throwOnFail)
        where T : class => First<T>(gameObject, Scope.Children, throwOnFail);

    /// <summary>A missing object always throws; the flag is about the component.</summary>
    public static T? ComponentInChildren<T>(string name, bool throwOnFail = true)
        where T : class => ComponentInChildren<T>(GameObject(name), throwOnFail);

    /// <summary>An object without such components is no miss.</summary>
    public static List<T> Components<T>(GameObject? gameObject, bool throwOnFail = true)
        where T : class => All<T>(gameObject, Scope.Self, throwOnFail);

    /// <summary>
    /// Unlike Components, this treats an empty result on a live object as a miss: it throws with
    /// the flag true and gives an empty list with it false.
    /// </summary>
    public static List<T> ComponentsInChildren<T>(GameObject? gameObject, bool throwOnFail = true, bool includeInactive = false)
        where T : class
    {
        List<T> found = All<T>(gameObject, includeInactive ? Scope.AllChildren : Scope.Children, throwOnFail);
        if (found.Count == 0 && throwOnFail)
            throw new InvalidOperationException($"Unable to locate any components of type \"{typeof(T).Name}\".");
        return found;
    }

    /// <summary>
    /// The list is new on each call, so a caller may change it freely.
    /// </summary>
    public static List<T> ObjectsInHierarchy<T>(bool throwOnFail = true)
        where T : class
    {
        List<T> found = [];
        Scenes.FindAll(found);
        if (found.Count == 0 && throwOnFail)
            throw new InvalidOperationException($"Unable to locate any objects of type \"{typeof(T).FullName}\"");
        return found;
    }

    /// <summary>
    /// With the flag true, no match throws in ObjectsInHierarchy and two matches throw here. With
    /// it false, no match gives null and two give the first one found, without any report.
    /// </summary>
    public static T? ObjectInHierarchy<T>(bool throwOnFail = true)
        where T : class
    {
        List<T> found = ObjectsInHierarchy<T>(throwOnFail);
        if (found.Count > 1 && throwOnFail)
            throw new InvalidOperationException($"More than one objects of type \"{typeof(T).FullName}\" found");
        return found.FirstOrDefault();
    }

    public static List<T> ComponentsInScene<T>(bool throwOnFail = true)
        where T : class => ObjectsInHierarchy<T>(throwOnFail);

    /// <summary>Two or more always throw.</summary>
    public static T? ComponentInScene<T>(bool throwOnFail = true)
        where T : class
    {
        // The flag only settles the case of no match: ComponentsInScene throws, or returns an
        // empty list that becomes null below.
        List<T> found = ComponentsInScene<T>(throwOnFail);
        if (found.Count > 1)
        {
            throw new InvalidOperationException(
                $"More than one component of type \"{typeof(T).Name}\" found in scene '{Scenes.Active.Name}'."
            );
        }
        return found.FirstOrDefault();
    }

    /// <summary>The failure rule, for the layer's other look-ups.</summary>
    internal static T? Miss<T>(bool throwOnFail, string message)
        where T : class => throwOnFail ? throw new InvalidOperationException(message) : null;

    private static T? First<T>(GameObject? gameObject, Scope scope, bool throwOnFail)
        where T : class
    {
        if (!gameObject.Alive())
            return Miss<T>(throwOnFail, NoObject<T>());
        return gameObject.Get<T>(scope)
            ?? Miss<T>(throwOnFail, $"No component of type \"{typeof(T).Name}\" found on \"{gameObject.Name}\"");
    }

    /// <summary>
    /// The flag is about the object only. A live object without a match gives an empty list, and
    /// callers that count this as a miss must check it themselves.
    /// </summary>
    private static List<T> All<T>(GameObject? gameObject, Scope scope, bool throwOnFail)
        where T : class
    {
        List<T> found = [];
        if (gameObject.Alive())
            gameObject.GetAll(found, scope);
        else if (throwOnFail)
            throw new InvalidOperationException(NoObject<T>());
        return found;
    }

    private static string NoObject<T>() => $"No object given to look for a \"{typeof(T).Name}\" on";

    // A checker must also see what the story switches on later.
    private static GameObject? FindOutsidePlay(string name)
    {
        // Only transforms without a parent are expanded, each into its whole subtree. Without that
        // filter, C in A/B/C would be collected again for each ancestor, and a unique name would
        // be reported as a duplicate.
        GameObject[] named =
        [
            .. ObjectsInHierarchy<Transform>(throwOnFail: false)
                .Where(transform => transform.Parent is null)
                .SelectMany(root => All<Transform>(root.GameObject, Scope.AllChildren, throwOnFail: true))
                .Where(transform => transform.Name == name)
                .Select(transform => transform.GameObject),
        ];
        // A duplicate name is logged and the first match is still returned, even for callers that
        // asked for a throw, since their flag does not reach this method.
        if (named.Length > 1)
            Log.Error($"More than one game object found with name \"{name}\"");
        return named.FirstOrDefault();
    }
}

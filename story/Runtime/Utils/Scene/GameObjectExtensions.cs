namespace Corvel;

/// <summary>Checks that a scene object has the components that a story command relies on.</summary>
public static class GameObjectExtensions
{
    public static bool HasComponent<T>(this GameObject gameObject)
        where T : class => gameObject.Get<T>() is not null;

    public static bool HasComponent<T>(this Component component)
        where T : class => component.GameObject.HasComponent<T>();

    public static T? EnsureComponent<T>(this Component component, Action<T>? action = null)
        where T : Component, new() => component.GameObject.EnsureComponent(action);

    /// <summary>
    /// The object's component. A missing one is an error by default, because a remember component that is added in play has no
    /// lasting ID and would save nothing. Otherwise it is added and passed to <paramref name="action"/>.
    /// </summary>
    public static T? EnsureComponent<T>(this GameObject? gameObject, Action<T>? action = null, bool throwInRuntime = true)
        where T : Component, new()
    {
        if (!gameObject.Alive())
        {
            Log.Error("Game object must not be null");
            return null;
        }

        string type = typeof(T).Name;
        List<T> existing = Find.Components<T>(gameObject);
        if (existing.Count > 1 && typeof(T) != typeof(ConstantID))
            Log.Error($"More than one {type} component found on \"{gameObject.Name}\"", gameObject);
        if (existing.Count > 0 || !App.IsPlaying)
            return existing.FirstOrDefault();
        if (throwInRuntime)
            throw new InkException($"Stop playing to automatically add a {type} component to Game object \"{gameObject.Name}\"");

        T added = gameObject.Add<T>();
        if (added is RememberVisibility visibility)
            visibility.affectChildren = true;
        action?.Invoke(added);
        return added;
    }
}

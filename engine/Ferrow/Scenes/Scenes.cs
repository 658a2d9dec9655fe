namespace Ferrow;

/// <summary>The scene manager: loads and unloads scenes and finds objects in them.</summary>
public static class Scenes
{
    /// <summary>The scene that new objects are added to.</summary>
    public static Scene Active => System.Active;

    /// <summary>The persistent scene, whose objects survive every load.</summary>
    public static Scene Kept => System.Kept;

    /// <summary>The open scenes in the order of their opening, without <see cref="Kept"/>.</summary>
    public static IReadOnlyList<Scene> Open => System.Open;

    /// <summary>How many scenes the project lists.</summary>
    public static int Count => GameRun.Current.Project.Scenes.Length;

    /// <summary>Raised once the new scene is active and awake; for a run's first scene the previous one is null.</summary>
    public static event Action<Scene?, Scene>? ActiveChanged
    {
        add => System.ActiveChanged += value;
        remove => System.ActiveChanged -= value;
    }

    /// <summary>Raised for every scene that has opened and woken, after <see cref="ActiveChanged"/>.</summary>
    public static event Action<Scene>? Loaded
    {
        add => System.Loaded += value;
        remove => System.Loaded -= value;
    }

    /// <summary>Raised after the scene's objects are destroyed, while its name can still be read.</summary>
    public static event Action<Scene>? Unloaded
    {
        add => System.Unloaded += value;
        remove => System.Unloaded -= value;
    }

    /// <summary>The name of the scene at an index in the project's list.</summary>
    public static string? NameAt(int index) =>
        index >= 0 && index < Count ? ContentFolder.TitleOf(GameRun.Current.Project.Scenes[index]) : null;

    /// <summary>
    /// Builds a scene now and opens it at the start of the next frame, replacing the open ones or additively. A missing or broken
    /// scene throws and changes nothing.
    /// </summary>
    public static SceneLoad Load(string nameOrKey, bool add = false) => System.Load(nameOrKey, add);

    /// <summary>
    /// Loads a scene asynchronously; with <paramref name="hold"/> it waits for <see cref="SceneLoad.Activate"/>.
    /// </summary>
    public static SceneLoad LoadInBackground(string nameOrKey, bool add = false, bool hold = false) =>
        System.LoadInBackground(nameOrKey, add, hold);

    /// <summary>Makes another open scene the active one, and raises <see cref="ActiveChanged"/> inside the call.</summary>
    public static void SetActive(Scene scene) => System.SetActive(scene);

    /// <summary>Closes a scene at the beginning of the next frame; the last open one stays.</summary>
    public static void Unload(Scene scene) => System.Unload(scene);

    /// <summary>The first active object of this name in all open scenes, in order of creation.</summary>
    public static GameObject? Find(string name)
    {
        foreach (GameObject it in GameRun.Current.World.Objects)
            if (it.IsActiveInScene && it.Name == name)
                return it;
        return null;
    }

    /// <summary>The first component of this type on an active object, including disabled components.</summary>
    public static T? Find<T>()
        where T : class
    {
        foreach (GameObject it in GameRun.Current.World.Objects)
            if (it.IsActiveInScene && it.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>Replaces the list's content with all components of this kind on active objects.</summary>
    public static void FindAll<T>(List<T> into)
        where T : class
    {
        into.Clear();
        foreach (GameObject it in GameRun.Current.World.Objects)
        {
            if (!it.IsActiveInScene)
                continue;
            foreach (Component component in it.Components)
                if (component is T found)
                    into.Add(found);
        }
    }

    private static SceneSystem System => GameRun.Current.Scenes;
}

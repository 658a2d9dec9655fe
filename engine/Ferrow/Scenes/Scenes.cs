namespace Ferrow;

/// <summary>Opens and closes the project's scenes and finds what is in them.</summary>
public static class Scenes
{
    /// <summary>Where new objects go.</summary>
    public static Scene Active => System.Active;

    /// <summary>Holds the objects that survive every load.</summary>
    public static Scene Kept => System.Kept;

    /// <summary>The open scenes in the order of their opening, without <see cref="Kept"/>.</summary>
    public static IReadOnlyList<Scene> Open => System.Open;

    /// <summary>How many scenes the project lists.</summary>
    public static int Count => GameRun.Current.Project.Scenes.Length;

    /// <summary>The new scene is the active one and awake; the first scene of a run follows none.</summary>
    public static event Action<Scene?, Scene>? ActiveChanged
    {
        add => System.ActiveChanged += value;
        remove => System.ActiveChanged -= value;
    }
    public static event Action<Scene>? Loaded
    {
        add => System.Loaded += value;
        remove => System.Loaded -= value;
    }

    /// <summary>The scene's objects are gone; its name can be read for the last time.</summary>
    public static event Action<Scene>? Unloaded
    {
        add => System.Unloaded += value;
        remove => System.Unloaded -= value;
    }

    /// <summary>The name of a scene by its place in the project's list.</summary>
    public static string? NameAt(int index) =>
        index >= 0 && index < Count ? ContentFolder.TitleOf(GameRun.Current.Project.Scenes[index]) : null;

    /// <summary>
    /// Builds a scene at once and opens it at the beginning of the next frame, in place of the open ones or beside them. A
    /// scene that does not exist or is broken throws, and the game goes on as it was.
    /// </summary>
    public static SceneLoad Load(string nameOrKey, bool add = false) => System.Load(nameOrKey, add);

    /// <summary>Has a worker read the scene while the game goes on; with <paramref name="hold"/> it waits for <see cref="SceneLoad.Activate"/>.</summary>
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

    /// <summary>The first component of this kind on an active object; components that are off count.</summary>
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

namespace Ferrow;

/// <summary>
/// The open scenes of a run and the queue of loads and unloads, which are applied in order at the start of a frame. A load
/// disables and destroys the open scenes, makes the new one active with all its objects findable, wakes them one by one, and then
/// raises the events.
/// </summary>
internal sealed class SceneSystem
{
    private readonly List<(SceneLoad? Load, Scene? Leaving)> _changes = [];
    private bool _hasBegun;

    public SceneSystem()
    {
        Active = new Scene("", -1);
        Open = [Active];
    }

    public event Action<Scene?, Scene>? ActiveChanged;
    public event Action<Scene>? Loaded;
    public event Action<Scene>? Unloaded;

    /// <summary>Before the first load, and in a run without content, a nameless empty scene.</summary>
    public Scene Active { get; private set; }
    public Scene Kept { get; } = new("DontDestroyOnLoad", -1);
    public List<Scene> Open { get; }

    public SceneLoad Load(string nameOrKey, bool add)
    {
        SceneLoad load = Build(nameOrKey, add);
        _changes.Add((load, null));
        return load;
    }

    public SceneLoad LoadInBackground(string nameOrKey, bool add, bool hold)
    {
        string path = FindPath(nameOrKey) ?? nameOrKey;
        string file = path + ObjectBuilder.SceneEnding;
        var load = new SceneLoad(NewScene(path), file, add, hold, new Preloader(file));
        _changes.Add((load, null));
        return load;
    }

    public void Unload(Scene scene) => _changes.Add((null, scene));

    public void SetActive(Scene scene)
    {
        if (!Open.Contains(scene))
            throw new InvalidOperationException($"The scene \"{scene.Name}\" cannot become active: it is not open.");
        if (scene == Active)
            return;
        Scene old = Active;
        Active = scene;
        ActiveChanged.Raise(old, scene);
    }

    /// <summary>Applies the changes that are ready.</summary>
    public void Update()
    {
        if (!_hasBegun)
            Begin();
        // Changes requested during this loop wait for the next frame.
        for (int next = 0, left = _changes.Count; left > 0; left--)
        {
            (SceneLoad? load, Scene? leaving) = _changes[next];
            if (load is not null && !IsOver(load))
            {
                next++;
                continue;
            }
            _changes.RemoveAt(next);
            if (leaving is not null)
                Leave(leaving);
            else if (!load!.IsFailed)
                Enter(load);
        }
    }

    /// <summary>Destroys everything: the run is over.</summary>
    public void Close()
    {
        _changes.Clear();
        Empty([.. Open, Kept]);
    }

    private static string? FindPath(string nameOrKey)
    {
        Project project = GameRun.Current.Project;
        string path = Array.Find(project.Scenes, scene => ContentFolder.TitleOf(scene) == nameOrKey)
            ?? project.Keys.GetValueOrDefault(nameOrKey, nameOrKey);
        return GameRun.Current.Content.Has(path + ObjectBuilder.SceneEnding) ? path : null;
    }

    private static Scene NewScene(string path) =>
        new(ContentFolder.TitleOf(path), Array.IndexOf(GameRun.Current.Project.Scenes, path));

    private static SceneLoad Build(string nameOrKey, bool add)
    {
        string path = FindPath(nameOrKey) ?? throw new ContentException($"There is no scene \"{nameOrKey}\".");
        var load = new SceneLoad(NewScene(path), path + ObjectBuilder.SceneEnding, add);
        load.Build();
        return load;
    }

    private void Begin()
    {
        _hasBegun = true;
        if (
            GameRun.Current.Project.Scenes is not [var first, ..]
            || _changes.Exists(static change => change.Load is { IsAdded: false })
        )
            return;
        _changes.Insert(0, (Build(first, add: false), null)); // first, so that additive loads already queued open beside it
    }

    /// <summary>True when the load is ready to apply, or has failed or been discarded.</summary>
    private static bool IsOver(SceneLoad load)
    {
        try
        {
            return load.IsDone || load.Advance();
        }
        catch (Exception exception)
        {
            Log.Error($"The scene \"{load.Scene.Name}\" cannot be opened. {exception.Message}");
            load.Fail();
            return true;
        }
    }

    private void Enter(SceneLoad load)
    {
        GameRun.Current.Sound.BeforeLongFrame?.Invoke();
        Scene? old = Active.Name == "" ? null : Active;
        if (!load.IsAdded)
        {
            Scene[] closing = [.. Open];
            Open.Clear();
            Close(closing);
            Active = load.Scene;
        }
        Open.Add(load.Scene);
        foreach (GameObject root in load.Roots!)
            GameRun.Current.World.Place(root, load.Scene);
        Activation.Refresh(load.Roots);
        GameRun.Current.Navigation.Build();
        load.Finish();
        if (!load.IsAdded)
            ActiveChanged.Raise(old, load.Scene);
        Loaded.Raise(load.Scene);
    }

    private void Leave(Scene scene)
    {
        if (!Open.Contains(scene))
            return;
        if (Open.Count == 1)
        {
            Log.Warning($"\"{scene.Name}\" is the only open scene and stays.");
            return;
        }
        Open.Remove(scene);
        Close(scene);
        GameRun.Current.Navigation.Build();
        if (scene != Active)
            return;
        Active = Open[0];
        ActiveChanged.Raise(scene, Active);
    }

    private void Close(params Scene[] scenes)
    {
        Empty(scenes);
        foreach (Scene scene in scenes)
        {
            if (scene.Name != "")
                Unloaded.Raise(scene);
            scene.MarkClosed();
        }
        Empty(scenes); // objects created by the listeners
    }

    /// <summary>Disables and then destroys everything in these scenes.</summary>
    private static void Empty(params Scene[] scenes)
    {
        // Objects created by the final callbacks are destroyed too; the limit stops one that always creates another.
        for (int round = 0; round < 10 && Array.Exists(scenes, static scene => scene.Roots.Count > 0); round++)
        {
            List<GameObject> roots = [.. scenes.SelectMany(static scene => scene.Roots)];
            Activation.TakeDown(roots);
            foreach (GameObject root in roots)
                root.DestroyNow();
        }
    }
}

namespace Ferrow;

/// <summary>The open scenes of a run, and the loads that change them.</summary>
internal sealed class SceneSystem
{
    public SceneSystem()
    {
        Active = new Scene("", -1);
        Open = [Active];
    }

    public Scene Active { get; private set; }
    public Scene Kept { get; } = new("DontDestroyOnLoad", -1);
    public List<Scene> Open { get; }

    /// <summary>Brings what is ready into force.</summary>
    public void Update() { }

    /// <summary>Destroys everything: the run is over.</summary>
    public void Close()
    {
        foreach (Scene scene in (Scene[])[.. Open, Kept])
            foreach (GameObject root in scene.Roots.ToArray()) root.DestroyNow();
    }
}

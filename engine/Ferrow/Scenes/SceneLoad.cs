namespace Ferrow;

/// <summary>A scene load in progress.</summary>
public sealed class SceneLoad : Loading
{
    private readonly Preloader? _preloader;

    internal SceneLoad(Scene scene, string file, bool isAdded, bool isHeld = false, Preloader? preloader = null)
    {
        Scene = scene;
        File = file;
        IsAdded = isAdded;
        IsHeld = isHeld;
        _preloader = preloader;
    }

    /// <summary>The scene that is being loaded; it is empty until the load is done.</summary>
    public Scene Scene { get; }

    /// <summary>The scene is built and only waits for <see cref="Activate"/>.</summary>
    public bool IsReady => IsHeld && Roots is not null;

    internal string File { get; }
    internal bool IsAdded { get; }
    internal bool IsHeld { get; private set; }

    /// <summary>The built root objects, kept outside any scene until the load is applied.</summary>
    internal List<GameObject>? Roots { get; private set; }

    /// <summary>Lets a held scene open at the beginning of the next frame, or as soon as it is built.</summary>
    public void Activate() => IsHeld = false;

    /// <summary>Abandons the load; nothing in the scene ever wakes.</summary>
    public void Discard()
    {
        if (IsDone)
            return;
        Fail();
        Roots?.ForEach(static root => root.MarkDestroyed());
    }

    /// <summary>Polls the worker thread and builds the scene once all files are read. True when it can open.</summary>
    internal bool Advance()
    {
        Progress = MathF.Max(Progress, 0.9f * (_preloader?.Progress ?? 1));
        if (Roots is null && _preloader?.IsDone != false)
            Build();
        return Roots is not null && !IsHeld;
    }

    internal void Build()
    {
        GameRun.Current.Sound.BeforeLongFrame?.Invoke();
        Roots = ObjectBuilder.ReadScene(File, ContentFiles.ReadJson(GameRun.Current.Content.FullPath(File), File));
    }

    internal void Finish()
    {
        IsDone = true;
        Progress = 1;
    }

    internal void Fail()
    {
        IsDone = true;
        IsFailed = true;
    }
}

namespace Ferrow;

/// <summary>A loaded scene. Once it is unloaded, its name is empty.</summary>
public sealed class Scene
{
    internal Scene(string name, int index)
    {
        Name = name;
        Index = index;
    }

    /// <summary>Its file's name without folder and extensions.</summary>
    public string Name { get; private set; }

    /// <summary>Its index in the project's scene list, or -1.</summary>
    public int Index { get; private set; }

    internal List<GameObject> Roots { get; } = [];

    /// <summary>The first active component of this kind in the scene, in order of creation.</summary>
    public T? Find<T>()
        where T : class
    {
        foreach (GameObject it in GameRun.Current.World.Objects)
            if (it.Scene == this && it.IsActiveInScene && it.Get<T>() is { } found)
                return found;
        return null;
    }

    internal void MarkClosed()
    {
        Name = "";
        Index = -1;
    }
}

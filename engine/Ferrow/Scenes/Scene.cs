namespace Ferrow;

/// <summary>A scene that is open, or was: a closed one reads as nameless.</summary>
public sealed class Scene
{
    internal Scene(string name, int index) => (Name, Index) = (name, index);

    /// <summary>Its file's name without folder and extensions.</summary>
    public string Name { get; private set; }

    /// <summary>Its place in the project's scene list, or -1.</summary>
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

    internal void MarkClosed() => (Name, Index) = ("", -1);
}

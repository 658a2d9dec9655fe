namespace TLW.Tests;

/// <summary>Finds components in the open scenes. Every test file imports these methods.</summary>
public static class SceneQuery
{
    public static T Get<T>(string objectName)
        where T : Component => Scenes.Find(objectName)!.Get<T>()!;

    public static List<T> All<T>()
        where T : Component
    {
        List<T> found = [];
        Scenes.FindAll(found);
        return found;
    }
}

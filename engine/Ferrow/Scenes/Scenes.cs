namespace Ferrow;

public static class Scenes
{
    public static Scene Active => GameRun.Current.Scenes.Active;
    public static Scene Kept => GameRun.Current.Scenes.Kept;
    public static IReadOnlyList<Scene> Open { get => throw null!; }
    public static int Count { get => throw null!; }
    public static string? NameAt(int index) => throw null!;
    public static SceneLoad Load(string nameOrKey, bool add = false) => throw null!;
    public static SceneLoad LoadInBackground(string nameOrKey, bool add = false, bool hold = false) => throw null!;
    public static void Unload(Scene scene) => throw null!;
    public static GameObject? Find(string name) => throw null!;
    public static T? Find<T>() where T : class => throw null!;
    public static void FindAll<T>(List<T> into) where T : class => throw null!;
    public static event Action<Scene?, Scene>? ActiveChanged;
    public static event Action<Scene>? Loaded;
    public static event Action<Scene>? Unloaded;
}

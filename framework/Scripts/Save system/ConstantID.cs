using System.Globalization;

namespace TLW;

/// <summary>Gives a scene object an ID that is the same in every run and every saved game; 0 means none.</summary>
public class ConstantID : RegisteredComponent
{
    public int constantID;

    /// <summary>Must be set for a component on a player or on a persistent object to be saved.</summary>
    public bool retainInPrefab;

    /// <summary>How the author chooses the number; not read at run time.</summary>
    public AutoManual autoManual;

    public override void OnEnable()
    {
        base.OnEnable();
        EventManager.OnInitialiseScene += OnInitialiseScene;
    }

    public override void OnDisable()
    {
        base.OnDisable();
        EventManager.OnInitialiseScene -= OnInitialiseScene;
    }

    /// <summary>The text that is stored when the scene is left or the game is saved.</summary>
    public virtual string SaveData() => "";

    /// <summary>Applies the author's start state when a scene starts, before any saved state is restored.</summary>
    protected virtual void OnInitialiseScene() { }

    /// <summary>Finds an object by its number, preferring persistent objects and the main scene.</summary>
    public static ConstantID? GetComponent(int constantID) => GetComponent<ConstantID>(constantID);

    /// <summary>A component of the object that has the number.</summary>
    public static T? GetComponent<T>(int constantID)
        where T : class
    {
        if (constantID == 0)
            return null;
        if (App.IsPlaying && Registry is { } registry)
            return registry.GetComponent<T>(constantID, prioritisePersistentOrMainScene: true);

        List<ConstantID> all = [];
        Scenes.FindAll(all);
        return all.Where(found => found.constantID == constantID)
            .Select(found => found.GameObject.Get<T>())
            .FirstOrDefault(found => found != null);
    }

    public static ConstantID? GetComponent(int constantID, Scene scene, bool sceneOnlyPrioritises = false) =>
        GetComponent<ConstantID>(constantID, scene, sceneOnlyPrioritises);

    /// <summary>Searches one scene; with <paramref name="sceneOnlyPrioritises"/>, the others after it.</summary>
    public static T? GetComponent<T>(int constantID, Scene scene, bool sceneOnlyPrioritises = false)
        where T : class => constantID == 0 ? null : Registry?.GetComponent<T>(constantID, scene, sceneOnlyPrioritises);

    /// <summary>The components of that type on the scene's registered objects.</summary>
    public static HashSet<T> GetComponents<T>(Scene scene)
        where T : class => Registry?.GetComponents<T>(scene) ?? [];

    /// <summary>A number for an object spawned at run time, which neither a live object nor a stored scene uses.</summary>
    public static int FindUnusedID()
    {
        while (true)
        {
            // Not the game's seeded generator: after a restart that would repeat the numbers of earlier saves.
            int number = Random.Shared.Next(1, int.MaxValue);
            if (GetComponent(number) == null && KickStarter.Optional.levelStorage?.UsesID(number) != true)
                return number;
        }
    }

    /// <summary>Joins booleans, numbers or strings by "|", each escaped.</summary>
    protected static string ArrayToString<T>(IEnumerable<T> values) =>
        string.Join(
            '|',
            values.Select(value => TaleGame.PrepareStringForSaving(Convert.ToString(value, CultureInfo.InvariantCulture)))
        );

    protected static bool[]? StringToBoolArray(string? text) => Split(text, piece => piece != "False");

    protected static int[]? StringToIntArray(string? text) => Split(text, piece => SaveText.Int(piece));

    protected static float[]? StringToFloatArray(string? text) => Split(text, piece => SaveText.Float(piece));

    protected static string[]? StringToStringArray(string? text) => Split(text, TaleGame.PrepareStringForLoading);

    /// <summary>Gives every constant ID component of the object the same number.</summary>
    internal static void Renumber(GameObject gameObject, int number)
    {
        List<ConstantID> components = [];
        gameObject.GetAll(components);
        foreach (ConstantID component in components)
            component.constantID = number;
    }

    private static ConstantIDManager? Registry => KickStarter.Optional.stateHandler?.ConstantIDManager;

    private static T[]? Split<T>(string? text, Converter<string, T> parse) =>
        string.IsNullOrEmpty(text) ? null : Array.ConvertAll(text.Split('|'), parse);
}

public enum AutoManual
{
    Automatic,
    Manual,
}

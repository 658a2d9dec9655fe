namespace Ferrow;

/// <summary>The project's layers, which decide what cameras draw and queries find, and its sorting layers.</summary>
public static class Layers
{
    /// <summary>The sorting layers' names, from the farthest to the nearest.</summary>
    public static IReadOnlyList<string> Sorting => Project.SortingLayers;

    /// <summary>The layer's index, 0 to 31, or -1 if there is none of this name.</summary>
    public static int Find(string name) => name == "" ? -1 : Array.IndexOf(Project.Layers, name);

    /// <summary>The name of a layer; empty when the project gives it none.</summary>
    public static string NameOf(int layer) => layer >= 0 && layer < Project.Layers.Length ? Project.Layers[layer] : "";

    /// <summary>The bit mask of a layer; 0 for an invalid index.</summary>
    public static int Mask(int layer) => layer is >= 0 and < 32 ? 1 << layer : 0;

    /// <summary>The bit mask of several layers; unknown names are ignored.</summary>
    public static int Mask(params ReadOnlySpan<string> names)
    {
        int mask = 0;
        foreach (string name in names)
            mask |= Mask(Find(name));
        return mask;
    }

    private static Project Project => GameRun.Current.Project;
}

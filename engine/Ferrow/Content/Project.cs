using System.Numerics;
using System.Text.Json;

namespace Ferrow;

/// <summary>
/// The project file <c>game.json</c>: game-wide settings. Every key is optional. Paths are those of <see cref="Assets"/>, without
/// extension.
/// </summary>
internal sealed class Project
{
    public const string File = "game.json";
    private const int MaxLayers = 32;

    public string Product = "";
    public string Version = "";

    /// <summary>The scene paths in index order; a run starts with the first.</summary>
    public string[] Scenes = [];

    /// <summary>The layer names in index order; "" skips an index.</summary>
    public string[] Layers = ["Default"];

    /// <summary>From back to front.</summary>
    public string[] SortingLayers = ["Default"];

    /// <summary>What objects may be tagged with, besides "Untagged" and "MainCamera".</summary>
    public string[] Tags = [];
    public Vector2 Gravity = new(0, -9.81f);

    /// <summary>The fixed timestep of physics, in seconds.</summary>
    public float Step = 0.02f;
    public string? InputMap;

    /// <summary>The mixer whose first group is the default for all sounds.</summary>
    public string? Mixer;

    /// <summary>The default font.</summary>
    public string? Font;

    /// <summary>Aliases under which assets and scenes can be loaded.</summary>
    public Dictionary<string, string> Keys = [];

    /// <summary>Reads the folder's project file; without a folder everything has its default.</summary>
    public static Project Read(ContentFolder folder)
    {
        if (folder.IsNone)
            return new Project();
        if (!folder.Has(File))
            throw new ContentException($"{File}: the file is missing in \"{folder.FullPath("")}\"");
        JsonElement json = ContentFiles.ReadJson(folder.FullPath(File), File);
        var reader = new ContentReader(File);
        return reader.Guard(() =>
        {
            var project = new Project();
            reader.Fill(project, json);
            project.Check(reader, folder);
            return project;
        });
    }

    public bool HasTag(string tag) => tag is "Untagged" or "MainCamera" || Tags.Contains(tag);

    private void Check(ContentReader reader, ContentFolder folder)
    {
        if (Layers.Length > MaxLayers)
            throw reader.FailAt("layers", $"there can be {MaxLayers} layers, not {Layers.Length}");
        if (Step <= 0)
            throw reader.FailAt("step", "it must be above 0");
        foreach (string scene in Scenes)
            CheckFile("scenes", scene, ObjectBuilder.SceneEnding);
        CheckFile("inputMap", InputMap, ".input.json");
        CheckFile("mixer", Mixer, ".mixer.json");

        void CheckFile(string key, string? path, string ending)
        {
            if (path is not null && !folder.Has(path + ending))
                throw reader.FailAt(key, $"there is no \"{path}{ending}\"");
        }
    }
}

/*
 * Turns the JSON of a scene or template file into game objects in two passes. Make walks the tree,
 * creates or copies each object with its components and children, and queues each with its JSON.
 * Fill then goes through both queues and sets the fields, objects first and components after. Both
 * passes share one ContentReader, whose Owner has to name the object being worked on, and one
 * FileNames, which has to know all names before Fill resolves a "#name". A builder therefore
 * serves a single file.
 */
using System.Numerics;
using System.Text.Json;

namespace Ferrow;

/// <summary>
/// Builds the objects of a scene or template file outside any scene, so nothing wakes. All objects and components are created
/// before any field is set, so that forward references resolve.
/// </summary>
internal sealed class ObjectBuilder
{
    public const string SceneEnding = ".scene.json";
    public const string TemplateEnding = ".template.json";

    /// <summary>
    /// Used only to suggest a spelling. The keys match the cases in SetUp, so a new key belongs in
    /// both places.
    /// </summary>
    private static readonly string[] _objectKeys =
    [
        "name",
        "id",
        "template",
        "components",
        "children",
        "rect",
        "active",
        "layer",
        "tag",
        "position",
        "rotation",
        "scale",
    ];

    private readonly ContentReader _reader;
    private readonly FileNames _names;
    /// <summary>
    /// In the order of creation, parents before their children, because Make queues an object
    /// before it descends.
    /// </summary>
    private readonly List<(GameObject Object, JsonElement Json)> _objects = [];
    private readonly List<(Component Component, JsonElement Json)> _components = [];

    private ObjectBuilder(string file)
    {
        // The reader and the names need each other. FindReference reads _names only when it is
        // called, so the reader can be made first.
        _reader = new ContentReader(file, FindReference);
        _names = new FileNames(_reader);
    }

    /// <summary>The root objects of a scene file.</summary>
    public static List<GameObject> ReadScene(string file, JsonElement json)
    {
        var builder = new ObjectBuilder(file);
        return builder._reader.Guard(() =>
        {
            // Stays empty if the file has no "objects" key.
            List<GameObject> roots = [];
            foreach (JsonProperty property in json.EnumerateObject())
            {
                if (!property.Name.Equals("objects", StringComparison.OrdinalIgnoreCase))
                    throw builder._reader.FailAt(property.Name, "a scene has nothing but its \"objects\"");
                foreach (JsonElement it in builder._reader.Items(property.Value))
                    roots.Add(builder.Make(it, null, null));
            }
            builder.Fill();
            return roots;
        });
    }

    public static GameObject ReadTemplate(AssetFile file)
    {
        var builder = new ObjectBuilder(file.Name);
        return builder._reader.Guard(() =>
        {
            // The title takes precedence over a "name" key in the file.
            GameObject root = builder.Make(file.ReadJson(), null, null, file.Title);
            // The root is handed over before Fill, while the fields from the JSON are still unset.
            file.Keep(root);
            builder.Fill();
            return root;
        });
    }

    /// <summary>
    /// Creates an object and its children; one that a template already supplied (<paramref name="known"/>) is only completed.
    /// </summary>
    private GameObject Make(JsonElement json, Transform? parent, GameObject? known, string? name = null)
    {
        // Set before anything else is read. It stays null if no name is given, until the object
        // exists and supplies its own below.
        _reader.Owner = name ?? ReadKey(json, "name") ?? known?.Name;
        string? template = ReadKey(json, "template");
        // From here on a copied template counts as known, so the entries below complete its parts
        // instead of adding to an empty object.
        if (template is not null && GameRun.Current.Assets.NeedTemplate(template, _reader) is { } original)
            known = Copier.Copy(original);
        bool isRect = json.TryGetKey("rect", out _);
        // The flag is also true below a RectTransform, even if the object has no "rect" key.
        GameObject it = known ?? new GameObject("Object", isRect || parent is RectTransform);
        // Reached when a template supplied an object with a plain transform. SetUp relies on this
        // when it fills the "rect" values.
        if (isRect && it.Transform is not RectTransform)
            it.Add(new RectTransform());
        it.Name = _reader.Owner ??= it.Name;
        if (it.Transform.Parent != parent)
            it.Transform.SetParent(parent, keepWorld: false);

        _names.Add(it, ReadKey(json, "id"));
        _objects.Add((it, json));
        // The list is a separate copy, because MakeComponents strikes out what it has matched. A
        // new object passes an empty one, so each entry adds a component.
        if (json.TryGetKey("components", out JsonElement components))
            MakeComponents(it, components, known is null ? [] : [.. it.Components]);
        if (json.TryGetKey("children", out JsonElement children))
            MakeChildren(it, children, known is null ? [] : [.. it.Transform.Children]);
        return it;
    }

    private void MakeComponents(GameObject it, JsonElement json, List<Component> known)
    {
        foreach (JsonElement entry in _reader.Items(json))
        {
            if (ReadKey(entry, "type") is not { } name)
                throw _reader.Fail("a component needs a \"type\"");
            Type type = _reader.FindType(name, typeof(Component));
            if (typeof(Transform).IsAssignableFrom(type))
                throw _reader.Fail($"write \"position\" or \"rect\" on the object, not a {name}");
            // Only the exact class matches, not a subclass. Each match is struck out, so with two
            // components of a type in the template and three entries, the first two entries
            // complete those in order and the third adds a new one.
            Component? component = known.Find(other => other.GetType() == type);
            if (component is null)
                component = it.Add((Component)_reader.Create(ContentType.Of(type)));
            else
                known.Remove(component);
            _components.Add((component, entry));
        }
    }

    private void MakeChildren(GameObject it, JsonElement json, List<Transform> known)
    {
        foreach (JsonElement entry in _reader.Items(json))
        {
            string? name = ReadKey(entry, "name");
            // Matches direct children by name, here with regard to case. A matched child is struck
            // out, so a second entry of the same name gets the next such child or creates one.
            Transform? child = known.Find(other => other.Name == name);
            if (child is not null)
                known.Remove(child);
            Make(entry, it.Transform, child?.GameObject);
        }
    }

    /// <summary>
    /// Runs once, after the whole tree is made. Owner still names the last object made, so both
    /// loops set it anew.
    /// </summary>
    private void Fill()
    {
        foreach ((GameObject it, JsonElement json) in _objects)
        {
            _reader.Owner = it.Name;
            SetUp(it, json);
        }
        foreach ((Component component, JsonElement json) in _components)
        {
            _reader.Owner = component.Name;
            _reader.Enter(component.GetType().Name);
            // Without this key the component keeps the state it has, such as that from a template.
            if (json.TryGetKey("enabled", out JsonElement enabled))
                component.Enabled = _reader.Read<bool>(enabled);
            _reader.Fill(component, json, "type", "enabled");
            _reader.Leave();
        }
    }

    /// <summary>
    /// Applies only the keys that are present, so a copied object keeps its template's values for
    /// the rest.
    /// </summary>
    private void SetUp(GameObject it, JsonElement json)
    {
        foreach (JsonProperty property in json.EnumerateObject())
        {
            JsonElement value = property.Value;
            _reader.Enter(property.Name);
            // The name is lowered to ignore case, so the labels must be in lower case.
            switch (property.Name.ToLowerInvariant())
            {
                case "name" or "id" or "template" or "components" or "children" or "rect":
                    break; // handled before or after this loop
                case "active":
                    it.IsActive = _reader.Read<bool>(value);
                    break;
                case "layer":
                    it.Layer = ContentReaders.ReadLayer(value, _reader);
                    break;
                case "tag":
                    it.Tag = ReadTag(value);
                    break;
                case "position":
                    it.Transform.LocalPosition = _reader.Read<Vector3>(value);
                    break;
                case "rotation":
                    it.Transform.LocalRotation = _reader.Read<Quaternion>(value);
                    break;
                case "scale":
                    it.Transform.LocalScale = _reader.Read<Vector3>(value);
                    break;
                default:
                    // An unknown key is noticed only here, after all objects of the file have been
                    // created.
                    throw _reader.Fail($"scene objects have no such key{Spelling.Suggest(property.Name, _objectKeys)}");
            }
            _reader.Leave();
        }
        // "rect" overrides the position, in whichever order the keys are written; "position" can still set the depth.
        if (!json.TryGetKey("rect", out JsonElement rect))
            return;
        _reader.Enter("rect");
        _reader.Fill(it.Transform, rect);
        _reader.Leave();
    }

    /// <summary>
    /// The var pattern matches any text and merely names it, so HasTag alone decides.
    /// </summary>
    private string ReadTag(JsonElement json) =>
        _reader.ReadText(json) is var tag && GameRun.Current.Project.HasTag(tag)
            ? tag
            : throw _reader.Fail($"the project knows no tag \"{tag}\"");

    private string? ReadKey(JsonElement json, string key)
    {
        // Make depends on this check: its later TryGetKey calls would throw a plain
        // InvalidOperationException on anything but an object.
        if (json.ValueKind != JsonValueKind.Object)
            throw _reader.Fail($"braces are needed, not {json.GetRawText()}");
        return json.TryGetKey(key, out JsonElement value) ? _reader.ReadText(value) : null;
    }

    /// <summary>Resolves "#name" for a field of this type: the object, or its first matching component.</summary>
    private FerrowObject FindReference(string text, Type kind)
    {
        (GameObject it, Type? part) = _names.Find(text);
        // A field that accepts a GameObject gets the object itself, unless the text also names a
        // part.
        if (part is null && kind.IsInstanceOfType(it))
            return it;
        // Without a part the comparison is null != false, which is true, so the field's type alone
        // decides. With a part, a component must fit both.
        foreach (Component component in it.Components)
            if (kind.IsInstanceOfType(component) && part?.IsInstanceOfType(component) != false)
                return component;
        throw _reader.Fail($"\"{text}\" has no {(part ?? kind).Name}");
    }
}

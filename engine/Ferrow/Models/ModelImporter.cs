/*
 * Turns a glTF file into a tree of GameObjects and the textures, materials, meshes and clips that
 * go with it. Parse reads the file into a ModelRoot; Import takes that from the AssetFile and
 * converts it. The constructor fills arrays that keep glTF's logical numbering, so later steps
 * find a part by its index. BuildTemplate then creates the objects and fills _nodes, which
 * ReadClips needs for its paths, so the clips must come after the tree.
 */
using System.Numerics;
using SharpGLTF.Schema2;
using SharpGLTF.Validation;

namespace Ferrow;

/// <summary>
/// Imports a glTF model (".glb" or ".gltf") as a template whose nodes are objects. Its meshes, materials, textures and
/// animations are assets of their own, by name: "Models/Hero:Walk". A file beside it, "Hero.model.json", says which clips
/// repeat or hold: <c>{ "wrap": { "Walk": "Loop" } }</c>.
/// </summary>
internal sealed class ModelImporter
{
    public const string SettingsEnding = ".model.json";

    private readonly ModelRoot _model;
    /// <summary>
    /// Numbered like the model's images. A picture that could not be read leaves a null, so that
    /// the numbers after it still match.
    /// </summary>
    private readonly Texture?[] _textures;
    private readonly Material[] _materials;
    private readonly Mesh[] _meshes;
    /// <summary>
    /// Filled by AddNode. The path leaves out the template's root, as in "Hips/Spine".
    /// </summary>
    private readonly Dictionary<Node, (GameObject Object, string Path)> _nodes = [];

    private ModelImporter(ModelRoot model, string fileName)
    {
        _model = model;
        _textures = [.. model.LogicalImages.Select(image => ReadTexture(image, fileName))];
        // Comes after the textures, because ReadMaterial looks them up in _textures.
        _materials = [.. model.LogicalMaterials.Select(ReadMaterial)];
        _meshes = [.. model.LogicalMeshes.Select(ModelMeshes.Read)];
    }

    /// <summary>Parses the file, on any thread. Buffers and images that it refers to must lie in the content folder.</summary>
    public static object Parse(string path)
    {
        ContentFolder content = GameRun.Current.Content;
        ReadContext context = ReadContext.Create(address =>
        {
            // Unescaping turns "My%20Mesh.bin" into "My Mesh.bin". GetFullPath resolves ".."
            // before the folder test, so the test sees the same path that is then read.
            string file = Path.GetFullPath(Path.Combine(Path.GetDirectoryName(path)!, Uri.UnescapeDataString(address)));
            return content.HasFullPath(file)
                ? File.ReadAllBytes(file)
                : throw new InvalidDataException($"\"{address}\" is not a file of the content folder");
        });
        context.Validation = ValidationMode.TryFix;
        byte[] data = File.ReadAllBytes(path);
        // The check gets the raw bytes before the library parses them, and both work on one read
        // of the file.
        ModelCheck.Run(data);
        return context.ReadSchema2(new MemoryStream(data));
    }

    public static GameObject Import(AssetFile file)
    {
        var importer = new ModelImporter(file.Take<ModelRoot>(), file.Name);
        GameObject root = importer.BuildTemplate(file.Title);
        Clip[] clips = importer.ReadClips(file.ReadBeside<Settings>(SettingsEnding), file.Path + SettingsEnding);

        // Last, so that nothing of a model that turns out to be damaged can be found.
        FerrowObject?[] parts = [.. importer._meshes, .. importer._materials, .. importer._textures, .. clips];
        // OfType drops the nulls that unreadable pictures left in _textures.
        foreach (FerrowObject part in parts.OfType<FerrowObject>())
            file.KeepPart(part);
        return root;
    }

    /// <summary>Its own name, or for one without a name its kind and number: "Mesh0".</summary>
    public static string NameOf(LogicalChildOfRoot it) =>
        string.IsNullOrEmpty(it.Name) ? it.GetType().Name + it.LogicalIndex : it.Name;

    private static Texture? ReadTexture(Image image, string fileName)
    {
        Texture? texture = Texture.FromFile(image.Content.Content.Span);
        // A bad picture is logged and does not stop the import; the materials that use it end up
        // without a texture.
        if (texture is null)
            Log.Error($"{fileName}: its picture \"{NameOf(image)}\" is damaged, or is neither PNG nor JPEG.");
        texture?.Name = NameOf(image);
        return texture;
    }

    private Material ReadMaterial(SharpGLTF.Schema2.Material source)
    {
        MaterialChannel? channel = source.FindChannel("BaseColor");
        Vector4 color = ModelSpace.ToDisplayColor(channel?.Color ?? Vector4.One);
        // MASK counts as transparent, just as BLEND does. An opaque material gets alpha 1 whatever
        // its factor says, since glTF ignores alpha in that mode.
        bool isTransparent = source.Alpha != AlphaMode.OPAQUE;
        return new Material
        {
            Name = NameOf(source),
            Color = new Color(color.X, color.Y, color.Z, isTransparent ? color.W : 1),
            Texture = channel?.Texture?.PrimaryImage is { } image ? _textures[image.LogicalIndex] : null,
            IsUnlit = source.Unlit,
            IsTransparent = isTransparent,
            IsDoubleSided = source.DoubleSided,
        };
    }

    private GameObject BuildTemplate(string name)
    {
        var root = new GameObject(name, isRect: false);
        // Without a default scene the first one is used; a model with no scene gives a root
        // without children.
        foreach (Node node in (_model.DefaultScene ?? _model.LogicalScenes.ElementAtOrDefault(0))?.VisualChildren ?? [])
            AddNode(node, root.Transform, "");
        // This is a second pass because a skin may name joints that the walk reaches after the
        // mesh's own node.
        foreach ((Node node, (GameObject it, _)) in _nodes)
            if (node.Mesh is not null)
                AddRenderer(node, it);
        return root;
    }

    private void AddNode(Node node, Transform parent, string parentPath)
    {
        // Clips find objects by path, so a name must be unique among its siblings and free of the separator.
        string name = NameOf(node).Replace('/', '_');
        // A second "Arm" with node index 7 becomes "Arm.7", and the loop appends again if that is
        // taken too. It relies on earlier siblings having been parented already.
        while (parent.Find(name) is not null)
            name += $".{node.LogicalIndex}";
        var it = new GameObject(name, isRect: false);
        _nodes.Add(node, (it, parentPath + name));

        var pose = node.LocalTransform.GetDecomposed();
        it.Transform.SetParent(parent, keepWorld: false);
        it.Transform.LocalPosition = ModelSpace.Mirror(pose.Translation);
        it.Transform.LocalRotation = ModelSpace.Mirror(pose.Rotation);
        // Scale needs no mirroring: a stretch along x is the same in both directions.
        it.Transform.LocalScale = pose.Scale;
        foreach (Node child in node.VisualChildren)
            AddNode(child, it.Transform, $"{parentPath}{name}/");
    }

    private void AddRenderer(Node node, GameObject it)
    {
        MeshRenderer renderer = it.Add<MeshRenderer>();
        renderer.Mesh = _meshes[node.Mesh.LogicalIndex];
        // One entry per primitive, in the order in which ModelMeshes.Read makes the submeshes;
        // null where a primitive has no material.
        renderer.Materials =
        [
            .. node.Mesh.Primitives.Select(primitive => primitive.Material is { } used ? _materials[used.LogicalIndex] : null),
        ];
        // Shapes take percentages here: a glTF weight of 0.25 becomes 25.
        foreach ((int shape, float weight) in node.MorphWeights.Index())
            renderer.SetShape(shape, weight * 100);
        if (node.Skin is not { } skin)
            return;
        var joints = Enumerable.Range(0, skin.JointsCount).Select(skin.GetJoint).ToList();
        // A joint outside the imported scene is not in _nodes and becomes a null bone. It keeps
        // its place, so that Bones and BindPoses stay in step with the joint numbers in the mesh's
        // weights.
        renderer.Bones = [.. joints.Select(joint => _nodes.GetValueOrDefault(joint.Joint).Object?.Transform)];
        renderer.BindPoses = [.. joints.Select(static joint => ModelSpace.Mirror(joint.InverseBindMatrix))];
    }

    private Clip[] ReadClips(Settings settings, string settingsFile)
    {
        // A wrap entry that matches no animation stops the import. An animation without a name is
        // listed as NameOf gives it, such as "Animation0".
        if (settings.Wrap.Keys.Except(_model.LogicalAnimations.Select(NameOf)).FirstOrDefault() is { } unknown)
            throw new ContentException($"{settingsFile}: wrap: the model has no animation \"{unknown}\"");
        // Clips that the settings leave out get the default WrapMode. A node outside the imported
        // scene gives a null path.
        return
        [
            .. _model.LogicalAnimations.Select(animation =>
                ModelClips.Read(animation, settings.Wrap.GetValueOrDefault(NameOf(animation)), node =>
                    _nodes.GetValueOrDefault(node).Path
                )
            ),
        ];
    }

    private sealed class Settings
    {
        public Dictionary<string, WrapMode> Wrap = [];
    }
}

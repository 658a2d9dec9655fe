/*
 * Loads a small glTF triangle into a running game and checks its animation, texture coordinates
 * and error reports. Each test edits the JSON in Triangle by text replacement and passes it to
 * Open, which writes a content folder on disk, starts the run and returns the scene object made
 * from the model. The tests then step the run by hand and read the transforms, the assets and the
 * log. The replaced fragments have to match Triangle's spacing exactly, since a Replace that finds
 * nothing leaves the model as it was.
 */
using System.Runtime.InteropServices;

namespace Ferrow.Tests;

public sealed class ModelTests : IDisposable
{
    // A triangle that a clip moves along x from 0 to 2 in two seconds.
    private const string Triangle = """
        { "asset": { "version": "2.0" }, "scenes": [ { "nodes": [0, 1] } ],
          "nodes": [ { "name": "Sail" }, { "name": "Sail", "mesh": 0 } ],
          "meshes": [ { "primitives": [ { "attributes": { "POSITION": 0 } } ] } ],
          "animations": [ { "name": "Drift", "channels": [ { "sampler": 0, "target": { "node": 1, "path": "translation" } } ],
            "samplers": [ { "input": 1, "output": 2, "interpolation": "LINEAR" } ] } ],
          "accessors": [
            { "bufferView": 0, "componentType": 5126, "count": 3, "type": "VEC3", "min": [0, 0, 0], "max": [2, 1, 0] },
            { "bufferView": 1, "componentType": 5126, "count": 2, "type": "SCALAR", "min": [0], "max": [2] },
            { "bufferView": 2, "componentType": 5126, "count": 2, "type": "VEC3" } ],
          "bufferViews": [ { "buffer": 0, "byteLength": 36 }, { "buffer": 0, "byteOffset": 8, "byteLength": 8 }, { "buffer": 0, "byteLength": 24 } ],
          "buffers": [ { "byteLength": 36, "uri": "../data.bin" } ] }
        """;

    private readonly string _folder = Directory.CreateTempSubdirectory("models").FullName;
    /// <summary>
    /// Set by Open, so a test has to call Open before it steps a frame.
    /// </summary>
    private GameRun? _run;

    /// <summary>
    /// Both nodes are called Sail, but the channel targets node 1, the one with the mesh. After 0.5
    /// of 2 seconds a linear clip has gone 0.5 of its 2 units, and the expected value is negative
    /// because the x axis is mirrored on loading. A stepped clip still holds its first key, 0.
    /// </summary>
    [Theory]
    [InlineData("LINEAR", -0.5f)]
    [InlineData("STEP", 0)]
    public void A_clip_moves_the_right_one_of_two_nodes_with_one_name(string interpolation, float x)
    {
        GameObject model = Open(Triangle.Replace("LINEAR", interpolation));
        model.Add<Animator>().Controller = Assets.Find<AnimatorController>("Drift");
        _run!.Frame(0);
        _run.Frame(0.5f);
        Assert.Empty(Log.Lines);
        Assert.Equal(x, model.Get<MeshRenderer>(Scope.Children)!.Transform.Position.X, tolerance: 0.001f);
    }

    /// <summary>
    /// At a quarter of the time a 170 degree turn must have done 170 / 4 = 42.5 degrees. Blending
    /// the quaternions linearly and normalising would give about 36, far outside the tolerance. The
    /// 270 degree spline must take the long way round and stand at 135 halfway, not turn back 45
    /// the short way.
    /// </summary>
    [Theory]
    [InlineData("LINEAR", 170, 0.25f, 42.5f)]
    [InlineData("CUBICSPLINE", 270, 0.5f, 135)]
    public void A_turn_keeps_its_speed_and_its_direction(string interpolation, float degrees, float share, float expected)
    {
        float half = float.DegreesToRadians(degrees / 2);
        float[] start = [0, 0, 0, 1];
        float[] end = [0, MathF.Sin(half), 0, MathF.Cos(half)];
        float[] pace = [0, half / 2, 0, 0]; // in two seconds
        // The derivative of (sin a, cos a) at the end of the turn, where a grows by half / 2 each
        // second. The start has a = 0, which leaves just the y part in pace.
        float[] endPace = [0, half / 2 * MathF.Cos(half), 0, -half / 2 * MathF.Sin(half)];
        bool isSpline = interpolation == "CUBICSPLINE";
        // A glTF cubic spline stores three values per key: incoming tangent, value, outgoing
        // tangent. Two keys thus make six quaternions, against two for a linear clip. The
        // outermost tangents are not used between the keys and stay zero.
        float[] keys = isSpline ? [0, 0, 0, 0, .. start, .. pace, .. endPace, .. end, 0, 0, 0, 0] : [.. start, .. end];
        // The rotation keys follow the 36 bytes of positions, so their view starts at 36 and the
        // buffer grows by four bytes a float: to 68 for the linear case, 132 for the spline. The
        // last pattern includes the uri so that the position view, also 36 bytes long, is left
        // alone.
        GameObject model = Open(
            Triangle
                .Replace("translation", "rotation")
                .Replace("LINEAR", interpolation)
                .Replace("\"count\": 2, \"type\": \"VEC3\"", $"\"count\": {keys.Length / 4}, \"type\": \"VEC4\"")
                .Replace("\"byteLength\": 24", $"\"byteOffset\": 36, \"byteLength\": {keys.Length * 4}")
                .Replace("\"byteLength\": 36, \"uri\"", $"\"byteLength\": {36 + keys.Length * 4}, \"uri\""),
            keys
        );
        model.Add<Animator>().Controller = Assets.Find<AnimatorController>("Drift");
        _run!.Frame(0);
        _run.Frame(2 * share);

        Quaternion turn = model.Get<MeshRenderer>(Scope.Children)!.Transform.Rotation;
        // Mirroring x reverses the sense of a turn about y, hence the minus sign. The angle
        // between the two rotations is compared because q and -q are the same turn.
        Assert.Equal(0, Maths.Angle(Maths.Turn(-expected, Vector3.UnitY), turn), tolerance: 0.5f);
    }

    /// <summary>
    /// The material picks set 1, which is accessor 3, while set 0 reads other floats of the same
    /// buffer, so using the wrong set gives other results. The point (0, 2) is scaled to (0, 1),
    /// turned by a quarter to (1, 0), shifted to (1.25, 0), and its v is flipped to 1.
    /// </summary>
    [Fact]
    public void A_texture_lies_where_its_material_puts_it()
    {
        const string Pixel = "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==";
        Open(
            Triangle
                .Replace("\"POSITION\": 0 }", "\"POSITION\": 0, \"TEXCOORD_0\": 4, \"TEXCOORD_1\": 3 }, \"material\": 0")
                .Replace(
                    "\"accessors\": [",
                    $$"""
                    "extensionsUsed": ["KHR_texture_transform"], "textures": [ { "source": 0 } ],
                    "images": [ { "uri": "data:image/png;base64,{{Pixel}}" } ],
                    "materials": [ { "pbrMetallicRoughness": { "baseColorTexture": { "index": 0, "texCoord": 1, "extensions": {
                        "KHR_texture_transform": { "offset": [0.25, 0], "scale": [0.5, 0.5], "rotation": 1.5707964 } } } } } ],
                    "accessors": [
                    """
                )
                .Replace(
                    "\"count\": 2, \"type\": \"VEC3\" }",
                    """
                    "count": 2, "type": "VEC3" },
                    { "bufferView": 2, "componentType": 5126, "count": 3, "type": "VEC2" },
                    { "bufferView": 3, "componentType": 5126, "count": 3, "type": "VEC2" }
                    """
                )
                .Replace(
                    "\"byteLength\": 24 }",
                    "\"byteLength\": 24 }, { \"buffer\": 0, \"byteOffset\": 12, \"byteLength\": 24 }"
                )
        );
        Assert.Empty(Log.Lines);
        // The second set of coordinates is (0, 0), (0, 2), (0, 0).
        Vector2[] placed = Assets.Find<Mesh>("Models/Boat:Mesh0")!.Coordinates;
        Assert.Equal([new Vector2(0.25f, 1), new Vector2(1.25f, 1), new Vector2(0.25f, 1)], placed.Select(Rounded));

        // The sine and cosine of a rounded quarter turn leave tiny remainders that an exact
        // comparison would not accept.
        static Vector2 Rounded(Vector2 it) => new(MathF.Round(it.X, 3), MathF.Round(it.Y, 3));
    }

    [Fact]
    public void A_compressed_model_is_refused_as_compressed()
    {
        Open(Triangle.Replace("{ \"asset\"", "{ \"extensionsRequired\": [\"KHR_draco_mesh_compression\"], \"asset\""));
        Assert.StartsWith("Models/Boat.gltf: the model is compressed", Assert.Single(Log.Lines).Text);
    }

    /// <summary>
    /// The paths that leave the content folder point at a data.bin that does exist there, so a
    /// refusal can't come from a missing file. A count of 300 needs 3600 bytes where the view has
    /// 36. The accessor without a view would take about 1 GB for its 90 million points.
    /// </summary>
    [Theory]
    [InlineData("../data.bin", "../../data.bin", "not a file of the content folder")]
    [InlineData("../data.bin", "..%2F..%2Fdata.bin", "not a file of the content folder")]
    [InlineData("../data.bin", "{outside}/data.bin", "")]
    [InlineData("\"count\": 3", "\"count\": 300", "")]
    [InlineData("{ \"name\": \"Sail\" }", "{ \"children\": [0] }", "")]
    [InlineData("{ \"name\": \"Sail\" }", "{ \"children\": [0, 1] }", "lies in a cycle")]
    [InlineData(
        "\"bufferView\": 0, \"componentType\": 5126, \"count\": 3",
        "\"componentType\": 5126, \"count\": 90000000",
        "no data"
    )]
    [InlineData("\"buffers\"", "", "")]
    public void A_bad_model_is_reported_and_its_scene_opens_without_it(string good, string bad, string reason)
    {
        // The folder is known only at run time, so the attribute carries a placeholder for it.
        GameObject model = Open(Triangle.Replace(good, bad.Replace("{outside}", _folder)));
        Assert.Empty(model.Transform.Children);
        Assert.Null(Assets.Find<Clip>("Models/Boat:Drift"));
        // The controller loads although its clip is missing. These lookups come before the log is
        // read, so a second report caused by them would fail the test too.
        Assert.NotNull(Assets.Find<AnimatorController>("Drift"));
        string report = Assert.Single(Log.Lines).Text;
        Assert.StartsWith("Models/Boat.gltf: the file is damaged", report);
        Assert.Contains(reason, report);
    }

    public void Dispose()
    {
        // The run ends before its content folder is deleted. It is null if Open failed early.
        _run?.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>
    /// Any moreData lands behind the nine floats of the triangle, from byte 36 on. Those nine
    /// floats also serve the clip: floats 2 and 3 are its times 0 and 2, and the first six are its
    /// places (0, 0, 0) and (2, 0, 0).
    /// </summary>
    private GameObject Open(string model, params float[] moreData)
    {
        string content = Path.Combine(_folder, "Content");
        Directory.CreateDirectory(Path.Combine(content, "Models"));
        // The copy in the content folder is the one that ../data.bin reaches from Models. The copy
        // above it is there for the paths that must be refused.
        foreach (string folder in (string[])[_folder, content])
            File.WriteAllBytes(
                Path.Combine(folder, "data.bin"),
                MemoryMarshal.AsBytes<float>([0, 0, 0, 2, 0, 0, 0, 1, 0, .. moreData])
            );
        Write("Models/Boat.gltf", model);
        Write("game.json", """{ "scenes": ["Sea"] }""");
        Write("Sea.scene.json", """{ "objects": [ { "name": "Boat", "template": "Models/Boat" } ] }""");
        Write("Drift.animator.json", """{ "layers": [ { "states": [ { "name": "Drift", "clip": "Models/Boat:Drift" } ] } ] }""");
        _run = new GameRun(new RunOptions { Content = content });
        // The scene's objects can be found after this first frame, which takes no time and so
        // leaves clips at their start.
        _run.Frame(0);
        return Scenes.Find("Boat")!;

        void Write(string file, string text) => File.WriteAllText(Path.Combine(content, file), text);
    }
}

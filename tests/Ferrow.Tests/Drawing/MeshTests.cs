namespace Ferrow.Tests;

public class MeshTests : EngineTest
{
    private readonly Camera _camera;

    public MeshTests()
    {
        _camera = new GameObject("Camera").Add<Camera>();
        _camera.IsOrthographic = false;
        _camera.Transform.Position = new Vector3(0, 1, -5);
    }

    [Theory]
    [InlineData("Box")]
    [InlineData("Sphere")]
    [InlineData("Plane")]
    public void Built_in_meshes_face_outwards(string name)
    {
        Mesh mesh = Assets.Find<Mesh>($"builtin:{name}")!;
        Vector3[] fromWinding = MeshGeometry.AverageNormals(mesh.Vertices, mesh.Triangles);
        Assert.All(mesh.Normals.Zip(fromWinding), it =>
            Assert.True(it.Second == default || Vector3.Dot(it.First, it.Second) > 0.9f)
        );
    }

    [Theory]
    [InlineData(1, 1, false, true)]
    [InlineData(-1, 1, false, false)] // from below
    [InlineData(-1, 1, true, true)]
    [InlineData(1, -1, false, true)] // mirrored
    public void A_floor_that_reaches_behind_the_camera_shows_its_front(
        float height,
        float scaleX,
        bool isDoubleSided,
        bool isDrawn
    )
    {
        _camera.Transform.Position = new Vector3(0, height, 2);
        MeshRenderer floor = AddMesh("Plane", new Material { IsDoubleSided = isDoubleSided });
        floor.Transform.LocalScale = new Vector3(20 * scaleX, 1, 20);
        Frames(1);
        Assert.Equal(isDrawn ? 600 : 0, Items(floor).Sum(item => item.IndexCount));
    }

    [Theory]
    [InlineData(LightKind.Directional, 0, 0.8f)]
    [InlineData(LightKind.Directional, 180, 0.3f)]
    [InlineData(LightKind.Point, 180, 0.3f + 0.5f * 0.5625f)]
    [InlineData(LightKind.Spot, 0, 0.3f + 0.5f * 0.5625f)]
    [InlineData(LightKind.Spot, 30, 0.3f)]
    [InlineData(LightKind.Ambient, 0, 0.5f)]
    public void A_light_reaches_the_floor_below_it(LightKind kind, float tilt, float expected)
    {
        MeshRenderer floor = AddMesh("Plane");
        Light light = new GameObject("Light").Add<Light>();
        light.Kind = kind;
        light.Strength = 0.5f;
        light.Transform.Position = new Vector3(0, 5, 0);
        light.Transform.Angles = new Vector3(90 + tilt, 0, 0);
        Frames(1);
        int centre = Array.IndexOf(floor.Mesh!.Vertices, Vector3.Zero);
        Assert.Equal(expected, (Run.Picture.DepthVertices[centre].Color & 0xFF) / 255f, tolerance: 0.01f);
    }

    [Fact]
    public void Opaque_meshes_come_first_and_only_they_write_depth()
    {
        SpriteRenderer sprite = AddSprite();
        Frames(1);
        Assert.Equal(DepthMode.None, Items(sprite).Single().Depth);

        MeshRenderer glass = AddMesh("Box", new Material { Color = new Color(1, 1, 1, 0.5f) });
        glass.Transform.Position = new Vector3(0, 0, 2);
        MeshRenderer wall = AddMesh("Box");
        wall.Order = 5;
        Frames(1);
        Assert.Equal(
            [(wall, DepthMode.TestAndWrite, true), (glass, DepthMode.Test, false), (sprite, DepthMode.Test, false)],
            Run.Picture.Items[1..].ToArray().Select(item => ((Renderer)item.Source!, item.Depth, item.ClearsDepth))
        );
    }

    [Fact]
    public void A_sprite_on_the_floor_is_drawn_in_perspective()
    {
        SpriteRenderer rug = AddSprite();
        rug.Transform.Angles = new Vector3(90, 0, 0);
        Frames(1);
        Rect area = Items(rug).Single().Area;
        Vector3 nearLeft = _camera.WorldToScreen(new Vector3(-0.5f, 0, -0.5f));
        Assert.Equal(nearLeft.X, area.X, tolerance: 0.01f);
        Assert.Equal(nearLeft.Y, area.Y, tolerance: 0.01f);
        Assert.Equal(_camera.WorldToScreen(new Vector3(0, 0, 0.5f)).Y, area.Y + area.Height, tolerance: 0.01f);
    }

    [Fact]
    public void World_text_lies_beside_its_origin_as_it_is_aligned()
    {
        WorldText text = new GameObject("Sign").Add<WorldText>();
        text.Text = "Exit";
        text.Style = text.Style with { Size = 100, Align = TextAlign.TopRight };
        Frames(1);
        Rect area = Items(text).Single().Area;
        Vector3 origin = _camera.WorldToScreen(Vector3.Zero);
        Assert.InRange(area.X + area.Width, origin.X - 20, origin.X + 3);
        Assert.InRange(area.Y + area.Height, origin.Y - 80, origin.Y);
        Assert.Equal(text.Style.Measure("Exit").X / 100, text.Bounds.Extents.X * 2, tolerance: 0.001f);
    }

    [Theory]
    [InlineData(0, new int[0], "no triangles")]
    [InlineData(0, new[] { 0, 1, 3 }, "vertices that it lacks")]
    [InlineData(float.NaN, new[] { 0, 1, 2 }, "not a finite position")]
    public void A_broken_mesh_is_reported_once_and_left_out(float x, int[] triangles, string problem)
    {
        MeshRenderer renderer = AddMesh("Box");
        renderer.Mesh = new Mesh { Vertices = [new(x, 0, 0), Vector3.UnitY, Vector3.UnitX], Triangles = triangles };
        Frames(2);
        Assert.Empty(Items(renderer));
        Assert.Contains(problem, Assert.Single(Log.Lines).Text);
    }

    [Fact]
    public void A_mesh_without_a_finite_position_is_reported_once()
    {
        AddMesh("Box").Transform.Position = new Vector3(float.NaN);
        Frames(2);
        Assert.Contains("\"Box\" is not drawn", Assert.Single(Log.Lines).Text);
    }

    private static MeshRenderer AddMesh(string name, params Material[] materials)
    {
        MeshRenderer renderer = new GameObject(name).Add<MeshRenderer>();
        renderer.Mesh = Assets.Find<Mesh>($"builtin:{name}");
        renderer.Materials = materials;
        return renderer;
    }

    private static SpriteRenderer AddSprite()
    {
        SpriteRenderer renderer = new GameObject("Sprite").Add<SpriteRenderer>();
        renderer.Sprite = new Sprite(new Texture(100, 100), new Rect(0, 0, 100, 100));
        return renderer;
    }

    private IEnumerable<DrawItem> Items(Renderer renderer) => Run.Picture.Items.ToArray().Where(item => item.Source == renderer);
}

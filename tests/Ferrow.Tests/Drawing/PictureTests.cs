/*
 * Sets up cameras and sprites, steps a frame and checks the draw list: places, paint order,
 * clipping and visibility. AddCamera and AddSprite build the scene, Drawn steps a frame and names
 * the sprites from first painted to last, and Item and Near check a single sprite's area. The
 * window is 1280 by 720 with y going up, and the default camera shows 10 units of height, so a
 * unit is 72 pixels.
 */
namespace Ferrow.Tests;

/// <summary>What the cameras draw, read from the frame's draw list.</summary>
public class PictureTests : EngineTest
{
    private readonly Camera _camera;
    private readonly Sprite _sprite = new(new Texture(100, 50), new Rect(0, 0, 100, 50));

    public PictureTests() => _camera = AddCamera("MainCamera");

    [Fact]
    public void A_sprite_shows_where_the_camera_sees_it()
    {
        SpriteRenderer sprite = AddSprite("Box", new Vector3(1, -1, 0));
        Run.Frame(Tick);
        // 720 pixels for 10 units; the sprite is 1 × 0.5 units around its place.
        Near(new Rect(676, 270, 72, 36), Item(sprite).Area);

        // At twice the orthographic size a unit is 36 pixels. The sprite is now 2 units wide,
        // again 72 pixels, and its mirrored scale must still give a positive width.
        sprite.Transform.LocalScale = new Vector3(-2, 1, 0);
        _camera.OrthographicSize = 10;
        Run.Frame(Tick);
        Near(new Rect(640, 315, 72, 18), Item(sprite).Area);
    }

    /// <summary>
    /// The camera stands at z = -10, so a greater z is farther away and painted earlier. Order
    /// outranks distance: the front sprite at z = 5 still comes last. Equal distances fall back to
    /// creation, and a difference of 0.001 must be enough to count as nearer.
    /// </summary>
    [Fact]
    public void Within_a_sorting_layer_the_draw_order_is_by_order_then_distance_then_creation()
    {
        AddSprite("young near", new Vector3(0, 0, 1));
        AddSprite("ordered back", new Vector3(0, 0, 0)).Order = -1;
        AddSprite("ordered front", new Vector3(0, 0, 5)).Order = 1;
        AddSprite("a little nearer", new Vector3(0, 0, 0.999f));
        AddSprite("younger", new Vector3(0, 0, 1));

        Assert.Equal(["ordered back", "young near", "younger", "a little nearer", "ordered front"], Drawn());
    }

    [Theory]
    [InlineData(0.4f, true)]
    [InlineData(-0.05f, false)]
    public void A_billboard_just_behind_a_turned_perspective_camera_does_not_show(float distance, bool isShown)
    {
        _camera.IsOrthographic = false;
        SpriteRenderer sprite = AddSprite("Billboard", Vector3.Zero);
        // The sprite turns with the camera, so its four corners share one depth. The angles are
        // set first because Forward depends on them.
        sprite.Transform.Angles = _camera.Transform.Angles = new Vector3(0, 45, 0);
        sprite.Transform.Position = _camera.Transform.Position + _camera.Transform.Forward * distance;
        Run.Frame(Tick);
        Assert.Equal(isShown, Run.Picture.Items.ToArray().Any(item => item.Source == sprite && item.Area.Width > 0));
    }

    /// <summary>
    /// A group is sorted among its surroundings as one item, here at the body's z of 1.5, between 2
    /// and 1. Orders inside count only there: the ring's 99 can't lift it over the hat, because the
    /// hand's whole group has order 1 and the hat 5.
    /// </summary>
    [Fact]
    public void A_sorting_group_never_mixes_with_its_surroundings()
    {
        AddSprite("behind", new Vector3(0, 0, 2));
        AddSprite("in front", new Vector3(0, 0, 1));
        SortingGroup outer = AddSprite("body", new Vector3(0, 0, 1.5f)).GameObject.Add<SortingGroup>();
        AddSprite("hat", new Vector3(0, 0, 9), outer.Transform).Order = 5;
        SortingGroup inner = AddSprite("hand", new Vector3(0, 0, 0), outer.Transform).GameObject.Add<SortingGroup>();
        inner.Order = 1;
        AddSprite("ring", new Vector3(0, 0, 0), inner.Transform).Order = 99;
        AddSprite("glove", new Vector3(0, 0, 0), inner.Transform).Order = -99;

        Assert.Equal(["behind", "body", "glove", "hand", "ring", "hat", "in front"], Drawn());

        outer.Order = 1;
        Assert.Equal("hat", Drawn()[^1]);
        // Without groups each sprite competes by its own order and distance. The hand falls back
        // to its sprite's order of 0, as the 1 belonged to its group.
        outer.Enabled = inner.Enabled = false;
        Assert.Equal(["glove", "behind", "body", "in front", "hand", "hat", "ring"], Drawn());
    }

    /// <summary>
    /// The view ends at y = 5 and a sprite reaches 0.25 up and down, so one at 5.2 still shows its
    /// lower edge and one at 5.3 does not.
    /// </summary>
    [Fact]
    public void WasSeen_is_true_only_for_what_a_camera_had_in_view()
    {
        SpriteRenderer inside = AddSprite("inside", new Vector3(0, 5.2f, 0)),
            outside = AddSprite("outside", new Vector3(0, 5.3f, 0));
        SpriteRenderer behind = AddSprite("behind the camera", new Vector3(0, 0, -11));
        SpriteRenderer masked = AddSprite("on a hidden layer", new Vector3(0, 4, 0));
        masked.GameObject.Layer = 4;
        _camera.Layers = ~(1 << 4);
        Run.Frame(Tick);
        Assert.Equal([true, false, false, false], [inside.WasSeen, outside.WasSeen, behind.WasSeen, masked.WasSeen]);

        // This camera sees y from 3 to 13 and has no layer mask, so it finds the outside and
        // masked sprites. One camera seeing a sprite is enough, and the disabled sprite loses its
        // earlier true.
        AddCamera("Second").Transform.Position = new Vector3(0, 8, -10);
        inside.Enabled = false;
        Run.Frame(Tick);
        Assert.Equal([false, true, false, true], [inside.WasSeen, outside.WasSeen, behind.WasSeen, masked.WasSeen]);
    }

    [Fact]
    public void Cameras_paint_in_their_order_each_within_its_part_of_the_window()
    {
        SpriteRenderer sprite = AddSprite("Box", Vector3.Zero);
        Camera map = AddCamera("Map");
        map.Order = -1;
        map.Viewport = new Rect(0.5f, 0.5f, 0.5f, 0.5f);
        _camera.Clear = ClearMode.DepthOnly;
        Run.Frame(Tick);

        ReadOnlySpan<DrawItem> items = Run.Picture.Items;
        // The map's own item is its clearing of the background. The main camera clears depth only
        // and adds no such item, otherwise it would paint over the map.
        Assert.Equal([map, sprite, sprite], items.ToArray().Select(item => item.Source));
        Assert.Equal(new Rect(640, 360, 640, 360), items[0].Area);
        Assert.Equal(new Rect(640, 360, 640, 360), items[1].Clip);
        Assert.Equal(new Vector2(960, 540), Center(items[1].Area));
        Assert.Null(items[2].Clip);
    }

    [Fact]
    public void A_destroyed_texture_is_not_drawn()
    {
        SpriteRenderer sprite = AddSprite("Box", Vector3.Zero);
        _sprite.Texture.DestroyNow();
        Run.Frame(Tick);
        Assert.DoesNotContain(Run.Picture.Items.ToArray(), item => item.Source == sprite);
    }

    [Fact]
    public void A_steady_frame_of_400_sprites_allocates_nothing()
    {
        Transform group = new GameObject("Group").Add<SortingGroup>().Transform;
        for (int i = 0; i < 400; i++)
            AddSprite("Sprite", new Vector3(i % 20 - 10, i / 20 * 0.4f - 4, i * 7 % 13), i < 20 ? group : null);
        Frames(3);
        Assert.Equal(0, Allocated.By(() => Frames(10)));
    }

    private static Camera AddCamera(string name)
    {
        var it = new GameObject(name) { Tag = name };
        it.Transform.Position = new Vector3(0, 0, -10);
        return it.Add<Camera>();
    }

    /// <summary>
    /// The position is set after the parent, so place is in world space even for a child.
    /// </summary>
    private SpriteRenderer AddSprite(string name, Vector3 place, Transform? parent = null)
    {
        var it = new GameObject(name, parent);
        it.Transform.Position = place;
        var sprite = it.Add<SpriteRenderer>();
        sprite.Sprite = _sprite;
        return sprite;
    }

    /// <summary>
    /// Steps a frame itself, so changes made just before the call are included. Camera items are
    /// filtered out.
    /// </summary>
    private string[] Drawn()
    {
        Run.Frame(Tick);
        return [.. Run.Picture.Items.ToArray().Where(item => item.Source is SpriteRenderer).Select(item => item.Source!.Name)];
    }

    private DrawItem Item(FerrowObject source) => Assert.Single(Run.Picture.Items.ToArray(), item => item.Source == source);

    private static Vector2 Center(Rect area) => new(area.X + area.Width / 2, area.Y + area.Height / 2);

    private static void Near(Rect expected, Rect actual)
    {
        Assert.Equal(new Vector2(expected.X, expected.Y), new Vector2(actual.X, actual.Y), Within);
        Assert.Equal(new Vector2(expected.Width, expected.Height), new Vector2(actual.Width, actual.Height), Within);
    }

    private static bool Within(Vector2 a, Vector2 b) => Vector2.Distance(a, b) < 0.01f;
}

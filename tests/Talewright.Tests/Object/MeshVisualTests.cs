/*
 * Runs the 3D room and checks what its meshes show: animated bones and blend shapes, highlighted
 * or swapped materials, hiding, tint sampling and video. Each test gets a new instance with its
 * own run, which Dispose closes. Crate is looked up anew at each use, so it yields the current
 * object even after the scene has been reloaded. Change swaps a material by running the game's own
 * action.
 */
namespace TLW.Tests;

/// <summary>Materials, lights and skinned meshes in the 3D room.</summary>
public sealed class MeshVisualTests : IDisposable
{
    private readonly TestRun _run = TestRun.OpenRoom3D();

    private static MeshRenderer Crate => Get<MeshRenderer>("Crate");

    private MeshRenderer Body => _run.Player.GameObject.Get<MeshRenderer>(Scope.Children)!;

    public void Dispose() => _run.Dispose();

    [Fact]
    public void The_hero_waves_with_the_right_hand_and_talks_with_the_mouth()
    {
        Transform hand = _run.Player.rightHandBone!;
        // Taken before the wave, as the baseline that shows the bounds of the skinned mesh growing
        // with the raised arm.
        float reach = Body.Bounds.Extents.X;
        Assert.Equal(["MouthOpen", "Smile"], Body.Mesh!.Shapes);
        Assert.InRange(hand.Position.Y, 0.8f, 1);

        _run.Player.GameObject.Get<Animator>()!.Play("Wave");
        _run.Seconds(1);

        Assert.True(hand.Position.Y > 1.55f);
        Assert.True(_run.Player.Transform.PointToLocal(hand.Position).X > 0.4f);
        Assert.True(Body.Bounds.Extents.X > reach + 0.1f);

        Animator animator = _run.Player.GameObject.Get<Animator>()!;
        animator.Play("Talk", layer: 0, time: 0.125f);
        // Applies the pose without letting time pass, so the shape weight belongs to exactly the
        // requested moment.
        animator.Advance(0);
        Assert.Equal(100, Body.GetShape(0), tolerance: 1f);
    }

    [Fact]
    public void A_highlight_brightens_its_own_copy_of_whichever_material_is_on()
    {
        Material wood = Crate.Materials[0]!;
        Material stone = Assets.Find<Material>("Materials/Stone")!;
        Color original = wood.Color;
        Highlight highlight = Crate.GameObject.Get<Highlight>()!;

        highlight.HighlightOnInstant();
        Assert.Equal(new Color(original.R * 2, original.G * 2, original.B * 2), Crate.Materials[0]!.Color);
        Assert.Equal(original, wood.Color);

        // The swap happens while the highlight is on. Switching off must then give the colour of
        // the stone, not the wood's colour from before.
        Change(stone, slot: 0);
        highlight.HighlightOffInstant();
        Assert.Equal(stone.Color, Crate.Materials[0]!.Color);
    }

    /// <summary>
    /// The highlight is on while the room is saved, so the renderer holds a copy. The name that
    /// comes back must still be that of the chosen asset, and slot 1 leaves the wood in place.
    /// </summary>
    [Theory]
    [InlineData("Materials/Stone", 0, "Stone")]
    [InlineData("Models/Mannequin:Shirt", 0, "Shirt")]
    [InlineData("Materials/Stone", 1, "Wood")] // no such slot
    public void A_changed_material_is_remembered(string path, int slot, string expected)
    {
        Change(Assets.Find<Material>(path)!, slot);
        Crate.GameObject.Get<Highlight>()!.HighlightOnInstant();
        KickStarter.sceneChanger.ChangeScene("Room", saveRoomData: true, forceReload: true);
        // The reload replaces the crate, so the destruction of the old renderer tells that the old
        // scene is gone.
        MeshRenderer old = Crate;
        _run.Await(() => old.IsDestroyed);
        _run.Frames(10);
        Assert.Equal(expected, Assert.Single(Crate.Materials)!.Name);
    }

    [Fact]
    public void Hiding_the_player_spares_what_it_holds()
    {
        // Makes the crate a descendant of the player, where hiding could reach it.
        Crate.Transform.SetParent(_run.Player.rightHandBone);
        MeshRenderer body = _run.Player.Transform.Find("Body")!.GameObject.Get<MeshRenderer>()!;
        _run.Player.Hide();
        Assert.Equal((false, true), (body.Enabled, Crate.Enabled));
    }

    [Fact]
    public void A_tint_map_on_a_mesh_is_read_where_a_ray_meets_it()
    {
        var texture = new Texture(2, 1);
        texture.Pixels[0] = 0xFF0000FF;
        texture.Pixels[1] = 0xFF00FF00;
        var holder = new GameObject("Tint");
        holder.Transform.Position = new Vector3(0, 20, 3);
        holder.Transform.Angles = new Vector3(-90, 0, 0);
        holder.Add<MeshRenderer>().Materials = [new Material { Texture = texture }];
        holder.Add<MeshCollider3D>().Mesh = Assets.Find<Mesh>("builtin:Plane");
        TintMap map = holder.Add<TintMap>();

        Assert.Equal(new Color(1, 0, 0), map.GetColorData(new Vector2(-0.42f, 20.03f), 1, 1));
        // Half intensity mixes green evenly with white, so red and blue end at 0.5 while green
        // stays 1.
        Assert.Equal(new Color(0.5f, 1, 0.5f), map.GetColorData(new Vector2(0.42f, 20.03f), 0.5f, 1));
        Assert.Equal(new Color(1, 1, 1), map.GetColorData(new Vector2(2, 20), 1, 1));
    }

    [Fact]
    public void The_video_plays_on_the_screen()
    {
        GameObject screen = Scenes.Find("Screen")!;
        Texture? Shown() => screen.Get<MeshRenderer>()!.GetMaterial(0)!.Texture;
        _run.Await(() => Shown() is not null);
        uint first = Shown()!.Pixels[0];
        // A second, different pixel value shows that the video advances rather than standing on
        // its first picture.
        _run.Await(() => Shown()!.Pixels[0] != first);
        Assert.Same(screen.Get<VideoPlayer>()!.Texture, Shown());
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        Scenes.Find("Screen")!.IsActive = false; // decoding a video allocates
        // Lets the work of starting up settle before allocations are counted.
        _run.Seconds(1);
        Assert.Equal(0, Allocated.By(() => _run.Frames(10)));
    }

    private static void Change(Material material, int slot)
    {
        ActionChangeMaterial action = ActionChangeMaterial.CreateNew(Crate, material, slot);
        action.AssignValues(null);
        action.Run();
    }
}

/*
 * Checks how characters walk: their speed, braking, turning, following of nodes and pathfinding.
 * Each test opens a flat scene, gives one or more characters a destination or a path, steps the
 * run and then measures the position. Expected distances follow from speed and time, so most
 * destinations lie far enough away that braking does not disturb the measurement.
 */
namespace TLW.Tests;

public class WalkTests
{
    /// <summary>
    /// Must equal the time that run.Frames() advances by default, since speeds are worked out from
    /// the distance covered in one frame.
    /// </summary>
    private const float FrameTime = 1 / 60f;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_walk_accelerates_decelerates_and_ends_on_the_destination(bool runs)
    {
        using var run = Characters.OpenFlatScene(settings =>
        {
            settings.destinationAccuracy = 1;
            settings.experimentalAccuracy = true;
        });
        NPC ann = run.AddCharacter();
        ann.MoveToPoint(new Vector3(4, 0, 0), runs);

        Vector3 place = default;
        float speed = 0,
            fastest = 0;
        // The test on speed keeps the loop going while the character has not moved yet and may
        // still be idle. The loop ends on a frame that both moved the character and left it idle.
        while (ann.charState != CharState.Idle || speed == 0)
        {
            Assert.True(Time.Now < 20, "The walk does not end.");
            run.Frames();
            float newSpeed = (ann.Transform.Position.X - place.X) / FrameTime;
            // Speed may change by at most 0.7 per frame in either direction, so a runner needs at
            // least nine frames to reach 6, and a sudden stop at the destination fails.
            Assert.InRange(newSpeed - speed, -0.7f, 0.7f);
            place = ann.Transform.Position;
            speed = newSpeed;
            fastest = MathF.Max(fastest, newSpeed);
        }
        Assert.Equal(new Vector3(4, 0, 0), place);
        Assert.Equal(runs ? 6 : 2, fastest, 0.01f);
    }

    [Fact]
    public void A_right_angle_in_a_route_costs_no_speed()
    {
        using var run = Characters.OpenFlatScene();
        NPC ann = run.AddCharacter();
        ann.MoveAlongPoints([new(3, 0, 0), new(3, 3, 0)], false);
        run.Until(() => ann.targetNode == 2, atMostSeconds: 5);
        // Two frames after the second leg has become the target, a slowdown at the corner would
        // still show as a value below 1.
        run.Frames(2);
        Assert.Equal(1, ann.moveSpeed, 0.01f);
    }

    [Fact]
    public void Running_with_a_walk_speed_of_zero_keeps_the_position_finite()
    {
        using var run = Characters.OpenFlatScene();
        NPC ann = run.AddCharacter();
        ann.walkSpeedScale = 0;
        ann.MoveToPoint(new Vector3(9, 0, 0), run: true);
        run.Seconds(0.5f);
        // Catches both infinity and NaN, which a division by the walk speed of zero could produce.
        Assert.True(float.IsFinite(ann.Transform.Position.X), $"{ann.Transform.Position}");
    }

    [Fact]
    public void Walk_speed_is_as_configured_even_with_the_animator_on_the_characters_own_object()
    {
        using var run = Characters.OpenFlatScene();
        GameObject gameObject = new("Ann");
        // The character is put together by hand so that the Animator sits on the same object as
        // the NPC.
        gameObject.Add<Animator>().Controller = Assets.Find<AnimatorController>("Animators/Walker");
        NPC ann = gameObject.Add<NPC>();
        ann.walkSpeedScale = 3;
        ann.MoveToPoint(new Vector3(99, 0, 0));
        // The first two seconds keep the acceleration out of the measurement. At 3 units per
        // second the character covers about 9 units in the whole test, so it is nowhere near
        // braking for 99.
        run.Seconds(2);
        float before = ann.Transform.Position.X;
        run.Seconds(1);
        Assert.Equal(3, ann.Transform.Position.X - before, 0.01f);
    }

    [Fact]
    public void Walking_up_the_screen_is_slower()
    {
        using var run = Characters.OpenFlatScene(settings => settings.verticalReductionFactor = 0.5f);
        NPC across = run.AddCharacter(),
            up = run.AddCharacter();
        across.MoveToPoint(new Vector3(9, 0, 0));
        up.MoveToPoint(new Vector3(0, 9, 0));
        run.Seconds(2);
        // Both have walked for the same time, so the reduction factor of 0.5 must show as half the
        // distance.
        Assert.Equal(across.Transform.Position.X / 2, up.Transform.Position.Y, 0.001f);
    }

    [Fact]
    public void A_character_that_turns_before_walking_waits_until_it_faces_its_path()
    {
        using var run = Characters.OpenFlatScene();
        NPC ann = run.AddCharacter();
        ann.turnBeforeWalking = true;
        ann.MoveToPoint(new Vector3(0, -3, 0));

        run.Frames(10);
        Assert.True(ann.IsTurning());
        // Ten frames in, the character is still turning and must not have moved at all.
        Assert.Equal(Vector3.Zero, ann.Transform.Position);

        run.Until(() => ann.Transform.Position.Y < -2, atMostSeconds: 3);
        // Down the screen is -Y for the position but -Z for the facing direction.
        Assert.Equal(-1, ann.TransformForward.Z, 0.01f);
    }

    [Fact]
    public void Moving_to_the_point_being_passed_stops_the_character()
    {
        using var run = Characters.OpenFlatScene();
        NPC ann = run.AddCharacter();
        ann.MoveToPoint(new Vector3(9, 0, 0));
        run.Seconds(1);

        float here = ann.Transform.Position.X;
        // The character is still moving when it is sent to the place where it is. It may roll on
        // by up to 0.3 while braking, but must not turn back.
        ann.MoveToPoint(ann.Transform.Position);
        run.Seconds(1);
        Assert.Equal(CharState.Idle, ann.charState);
        Assert.InRange(ann.Transform.Position.X, here, here + 0.3f);
    }

    [Fact]
    public void A_runner_misses_no_node_in_long_frames()
    {
        using var run = Characters.OpenFlatScene(settings => settings.destinationAccuracy = 1);
        NPC ann = run.AddCharacter();
        ann.MoveAlongPoints([new Vector3(3.3f, 0, 0), new Vector3(9, 0, 0)], run: true);

        float place = 0;
        for (int i = 0; i < 12; i++)
        {
            // At a speed of 6, a frame of 0.1 seconds covers 0.6 units, so the node at 3.3 is
            // likely to be stepped over and not hit. Turning back for it would make x fall.
            run.Frames(1, seconds: 0.1f);
            Assert.True(ann.Transform.Position.X >= place, "The runner turned back.");
            place = ann.Transform.Position.X;
        }
        // Twelve frames cover at most 7.2 units, so the runner is past the first node but not yet
        // at 9.
        Assert.True(place > 5);
    }

    [Fact]
    public void Retro_movement_goes_from_node_to_node_and_stops_instantly()
    {
        using var run = Characters.OpenFlatScene();
        NPC ann = run.AddCharacter();
        ann.retroPathfinding = true;
        ann.Transform.Position = new Vector3(0, 0, 2); // behind the destinations
        ann.MoveAlongPoints([new Vector3(1, 0, 0), new Vector3(1, 1, 0)], false);
        run.Until(() => ann.activePath is null, atMostSeconds: 3);
        // No frame is stepped after the path ends, so the character must be idle at once. Its
        // depth of 2 is kept, although the nodes lie at 0.
        Assert.Equal((CharState.Idle, new Vector3(1, 1, 2)), (ann.charState, ann.Transform.Position));
    }

    [Fact]
    public void With_anti_glide_a_character_moves_only_when_its_sprite_changes()
    {
        using var run = Characters.OpenFlatScene();
        GameObject gameObject = Assets.Find<GameObject>("Walker")!.Copy();
        SpriteRenderer picture = gameObject.Get<SpriteRenderer>(Scope.Children)!;
        // Both sprites show the same area of one texture, so it is the change of sprite that
        // counts and not a difference in the picture.
        Sprite left = new(new Texture(8, 8), new Rect(0, 0, 8, 8)) { Name = "left" },
            right = new(left.Texture, left.Area) { Name = "right" };
        picture.Sprite = left;
        NPC ann = gameObject.Get<NPC>()!;
        ann.antiGlideMode = true;
        ann.MoveToPoint(new Vector3(9, 0, 0));
        // A first move may happen within this second. The standstill is measured over the next
        // one, in which the sprite stays the same.
        run.Seconds(1);

        Vector3 place = ann.Transform.Position;
        run.Seconds(1);
        Assert.Equal(place, ann.Transform.Position);
        picture.Sprite = right;
        run.Frames();
        Assert.True(ann.Transform.Position.X > place.X);
    }

    [Fact]
    public void The_path_is_recalculated_while_walking_and_the_destination_may_change()
    {
        using var run = Characters.OpenFlatScene(settings => settings.pathfindUpdateFrequency = 0.5f);
        NPC ann = run.AddCharacter();
        // The handler replaces the goal at each recalculation, so the character can arrive at (2,
        // 3, 0) only if its path is worked out again on the way to (9, 0, 0).
        EventManager.OnCharacterRecalculatePathfind += (Char _, ref Vector3 goal) => goal = new Vector3(2, 3, 0);
        ann.MoveToPoint(new Vector3(9, 0, 0), false, usePathfinding: true);
        run.Until(() => ann.activePath is null, atMostSeconds: 5);
        Assert.InRange(Vector3.Distance(ann.Transform.Position, new Vector3(2, 3, 0)), 0, 0.35f);
    }

    [Fact]
    public void Thirty_characters_walk_without_allocating()
    {
        using var run = Characters.OpenFlatScene();
        GameObject template = Assets.Find<GameObject>("Walker")!;
        for (int i = 0; i < 30; i++)
        {
            Paths round = run.AddPath(new(i, 0, 0), new(i + 3, 0, 0), new(i, 2, 0));
            // Looping paths keep the characters walking for the whole test, including the measured
            // part.
            round.pathType = TLW_PathType.Loop;
            template.Copy().Get<NPC>()!.SetPath(round);
        }
        // These seconds let one-time allocations happen before the four that are measured.
        run.Seconds(8);

        Assert.Equal(0, Allocated.By(() => run.Seconds(4)));
        // Shows that the walking animation was still playing, so the zero above was not reached by
        // characters standing idle.
        Assert.StartsWith("walk_", Get<Animator>("Picture").Current().Name);
    }
}

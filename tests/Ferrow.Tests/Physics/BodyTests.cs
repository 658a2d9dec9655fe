/*
 * Drops, slides and teleports 2D bodies in a scene without a window and checks where they end up
 * and which contacts they report. A test builds its objects, lets `Frames` run the engine for a
 * number of frames, then reads transforms, velocities or what a `Listener` has gathered. `NewBall`
 * supplies the usual moving body. Unset sizes matter: the expected heights and distances rest on a
 * ball radius of 0.5 and a box side of 1.
 */
namespace Ferrow.Tests;

public class BodyTests : EngineTest
{
    [Theory]
    [InlineData(30)]
    [InlineData(144)]
    public void A_body_falls_the_same_way_at_any_frame_rate(int framesASecond)
    {
        // One second of free fall covers about 4.9 units, so the ball ends near 5.1. The range
        // leaves room for the error of stepping, which differs between 30 and 144 frames.
        Body2D ball = NewBall(new Vector3(0, 10, 2));
        Frames(framesASecond, 1f / framesASecond);
        Assert.InRange(ball.Transform.Position.Y, 4.9f, 5.3f);
        Assert.Equal(2, ball.Transform.Position.Z);
    }

    [Fact]
    public void A_body_that_falls_out_of_the_scene_reaches_a_greatest_speed()
    {
        Body2D ball = NewBall(Vector3.Zero);
        // Twenty seconds are enough to reach the limit; twenty more must then leave the speed
        // unchanged.
        Frames(20 * 60);
        float speed = ball.Velocity.Length();
        Frames(20 * 60);
        // Faster ones would need several physics steps a frame, for all bodies.
        Assert.Equal(speed, ball.Velocity.Length(), 0.01f);
    }

    [Fact]
    public void A_velocity_or_time_scale_that_is_not_a_number_is_ignored()
    {
        Body2D ball = NewBall(new Vector3(0, 10, 2));
        ball.Velocity = new Vector2(float.NaN, 0);
        Time.Scale = float.NaN;
        Frames(60);
        // X shows that the velocity was dropped as a whole, and a clock at 1 after 60 frames that
        // the time scale stayed at 1.
        Assert.Equal((0, 1), (ball.Transform.Position.X, MathF.Round(Time.Now)));
        Assert.InRange(ball.Transform.Position.Y, 4.9f, 5.3f);
    }

    [Fact]
    public void A_body_comes_to_rest_on_the_ground_and_both_get_the_contact()
    {
        var ground = new GameObject("Ground").Add<BoxCollider2D>();
        // The ground's top lies at 0.5, so a ball of radius 0.5 rests with its centre at 1.
        ground.Size = new Vector2(20, 1);
        Listener below = ground.GameObject.Add<Listener>();
        Body2D ball = NewBall(new Vector3(0, 3, 0));
        Listener above = ball.GameObject.Add<Listener>();
        Frames(180);
        Assert.Equal(1, ball.Transform.Position.Y, 0.03f);
        // `Distinct` keeps the order of first appearance: Began came before Stays, and no Ended
        // arrived while the ball lay still.
        Assert.Equal([ContactPhase.Began, ContactPhase.Stays], above.Phases.Distinct());
        Assert.Equal(above.Phases, below.Phases);
        Assert.False(above.IsTrigger);

        // Moving the transform must take the body along and end the contact. Two frames are too
        // short to fall more than 0.1.
        ball.Transform.Position = new Vector3(0, 8, 0);
        Frames(2);
        Assert.Equal(ContactPhase.Ended, above.Phases[^1]);
        Assert.InRange(ball.Transform.Position.Y, 7.9f, 8);
    }

    [Fact]
    public void A_trigger_is_entered_and_left_also_when_it_is_switched_off()
    {
        var zone = new GameObject("Zone").Add<CircleCollider2D>();
        zone.IsTrigger = true;
        Listener zoneHears = zone.GameObject.Add<Listener>();
        // From -2 at one unit a second, the walker stands at the zone's centre after 120 frames.
        // Being kinematic, it does not fall on the way.
        Body2D walker = NewBall(new Vector3(-2, 0, 0));
        walker.IsKinematic = true;
        walker.Velocity = new Vector2(1, 0);
        Frames(120);
        Assert.Equal(ContactPhase.Stays, zoneHears.Phases[^1]);
        Assert.True(zoneHears.IsTrigger);
        // The walker is still inside, so only the switching off can bring the Ended.
        zone.Enabled = false;
        Frames(2);
        Assert.Equal(ContactPhase.Ended, zoneHears.Phases[^1]);
        Assert.Single(zoneHears.Phases, ContactPhase.Began);
    }

    [Fact]
    public void A_sweep_finds_what_the_body_would_run_into()
    {
        Body2D ball = NewBall(Vector3.Zero);
        var wall = new GameObject("Wall").Add<BoxCollider2D>();
        // The wall's near face is at 4.5 and the ball's edge at 0.5, which leaves 4 to travel. A
        // sweep of 3 therefore falls short.
        wall.Transform.Position = new Vector3(5, 0, 0);
        var hits = new Hit2D[2];
        Assert.Equal(1, ball.Sweep(Vector2.UnitX, 10, hits));
        Assert.Equal((wall, 4), (hits[0].Collider, MathF.Round(hits[0].Distance, 2)));
        Assert.Equal(0, ball.Sweep(Vector2.UnitX, 3, hits));
        Physics2D.Ignore(ball.GameObject.Get<Collider2D>()!, wall);
        Assert.Equal(0, ball.Sweep(Vector2.UnitX, 10, hits));
    }

    [Theory]
    [InlineData(0.5f)]
    [InlineData(10)]
    [InlineData(-300)]
    public void A_constrained_body_stays_on_its_axis_and_MoveTo_arrives(float target)
    {
        // Freezing Y keeps gravity from pulling the ball off the axis. Even 300 units must be
        // covered within the second, and the ball must then stay at the target.
        Body2D ball = NewBall(Vector3.Zero);
        ball.Freeze = Freeze2D.Y | Freeze2D.Rotation;
        ball.MoveTo(new Vector2(target, 0));
        Frames(60);
        Assert.Equal(target, ball.Transform.Position.X, 0.001f);
        Assert.Equal(0, ball.Transform.Position.Y);
    }

    [Fact]
    public void An_endless_ray_or_sweep_hits_nothing_that_it_misses()
    {
        // Infinity times a zero direction component is not a number, which could pass for a hit.
        // The ray starts beside the crate and points away from it, and the sweep leads up while
        // the crate is below.
        Body2D ball = NewBall(new Vector3(0, 5, 0));
        new GameObject("Crate").Add<BoxCollider2D>();
        Assert.False(Physics2D.First(new Vector2(3, 0), Vector2.UnitX, float.PositiveInfinity, -1, out _));
        Assert.False(Physics2D.First(new Vector2(3, 0), Vector2.Zero, float.PositiveInfinity, -1, out _));
        Assert.Equal(0, ball.Sweep(Vector2.UnitY, float.PositiveInfinity, new Hit2D[1]));
    }

    [Fact]
    public void A_collider_that_is_given_a_body_leaves_nothing_solid_behind_and_its_body_follows_its_changes()
    {
        new GameObject("Ground").Add<BoxCollider2D>().Size = new Vector2(20, 1);
        NewBall(new Vector3(8, 1, 0));
        var crate = new GameObject("Crate");
        crate.Transform.Position = new Vector3(0, 3, 0);
        // The box has no body above it yet, so during these five frames it is solid and fixed.
        BoxCollider2D box = new GameObject("Box", crate.Transform).Add<BoxCollider2D>();
        Frames(5);

        crate.Add<Body2D>().Freeze = Freeze2D.Rotation;
        Frames(120);
        // The crate can only reach 1 (ground top 0.5 plus half a box) if the fixed box is gone;
        // otherwise it would hang at 3.
        Assert.Equal(0, Vector3.Distance(new Vector3(0, 1, 0), crate.Transform.Position), 0.03f);

        // The box now sits 2 above its body. It still rests at 1, so the body has to sink to -1.
        box.Transform.LocalPosition = new Vector3(0, 2, 0);
        Frames(120);
        Assert.Equal(-1, crate.Transform.Position.Y, 0.03f);
    }

    private static Body2D NewBall(Vector3 position)
    {
        var it = new GameObject("Ball");
        it.Transform.Position = position;
        it.Add<CircleCollider2D>();
        return it.Add<Body2D>();
    }

    /// <summary>
    /// Notes the phases in order of arrival; `IsTrigger` tells only of the latest contact.
    /// </summary>
    private sealed class Listener : Component
    {
        public readonly List<ContactPhase> Phases = [];
        public bool IsTrigger;

        public override void OnContact(in Contact contact)
        {
            Phases.Add(contact.Phase);
            IsTrigger = contact.IsTrigger;
        }
    }
}

/*
 * Checks how a particle system moves, counts, pauses and draws its particles. The constructor sets
 * up a camera and one system in the run that EngineTest provides. Tests step whole frames and read
 * the system's area through Drawn, or call Advance directly when just the count matters.
 */
namespace Ferrow.Tests;

public class ParticleTests : EngineTest
{
    private readonly ParticleSystem _particles;

    public ParticleTests()
    {
        new GameObject("Camera").Add<Camera>().Transform.Position = new Vector3(0, 0, -10);
        _particles = new GameObject("Smoke").Add<ParticleSystem>();
    }

    /// <summary>
    /// Null when the system drew nothing; the cast keeps that apart from an empty Rect. More than
    /// one item for the system would throw.
    /// </summary>
    private Rect? Drawn =>
        Run.Picture.Items.ToArray().Where(item => item.Source == _particles).Select(item => (Rect?)item.Area).SingleOrDefault();

    /// <summary>
    /// Equal range ends leave nothing to chance. After one second x is -12 + 12 = 0 and y is -4 / 2
    /// = -2, even though the second is a single step. Half its life is over, so the linear curve
    /// gives half the size.
    /// </summary>
    [Fact]
    public void A_particle_flies_into_view_from_an_emitter_outside_it()
    {
        _particles.Transform.Position = new Vector3(-12, 0, 0);
        _particles.Direction = Vector2.Zero;
        _particles.Speed = new Vector2(12);
        _particles.Acceleration = new Vector2(0, -4);
        _particles.Size = Vector2.One;
        _particles.Lifetime = new Vector2(2);
        _particles.SizeOverLife = Curve.Linear();
        _particles.Emit(1);
        Frames(1, 0);
        Assert.Null(Drawn);

        // 72 pixels a unit: half a unit wide, two units below the middle.
        Frames(1, 1);
        Assert.Equal(new Rect(622, 198, 36, 36), Drawn);
        // The age now reaches the lifetime of 2 seconds.
        Frames(1, 1);
        Assert.Null(Drawn);
    }

    /// <summary>
    /// The same 2.55 seconds pass in one step or in 500, and a first step of 100,000 seconds must
    /// not change the result either.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 1000, 10)]
    [InlineData(500, 0, 1000, 10)]
    [InlineData(500, 100_000, 1000, 10)]
    [InlineData(1, 0, 4, 4)]
    public void The_number_alive_depends_on_rate_life_and_limit_and_not_on_the_steps(
        int steps,
        float before,
        int limit,
        int alive
    )
    {
        _particles.Limit = limit;
        _particles.Play();
        _particles.Advance(before);
        for (int i = 0; i < steps; i++)
            _particles.Advance(2.55f / steps);
        Assert.Equal(alive, _particles.Count);
    }

    [Fact]
    public void A_pause_freezes_the_particles_and_after_the_duration_they_die_out()
    {
        _particles.Rate = 0;
        _particles.Burst = 7;
        _particles.Duration = 0.5f;
        _particles.Play();
        Frames(10);
        Rect before = Assert.NotNull(Drawn);
        _particles.Pause();
        Frames(100);
        Assert.Equal(before, Drawn);

        _particles.Play();
        // 40 unpaused frames are 0.67 seconds, past the duration, yet the seven particles live on.
        // A count of 7 also shows that Play after Pause resumed without a second burst.
        Frames(30);
        Assert.Equal((false, 7), (_particles.IsPlaying, _particles.Count));
        Frames(30);
        Assert.Null(Drawn);
    }

    [Fact]
    public void Particles_whose_texture_is_destroyed_are_not_drawn()
    {
        _particles.Sprite = new Sprite(new Texture(4, 4), new Rect(0, 0, 4, 4));
        _particles.Emit(1);
        Frames(1);
        Assert.NotNull(Drawn);
        _particles.Sprite.Texture.Destroy();
        Frames(1);
        Assert.Null(Drawn);
    }

    [Fact]
    public void A_steady_stream_allocates_nothing()
    {
        _particles.Rate = 300;
        _particles.Play();
        // Two seconds of warm-up let storage reach its full size before allocations are measured.
        Frames(120);
        Assert.Equal(0, Allocated.By(() => Frames(60)));
    }
}

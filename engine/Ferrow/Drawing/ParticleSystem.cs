using System.Numerics;
using System.Runtime.InteropServices;

namespace Ferrow;

/// <summary>
/// A particle emitter for smoke, sparks, spray and the like. Particles move in the object's own x-y plane, so they follow its
/// position, rotation and scale, and run on game time. A range is a pair between which each particle gets a random value.
/// </summary>
public class ParticleSystem : Renderer
{
    /// <summary>Half the diagonal of a unit square: how far a rotated particle reaches from its centre.</summary>
    private const float CornerReach = 0.7072f;

    private readonly List<Particle> _particles = [];
    private readonly List<DrawVertex> _vertices = [];
    private Bounds _bounds;
    private double _time;
    private bool _isBurstDue;
    private long _startedIn = -1;

    /// <summary>What each particle shows; without one it is a plain square.</summary>
    public Sprite? Sprite { get; set; }

    /// <summary>Particles emitted each second while playing.</summary>
    public float Rate { get; set; } = 10;

    /// <summary>Particles emitted at once when playing starts.</summary>
    public int Burst { get; set; }

    /// <summary>Seconds after which it stops by itself; 0 for never.</summary>
    public float Duration { get; set; }

    /// <summary>The most particles that exist at a time.</summary>
    public int Limit { get; set; } = 1000;

    /// <summary>The size of the rectangle around the object's origin in which particles start.</summary>
    public Vector2 Area { get; set; }

    /// <summary>The range of a particle's life, in seconds.</summary>
    public Vector2 Lifetime { get; set; } = Vector2.One;

    /// <summary>The range of the starting direction, in degrees anticlockwise from the x axis.</summary>
    public Vector2 Direction { get; set; } = new(70, 110);

    /// <summary>The range of the starting speed, in units a second.</summary>
    public Vector2 Speed { get; set; } = Vector2.One;

    /// <summary>The range of a particle's width, in units; its height follows the sprite's shape.</summary>
    public Vector2 Size { get; set; } = new(0.1f);

    /// <summary>The range of the rotation speed, in degrees a second.</summary>
    public Vector2 Spin { get; set; }

    /// <summary>Gravity or wind, in units a second squared.</summary>
    public Vector2 Acceleration { get; set; }

    /// <summary>A tint that multiplies the sprite's colour and alpha.</summary>
    public Color Color { get; set; } = new(1, 1, 1);

    /// <summary>A factor on the size, from birth at 0 to death at 1; without a curve the size stays.</summary>
    public Curve? SizeOverLife { get; set; }

    /// <summary>A factor on the opacity, from birth at 0 to death at 1; without a curve it fades out evenly.</summary>
    public Curve? AlphaOverLife { get; set; }

    /// <summary>Starts playing whenever the component is switched on. While it is off, everything stands still.</summary>
    public bool PlayOnEnable { get; set; }

    /// <summary>Seconds of game time that it has played for. Setting it moves no particles: <see cref="Advance"/> does.</summary>
    public float Time
    {
        get => (float)_time;
        set => _time = float.IsFinite(value) ? Math.Max(value, 0) : 0;
    }

    /// <summary>It is emitting; false while paused.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Emission and particles stand still until <see cref="Play"/> or <see cref="Stop"/>.</summary>
    public bool IsPaused { get; private set; }

    /// <summary>How many particles are alive.</summary>
    public int Count => _particles.Count;

    internal override Bounds LocalBounds => _bounds;

    /// <summary>A particle's height for a width of 1.</summary>
    private float Aspect => Sprite.Alive() ? Sprite.Area.Height / Sprite.Area.Width : 1;

    /// <summary>Starts emitting, or goes on after a pause.</summary>
    public void Play()
    {
        if (IsPlaying)
            return;
        _isBurstDue |= !IsPaused && _time == 0;
        _startedIn = GameRun.Current.Clock.Frame;
        IsPlaying = true;
        IsPaused = false;
    }

    /// <summary>Freezes a playing system with its particles in view.</summary>
    public void Pause()
    {
        IsPaused |= IsPlaying;
        IsPlaying = false;
    }

    /// <summary>Stops emitting and rewinds; the particles that exist live to their end.</summary>
    public void Stop()
    {
        IsPlaying = IsPaused = _isBurstDue = false;
        _time = 0;
    }

    /// <summary>Removes all particles at once.</summary>
    public void Clear()
    {
        _particles.Clear();
        UpdateBounds();
    }

    /// <summary>Emits particles now, playing or not, as far as <see cref="Limit"/> allows.</summary>
    public void Emit(int count)
    {
        Spawn(count, age: 0);
        UpdateBounds();
    }

    /// <summary>Simulates so many seconds. However long they are, only the particles still alive at their end are made.</summary>
    public void Advance(float seconds)
    {
        if (!float.IsFinite(seconds) || seconds < 0)
            return;
        foreach (ref Particle particle in CollectionsMarshal.AsSpan(_particles))
            particle.Age += seconds;
        _particles.RemoveAll(static particle => particle.IsDead);
        if (IsPlaying)
            EmitUntil(_time + seconds);
        UpdateBounds();
    }

    internal void Update(Clock clock)
    {
        if (!IsPaused && (IsPlaying || Count > 0))
            Advance(_startedIn == clock.Frame ? 0 : (float)clock.Delta);
    }

    internal override void EngineEnable()
    {
        base.EngineEnable();
        GameRun.Current.Animation.Particles.Join(this);
        if (PlayOnEnable)
            Play();
    }

    internal override void EngineDisable()
    {
        base.EngineDisable();
        GameRun.Current.Animation.Particles.Leave(this);
    }

    internal override void Paint(DrawList list, Camera camera)
    {
        Texture? texture = Sprite.OrNull()?.Texture;
        Rect part = texture?.ToTextureCoordinates(Sprite!.Area) ?? default;
        Rect unitQuad = new(-0.5f, -Aspect / 2, 1, Aspect);
        Matrix3x2 toWindow = list.BeginPlane(Transform);

        CollectionsMarshal.SetCount(_vertices, Count * 4);
        Span<DrawVertex> vertices = CollectionsMarshal.AsSpan(_vertices);
        for (int i = 0; i < Count; i++)
        {
            Particle particle = _particles[i];
            Matrix3x2 placement =
                Matrix3x2.CreateRotation(float.DegreesToRadians(particle.Spin * particle.Age)) * SizeOf(particle);
            placement.Translation = PositionOf(particle);
            float alpha = AlphaOverLife?.At(particle.Progress) ?? 1 - particle.Progress;
            uint color = DrawList.Pack(Color with { A = Color.A * alpha });
            DrawVertex.WriteQuad(vertices[(i * 4)..], unitQuad, placement * toWindow, part, color);
        }
        list.AddQuads(this, texture, vertices);
    }

    /// <summary>The n-th particle is born at n / Rate and starts with the age it has by now, whatever the frame rate.</summary>
    private void EmitUntil(double now)
    {
        if (_isBurstDue)
            Spawn(Burst, age: now - _time);
        _isBurstDue = false;

        double from = Math.Max(_time, now - Math.Max(Lifetime.X, Lifetime.Y));
        double until = Duration > 0 ? Math.Min(now, Duration) : now;
        double first = Math.Floor(from * Rate) + 1;
        double count = Math.Floor(until * Rate) - first + 1;
        for (int i = 0; i < count && Count < Limit; i++)
            Spawn(1, age: now - (first + i) / Rate);

        _time = now;
        if (Duration > 0 && now >= Duration)
            Stop();
    }

    private void Spawn(int count, double age)
    {
        for (int left = Math.Min(count, Limit - Count); left > 0; left--)
        {
            (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(RandomIn(Direction)));
            Particle particle = new(
                Start: Area * new Vector2(Chance.Float(-0.5f, 0.5f), Chance.Float(-0.5f, 0.5f)),
                Velocity: new Vector2(cos, sin) * RandomIn(Speed),
                Size: RandomIn(Size),
                Spin: RandomIn(Spin),
                Lifetime: RandomIn(Lifetime),
                Age: (float)age
            );
            if (!particle.IsDead)
                _particles.Add(particle);
        }
    }

    private static float RandomIn(Vector2 range) => Chance.Float(range.X, range.Y);

    private Vector2 PositionOf(in Particle particle) =>
        particle.Start + (particle.Velocity + Acceleration * particle.Age / 2) * particle.Age;

    private float SizeOf(in Particle particle) => particle.Size * (SizeOverLife?.At(particle.Progress) ?? 1);

    private void UpdateBounds()
    {
        Vector2 low = Vector2.Zero;
        Vector2 high = Vector2.Zero;
        float reachPerWidth = CornerReach * Math.Max(Aspect, 1);
        foreach (Particle particle in _particles)
        {
            Vector2 position = PositionOf(particle);
            Vector2 reach = new(MathF.Abs(SizeOf(particle)) * reachPerWidth);
            low = Vector2.Min(low, position - reach);
            high = Vector2.Max(high, position + reach);
        }
        _bounds = new Bounds(new Vector3((low + high) / 2, 0), new Vector3((high - low) / 2, 0));
    }

    private record struct Particle(Vector2 Start, Vector2 Velocity, float Size, float Spin, float Lifetime, float Age)
    {
        public readonly bool IsDead => Age >= Lifetime;
        public readonly float Progress => Age / Lifetime;
    }
}

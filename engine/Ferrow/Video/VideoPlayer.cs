using System.Numerics;

namespace Ferrow;

/// <summary>Where a <see cref="VideoPlayer"/> draws.</summary>
public enum VideoTarget
{
    /// <summary>Over the main camera's scene and under the interface, letterboxed, unless the player is stopped.</summary>
    Camera,

    /// <summary>Nowhere: the caller shows <see cref="VideoPlayer.Texture"/>.</summary>
    None,

    /// <summary>As the texture of the first material of its object's renderer: a screen in a 3D scene.</summary>
    Material,
}

/// <summary>
/// Plays a <see cref="VideoClip"/> with its sound, in real time: pausing the game does not pause it. A video that has ended
/// holds its last frame until <see cref="Stop"/>. Switching the player off, or changing its clip, stops and unprepares it.
/// </summary>
public class VideoPlayer : Component
{
    /// <summary>Seconds by which the sound may drift from the video before it is moved.</summary>
    private const float SoundTolerance = 0.15f;

    private VideoDecoder? _decoder;
    private double _time;
    private long _startedIn = -1;
    private bool _isPaused;
    private AudioSource? _sounding;

    /// <summary>Raised when the first frame is ready.</summary>
    public event Action? Prepared;

    /// <summary>Raised, after the reason has been logged, when the video cannot be prepared or breaks while playing.</summary>
    public event Action<string>? Failed;

    /// <summary>The video to play.</summary>
    public VideoClip? Clip
    {
        get;
        set
        {
            if (field != value)
                Release();
            field = value;
        }
    }

    /// <summary>Starts again at the end.</summary>
    public bool IsLooping { get; set; }

    /// <summary>Starts playing whenever the player is switched on.</summary>
    public bool PlayOnEnable { get; set; }

    /// <summary>Where it draws.</summary>
    public VideoTarget Target { get; set; }

    /// <summary>The opacity with which it covers the camera's view.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>Plays the clip's sound; set one to choose its volume and mixer group. Without one the player adds its own.</summary>
    public AudioSource? Speaker { get; set; }

    /// <summary>The first frame is ready, and the length is known.</summary>
    public bool IsPrepared { get; private set; }

    /// <summary>Preparation is under way; it ends in <see cref="Prepared"/> or <see cref="Failed"/>.</summary>
    public bool IsPreparing => _decoder is not null && !IsPrepared;

    /// <summary>True from <see cref="Play"/> on, also while still preparing; false while paused and after the end.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>The position in seconds, kept within the video. It may be set before preparing, and counts only afterwards.</summary>
    public double Time
    {
        get => Math.Min(_time, Length);
        set
        {
            _time = double.IsNaN(value) ? 0 : Math.Max(value, 0);
            StopSound();
        }
    }

    /// <summary>The number of the frame at <see cref="Time"/>; 0 until the file has been read.</summary>
    public long Frame =>
        _decoder?.File is { } file ? Math.Min((long)((Time + Clock.Tolerance) * file.FramesPerSecond), file.FrameCount - 1) : 0;

    /// <summary>0 until the file has been read.</summary>
    public long FrameCount => _decoder?.File?.FrameCount ?? 0;

    /// <summary>The current frame, the same object for as long as the player stays prepared; otherwise null.</summary>
    public Texture? Texture => IsPrepared ? _decoder!.Texture : null;

    private double Length => _decoder?.File is { } file ? file.FrameCount / file.FramesPerSecond : double.MaxValue;

    private bool IsStopped => !IsPlaying && !_isPaused && _time == 0;

    /// <summary>Starts opening the clip on a worker, so that <see cref="Play"/> can begin without delay.</summary>
    public void Prepare()
    {
        if (_decoder is not null)
            return;
        if (!Clip.Alive())
            Fail($"The video player \"{Name}\" has no clip.");
        else if (!IsActiveAndEnabled)
            Fail($"The video player \"{Name}\" is switched off.");
        else
            _decoder = new VideoDecoder(Clip.PathOnDisk);
    }

    /// <summary>Plays from the present position, or from the start after the end; prepares first where needed.</summary>
    public void Play()
    {
        if (IsPlaying)
            return;
        if (_time >= Length)
            _time = 0;
        IsPlaying = true;
        _isPaused = false;
        _startedIn = GameRun.Current.Clock.Frame;
        Prepare();
    }

    /// <summary>Holds the current frame.</summary>
    public void Pause()
    {
        _isPaused |= IsPlaying;
        IsPlaying = false;
        StopSound();
    }

    /// <summary>Rewinds and stops drawing; the player stays prepared.</summary>
    public void Stop()
    {
        IsPlaying = _isPaused = false;
        Time = 0;
    }

    internal void Update(Clock clock)
    {
        if (_decoder?.Error is { } error)
            Fail($"{Clip!.FileName}: the video cannot be played: {error}");
        if (_decoder?.TryOpen() != true)
            return;

        if (IsPrepared && IsPlaying && _startedIn != clock.Frame)
            MoveOn(clock.RealDelta);
        _decoder.Show((int)Frame);
        if (!IsPrepared && _decoder.ShownFrame == Frame)
        {
            IsPrepared = true;
            if (_decoder.File is { HasSound: true } && Clip!.Sound is null)
                Log.Warning($"{Clip.FileName}: the sound inside is not played: put it into an .ogg file of the same name.", this);
            if (Target == VideoTarget.Material)
                GameObject.Get<Renderer>()?.GetOwnMaterial(0)?.Texture = Texture;
            Prepared.Raise(this);
        }
        if (IsPrepared && IsPlaying)
            SyncSound();
    }

    internal void Paint(DrawList list, Camera camera)
    {
        if (Target != VideoTarget.Camera || IsStopped || Alpha <= 0 || Texture is not { } texture || camera != Camera.Main)
            return;
        Rect view = camera.PixelRect;
        float scale = MathF.Min(view.Width / texture.Width, view.Height / texture.Height);
        Vector2 size = new Vector2(texture.Width, texture.Height) * scale;
        Vector2 bar = (new Vector2(view.Width, view.Height) - size) / 2;
        if (bar.X > 0 || bar.Y > 0)
        {
            Rect firstBar = bar.X > bar.Y ? view with { Width = bar.X } : view with { Height = bar.Y };
            Rect secondBar = firstBar with
            {
                X = view.X + view.Width - firstBar.Width,
                Y = view.Y + view.Height - firstBar.Height,
            };
            list.AddArea(this, firstBar, new Color(0, 0, 0, Alpha));
            list.AddArea(this, secondBar, new Color(0, 0, 0, Alpha));
        }
        Rect area = new(view.X + bar.X, view.Y + bar.Y, size.X, size.Y);
        list.AddQuad(this, texture, area, Matrix3x2.Identity, new Rect(0, 0, 1, 1), new Color(1, 1, 1, Alpha));
    }

    internal override void EngineEnable()
    {
        GameRun.Current.Animation.Videos.Join(this);
        if (PlayOnEnable)
            Play();
    }

    internal override void EngineDisable()
    {
        GameRun.Current.Animation.Videos.Leave(this);
        Release();
    }

    private void MoveOn(double seconds)
    {
        _time = Time + seconds;
        if (_time < Length - Clock.Tolerance)
            return;
        if (IsLooping)
        {
            Time = Math.Max(_time - Length, 0) % Length;
            return;
        }
        Time = Length;
        IsPlaying = false;
    }

    /// <summary>The video's clock leads, since not every video has a sound and not every machine a sound device.</summary>
    private void SyncSound()
    {
        if (Clip!.Sound is not { } sound || Time >= sound.Length)
            return;
        if (_sounding is null)
        {
            _sounding = Speaker = Speaker.OrNull() ?? AddSpeaker();
            _sounding.Clip = sound;
            _sounding.Time = (float)Time;
            _sounding.Play();
        }
        else if (_sounding.IsPlaying && Math.Abs(_sounding.Time - Time) > SoundTolerance)
        {
            _sounding.Time = (float)Time;
        }
    }

    private AudioSource AddSpeaker()
    {
        AudioSource speaker = GameObject.Add<AudioSource>();
        speaker.IgnoresPause = speaker.IgnoresReverb = true;
        return speaker;
    }

    private void StopSound()
    {
        _sounding?.Stop();
        _sounding = null;
    }

    private void Fail(string reason)
    {
        Release();
        Log.Error(reason, this);
        Failed.Raise(reason, this);
    }

    private void Release()
    {
        Stop();
        _decoder?.Texture?.DestroyNow();
        _decoder = null;
        IsPrepared = false;
    }
}

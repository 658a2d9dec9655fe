/*
 * Plays video files through a VideoPlayer in a game run and checks picture, sound, time and the
 * report of damaged files. Each test has its own temporary copy of the content, so it may
 * overwrite the clip, and Dispose ends the run before it deletes the folder. A picture is not
 * ready at once, so the tests wait with Await, which runs frames of zero seconds unless told
 * otherwise and so leaves the video's time alone.
 */
namespace Ferrow.Tests;

/// <summary>The clip "count" has ten frames in a second. Frame n has a red value of 25 n, and its upper half is blue.</summary>
public sealed class VideoTests : IDisposable
{
    private readonly string _content = Directory.CreateTempSubdirectory("cinema").FullName;
    private readonly GameRun _run;
    private readonly VideoPlayer _player;

    public VideoTests()
    {
        foreach (string file in Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "Content", "Cinema")))
            File.Copy(file, Path.Combine(_content, Path.GetFileName(file)));
        _run = new GameRun(new RunOptions { Content = _content });
        new GameObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        _player = new GameObject("Screen").Add<VideoPlayer>();
        _player.Clip = Assets.Find<VideoClip>("count");
    }

    private string ClipFile => Path.Combine(_content, "count.avi");

    /// <summary>
    /// Reads the frame number back from the red byte of the first pixel. Rounding absorbs small
    /// colour errors: 172 / 25 = 6.88 counts as frame 7. The result is -1 while there is no
    /// texture.
    /// </summary>
    private int ShownFrame => _player.Texture is { } texture ? (int)MathF.Round((texture.Pixels[0] & 0xFF) / 25f) : -1;

    private DrawItem[] Drawn => [.. _run.Picture.Items.ToArray().Where(item => item.Texture is not null)];

    [Fact]
    public void A_video_plays_upright_and_letterboxed_in_real_time_and_holds_its_last_frame()
    {
        int prepared = 0;
        _player.Prepared += () => prepared++;
        // The video must run although game time stands still, and the whole seconds spent on
        // preparing must not count: Time is still 0 afterwards.
        Time.Scale = 0;
        _player.Play();
        Await(() => _player.IsPrepared, secondsAFrame: 1);
        Assert.Equal((0, 0, 10), (_player.Time, ShownFrame, _player.FrameCount));
        Assert.Equal(new Rect(280, 0, 720, 720), Assert.Single(Drawn).Area);
        Assert.True(_player.Texture!.Sample(new Vector2(0.5f, 0.9f)).B > 0.9f);

        // The steps add up to 0.1, 0.65 and 5.65 seconds. The last is past the end, where frame 9
        // stays.
        foreach ((float seconds, int frame) in ((float, int)[])[(0.1f, 1), (0.55f, 6), (5, 9)])
        {
            _run.Frame(seconds);
            Await(() => ShownFrame == frame);
        }
        Assert.Equal((false, 1, 1), (_player.IsPlaying, Drawn.Length, prepared));

        _player.Stop();
        _run.Frame(0);
        Assert.Empty(Drawn);
    }

    [Fact]
    public void Picture_and_sound_follow_a_seek_a_pause_and_a_loop()
    {
        _player.IsLooping = true;
        _player.Time = 0.7;
        _player.Play();
        Await(() => _player.IsPrepared);
        Assert.Equal(7, ShownFrame);
        Assert.Equal(0.7, _player.Speaker!.Time, 2);

        _player.Pause();
        Assert.False(IsHeardIn(0.2f));
        Assert.Equal(7, _player.Frame);

        _player.Play();
        // 0.7 + 0.5 passes the end at 1 and leads to 0.2, which is frame 2.
        _run.Frame(0.5f);
        Await(() => ShownFrame == 2);
        Assert.Equal(0.2, _player.Speaker.Time, 2);
        Assert.True(IsHeardIn(0.1f));

        _player.Enabled = false;
        _run.Frame(0.01f); // the sound ramps down
        Assert.False(IsHeardIn(0.1f) || _player.IsPrepared);
    }

    [Fact]
    public void A_video_from_a_camera_has_its_colours_and_warns_that_its_own_sound_is_not_played()
    {
        _player.Clip = Assets.Find<VideoClip>("camera"); // one frame of #4060C0 without Huffman tables
        _player.Play();
        Await(() => _player.IsPrepared);
        Color shown = _player.Texture!.Sample(new Vector2(0.5f, 0.5f));
        // 0x40, 0x60 and 0xC0 divided by 255 are about 0.25, 0.38 and 0.75.
        Assert.Equal(0, Vector3.Distance(new Vector3(0.25f, 0.38f, 0.75f), new Vector3(shown.R, shown.G, shown.B)), 0.02f);
        Assert.StartsWith("camera.avi: the sound inside is not played", Assert.Single(Log.Lines).Text);
    }

    [Theory]
    [InlineData("empty")]
    [InlineData("cut off")]
    [InlineData("no frame rate")]
    [InlineData("another codec")]
    [InlineData("interlaced")]
    [InlineData("last frame damaged")]
    public void A_damaged_video_is_reported_once_and_stops(string damage)
    {
        byte[] file = File.ReadAllBytes(ClipFile);
        byte[] jpegStart = [0xFF, 0xD8];
        // Places are counted from marks searched for in the file. IndexOf gives -1 for a missing
        // mark, and then the wrong bytes would be changed, so a new "count" clip needs the same
        // marks.
        File.WriteAllBytes(
            ClipFile,
            damage switch
            {
                "empty" => [],
                "cut off" => file[..^400],
                "no frame rate" => Erase(file.AsSpan().IndexOf("vids"u8) + 20),
                "another codec" => Erase(file.AsSpan().IndexOf(jpegStart)),
                "interlaced" => DoubleHeight(file.AsSpan().IndexOf("strf"u8) + 16),
                _ => Erase(file.AsSpan().LastIndexOf(jpegStart)),
            }
        );
        List<string> failures = [];
        _player.Failed += failures.Add;
        _player.IsLooping = true;
        // Playing starts in frame 8. The frames spent waiting take no time, so a damaged last
        // frame has to be found before its turn at 0.9.
        _player.Time = 0.85;
        _player.Play();

        Await(() => failures.Count > 0);
        // One more second gives the looping player the chance to fail again, which must not
        // happen.
        _run.Frame(1);

        Assert.StartsWith("count.avi: ", Assert.Single(failures));
        Assert.Equal(failures, Log.Lines.Select(line => line.Text));
        Assert.False(_player.IsPlaying || _player.IsPreparing || Drawn.Length > 0);

        byte[] DoubleHeight(int at)
        {
            // Doubles a single byte without a carry, so the value there has to be below 128.
            file[at] *= 2;
            return file;
        }

        byte[] Erase(int at)
        {
            Array.Clear(file, at, 4);
            return file;
        }
    }

    [Fact]
    public void No_random_damage_hangs_the_player_or_the_game()
    {
        byte[] intact = File.ReadAllBytes(ClipFile);
        int framesStart = intact.AsSpan().IndexOf("movi"u8);
        Random random = new(1);
        for (int round = 0; round < 200; round++)
        {
            // Each round damages a fresh copy, one byte among the first 220 and up to three among
            // the 500 from "movi" on. The fixed seed repeats the same damage in each test run.
            byte[] damaged = [.. intact];
            damaged[random.Next(220)] = (byte)random.Next(256);
            for (int i = 0; i < 3; i++)
                damaged[framesStart + random.Next(500)] = (byte)random.Next(256);
            File.WriteAllBytes(ClipFile, damaged);

            _player.Prepare();
            Await(() => !_player.IsPreparing);
            // Switching the player off drops what it has prepared, so the next round starts anew
            // with the new file.
            _player.Enabled = false;
            _player.Enabled = true;
        }
        // Neither complete silence nor a complaint in each round passes.
        Assert.InRange(Log.Lines.Count, 1, 199);
    }

    public void Dispose()
    {
        _run.Dispose();
        Directory.Delete(_content, true);
    }

    /// <summary>
    /// Runs a frame itself, so asking also moves the time on.
    /// </summary>
    private bool IsHeardIn(float seconds)
    {
        _run.Frame(seconds);
        return Audio.Heard.ContainsAnyExcept(0);
    }

    private void Await(Func<bool> isSo, float secondsAFrame = 0) => Worker.Await(isSo, () => _run.Frame(secondsAFrame));
}

/*
 * Compares a whole frame of a game that plays a looping film with the decoding of a single picture
 * of that film. Open draws one picture, compresses it, writes it 30 times into an AVI file in a
 * temporary content folder, and runs frames until the player is ready. Both benchmarks therefore
 * work on the same JPEG data.
 */
using System.Text;

namespace Benchmarks;

/// <summary>Does a 720p video hold up a frame? Compares the main thread's share with the decoding that the worker takes off it.</summary>
[MemoryDiagnoser]
public class VideoBenchmarks
{
    private const int Width = 1280;
    private const int Height = 720;

    private readonly uint[] _pixels = new uint[Width * Height];
    private string _content = "";
    private byte[] _jpeg = [];
    private GameRun _run = null!;

    [GlobalSetup]
    public void Open()
    {
        Texture picture = new(Width, Height);
        // Column times row fills the lower bits: column 3 in row 2 becomes 0xFF000006. The largest
        // product, 1279 * 719 = 919,601, stays below the top byte, so each pixel remains opaque.
        for (int i = 0; i < picture.Pixels.Length; i++)
            picture.Pixels[i] = 0xFF000000 | (uint)(i % Width * (i / Width));
        _jpeg = picture.ToJpeg();

        _content = Directory.CreateTempSubdirectory("video").FullName;
        File.WriteAllText(Path.Combine(_content, "game.json"), "{}");
        WriteAvi(Path.Combine(_content, "Film.avi"), framesPerSecond: 30, frameCount: 30);

        _run = new GameRun(new RunOptions { Content = _content });
        new GameObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        VideoPlayer player = new GameObject("Screen").Add<VideoPlayer>();
        player.Clip = Assets.Find<VideoClip>("Film");
        player.IsLooping = true;
        player.Play();
        while (player.IsPreparing)
            Frame();
        // Preparing can also end without playback, and the benchmark would then measure frames
        // without a film.
        if (!player.IsPlaying)
            throw new InvalidOperationException("The video does not play.");
    }

    [GlobalCleanup]
    public void Close()
    {
        // The run goes first, so that the folder is deleted only after the game that plays from it
        // has been disposed.
        _run.Dispose();
        Directory.Delete(_content, true);
    }

    [Benchmark]
    public void Frame() => _run.Frame(1 / 60f);

    [Benchmark]
    public void DecodeOnePicture() => ImageFile.DecodeFrame(_jpeg, (Width, Height), _pixels);

    /// <summary>Writes only the chunks that the engine reads.</summary>
    private void WriteAvi(string path, int framesPerSecond, int frameCount)
    {
        using BinaryWriter file = new(File.Create(path));
        file.Write("RIFF\0\0\0\0AVI "u8);
        WriteChunk(
            "strh",
            [.. "vidsMJPG"u8, .. new byte[12], .. BitConverter.GetBytes(1), .. BitConverter.GetBytes(framesPerSecond)]
        );
        for (int i = 0; i < frameCount; i++)
            WriteChunk("00dc", _jpeg);

        void WriteChunk(string id, byte[] data)
        {
            // A chunk is its id, the length of its data and the data, followed by a zero byte if
            // that length is odd. The padding is not counted: 5 bytes are written with length 5
            // but take up 6.
            file.Write(Encoding.ASCII.GetBytes(id));
            file.Write(data.Length);
            file.Write(data);
            file.Write(new byte[data.Length % 2]);
        }
    }
}

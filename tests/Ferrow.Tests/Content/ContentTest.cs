using System.Runtime.InteropServices;
using System.Text;
using StbImageWriteSharp;

namespace Ferrow.Tests;

/// <summary>A test that writes the content files it needs and begins runs with them.</summary>
public abstract class ContentTest : IDisposable
{
    protected const float Tick = 1 / 60f;

    private readonly string _folder = Directory.CreateTempSubdirectory("ferrow-").FullName;
    private GameRun? _run;
    private DateTime _written = DateTime.UnixEpoch;

    protected ContentTest()
    {
        Recorder.Calls.Clear();
        Write("game.json", "{}");
    }

    protected void Write(string file, string text) => Write(file, Encoding.UTF8.GetBytes(text));

    protected void Write(string file, byte[] data)
    {
        string path = Path.Combine(_folder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, data);
        // A test rewrites files faster than the file system's clock ticks, and the cache detects changes by write time.
        File.SetLastWriteTimeUtc(path, _written = _written.AddSeconds(1));
    }

    /// <summary>A PNG file; the callback supplies pixels in rows from the bottom, as in a texture.</summary>
    protected static byte[] Png(int width, int height, Func<int, int, uint> pixel)
    {
        uint[] rows =
        [
            .. from y in Enumerable.Range(0, height) from x in Enumerable.Range(0, width) select pixel(x, height - 1 - y),
        ];
        using var file = new MemoryStream();
        new ImageWriter().WritePng(
            MemoryMarshal.AsBytes<uint>(rows).ToArray(),
            width,
            height,
            ColorComponents.RedGreenBlueAlpha,
            file
        );
        return file.ToArray();
    }

    /// <summary>Begins a new run, after the end of the one before.</summary>
    protected GameRun Begin(string? folder = null)
    {
        _run?.Dispose();
        return _run = new GameRun(new RunOptions { Content = folder ?? _folder });
    }

    protected void Frames(int count, float seconds = Tick)
    {
        for (int i = 0; i < count; i++)
            _run!.Frame(seconds);
    }

    public void Dispose()
    {
        _run?.Dispose();
        Directory.Delete(_folder, recursive: true);
        GC.SuppressFinalize(this);
    }
}

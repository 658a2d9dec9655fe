namespace Ferrow.Tests;

/// <summary>A test that writes the content files it needs and begins runs with them.</summary>
public abstract class ContentTest : IDisposable
{
    protected const float Tick = 1 / 60f;

    private readonly string _folder = Directory.CreateTempSubdirectory("ferrow-").FullName;
    private GameRun? _run;

    protected ContentTest()
    {
        Recorder.Calls.Clear();
        Write("game.json", "{}");
    }

    protected void Write(string file, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(_folder, file))!);
        File.WriteAllText(Path.Combine(_folder, file), text);
    }

    protected void Write(string file, byte[] data)
    {
        Write(file, "");
        File.WriteAllBytes(Path.Combine(_folder, file), data);
    }

    /// <summary>Begins a new run, after the end of the one before.</summary>
    protected GameRun Begin(string? folder = null)
    {
        _run?.Dispose();
        return _run = new GameRun(new RunOptions { Content = folder ?? _folder });
    }

    public void Dispose()
    {
        _run?.Dispose();
        Directory.Delete(_folder, recursive: true);
        GC.SuppressFinalize(this);
    }
}

namespace Ferrow;

public sealed class GameRun : IDisposable
{
    public static GameRun Current { get => throw null!; }
    public static void RegisterReset(Action reset) => throw null!;
    public GameRun(RunOptions options) { }
    public void Frame(float seconds) => throw null!;
    public void Dispose() => throw null!;
    public DrawList Picture { get => throw null!; }
}

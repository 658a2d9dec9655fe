namespace Ferrow;

public sealed class SceneLoad : Loading
{
    public Scene Scene { get => throw null!; }
    public bool IsReady { get => throw null!; }
    public void Activate() => throw null!;
    public void Discard() => throw null!;
}

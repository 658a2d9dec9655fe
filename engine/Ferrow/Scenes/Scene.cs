namespace Ferrow;

public sealed class Scene
{
    public string Name { get => throw null!; }
    public int Index { get => throw null!; }
    public T? Find<T>() where T : class => throw null!;
}

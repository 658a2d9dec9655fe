namespace Ferrow;

public sealed class AssetLoad<T> : Loading
{
    public T? Result { get => throw null!; }
    public event Action<AssetLoad<T>>? Done;
    public void Finish() => throw null!;
    public void Release() => throw null!;
}

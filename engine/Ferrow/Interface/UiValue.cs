namespace Ferrow;

public abstract class UiValue<T> : UiControl
{
    public T Value { get => throw null!; set => throw null!; }
    public void SetQuietly(T value) => throw null!;
    public event Action<T>? Changed;
}

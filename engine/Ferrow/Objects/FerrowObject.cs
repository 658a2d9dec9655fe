namespace Ferrow;

public abstract class FerrowObject
{
    public string Name { get => throw null!; set => throw null!; }
    public int InstanceId { get => throw null!; }
    public bool IsDestroyed { get => throw null!; }
    public void Destroy(float after = 0) => throw null!;
    public void DestroyNow() => throw null!;
}

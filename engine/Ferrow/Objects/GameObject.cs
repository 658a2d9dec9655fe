using System.Numerics;

namespace Ferrow;

public sealed class GameObject : FerrowObject
{
    public GameObject(string name = "Object", Transform? parent = null) { }
    public Transform Transform { get => throw null!; }
    public Scene? Scene { get => throw null!; }
    public string Tag { get => throw null!; set => throw null!; }
    public int Layer { get => throw null!; set => throw null!; }
    public bool IsActive { get => throw null!; set => throw null!; }
    public bool IsActiveInScene { get => throw null!; }
    public T Add<T>() where T : Component, new() => throw null!;
    public Component Add(Type type) => throw null!;
    public T? Get<T>(Scope scope = Scope.Self) where T : class => throw null!;
    public Component? Get(string typeName, Scope scope = Scope.Self) => throw null!;
    public void GetAll<T>(List<T> into, Scope scope = Scope.Self) where T : class => throw null!;
    public GameObject Copy(Transform? parent = null) => throw null!;
    public GameObject Copy(Vector3 position, Quaternion rotation, Transform? parent = null) => throw null!;
    public void MoveTo(Scene scene) => throw null!;
    public bool Send(string method, object? argument = null, bool below = false) => throw null!;
}

using System.Numerics;

namespace Ferrow;

public class EventSystem : Component
{
    public static EventSystem? Current { get => throw null!; }
    public GameObject? Selected { get => throw null!; set => throw null!; }
    public UiPointer? Pointer { get => throw null!; set => throw null!; }
    public bool IsPointerOver(int touch = -1) => throw null!;
    public GameObject? HitAt(Vector2 screenPoint) => throw null!;
    public void Click(GameObject target) => throw null!;
}

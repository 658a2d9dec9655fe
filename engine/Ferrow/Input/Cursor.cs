using System.Numerics;

namespace Ferrow;

public static class Cursor
{
    public static bool IsVisible { get => throw null!; set => throw null!; }
    public static bool IsLocked { get => throw null!; set => throw null!; }
    public static void SetPicture(Texture? picture, Vector2 hotSpot) => throw null!;
}

using System.Numerics;

namespace Ferrow;

/// <summary>The system's cursor as the game wants it; the window reads it from here.</summary>
public static class Cursor
{
    static Cursor() => GameRun.RegisterReset(Reset);

    public static bool IsVisible { get; set; } = true;

    /// <summary>Holds the cursor in the middle of the window; the mouse's movement still arrives.</summary>
    public static bool IsLocked { get; set; }

    /// <summary>Locked in effect: a mouse that stands in for a finger must stay free.</summary>
    internal static bool IsHeld => IsLocked && !Input.Touchscreen.FollowsMouse;
    internal static bool IsShown => (IsVisible && !IsLocked) || Input.Touchscreen.FollowsMouse;
    internal static Texture? Picture { get; private set; }
    internal static Vector2 HotSpot { get; private set; }

    /// <summary>Shows a picture as cursor, or with null the system's own.</summary>
    /// <param name="hotSpot">The point that clicks, in pixels from the picture's top left.</param>
    public static void SetPicture(Texture? picture, Vector2 hotSpot) => (Picture, HotSpot) = (picture, hotSpot);

    private static void Reset() => (IsVisible, IsLocked, Picture, HotSpot) = (true, false, null, default);
}

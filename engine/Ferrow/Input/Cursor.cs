using System.Numerics;

namespace Ferrow;

/// <summary>The game's settings for the system cursor, which the window applies.</summary>
public static class Cursor
{
    static Cursor() => GameRun.RegisterReset(Reset);

    /// <summary>Whether it shows over the window; a locked cursor is hidden regardless.</summary>
    public static bool IsVisible { get; set; } = true;

    /// <summary>Holds the cursor in the middle of the window; the mouse's movement still arrives.</summary>
    public static bool IsLocked { get; set; }

    /// <summary>Locked in effect: a mouse that stands in for a finger must stay free.</summary>
    internal static bool IsHeld => IsLocked && !Input.Touchscreen.FollowsMouse;
    internal static bool IsShown => IsWanted && !IsDrawnInSoftware;
    internal static CursorMode Mode { get; private set; }
    internal static Texture? Picture { get; private set; }
    internal static Vector2 HotSpot { get; private set; }

    private static bool IsWanted => (IsVisible && !IsLocked) || Input.Touchscreen.FollowsMouse;
    private static bool IsDrawnInSoftware => Mode == CursorMode.ForceSoftware && Picture.Alive();

    /// <summary>Sets the cursor's texture; null restores the system's.</summary>
    /// <param name="hotSpot">The click point, in pixels from the texture's top left.</param>
    /// <param name="mode">Whether the system or the engine draws the cursor.</param>
    public static void SetPicture(Texture? picture, Vector2 hotSpot, CursorMode mode = CursorMode.Auto)
    {
        Picture = picture;
        HotSpot = hotSpot;
        Mode = mode;
    }

    /// <summary>Draws a software cursor over everything else in the frame.</summary>
    internal static void Paint(DrawList list)
    {
        if (!IsWanted || !IsDrawnInSoftware || Picture is not { } picture)
            return;
        Vector2 point = Input.Mouse.Position;
        Rect area = new(point.X - HotSpot.X, point.Y + HotSpot.Y - picture.Height, picture.Width, picture.Height);
        list.Clip = null;
        list.AddQuad(null, picture, area, Matrix3x2.Identity, new Rect(0, 0, 1, 1), new Color(1, 1, 1));
    }

    private static void Reset()
    {
        IsVisible = true;
        IsLocked = false;
        SetPicture(null, default);
    }
}

/// <summary>How the cursor's texture is shown.</summary>
public enum CursorMode
{
    /// <summary>As the system's hardware cursor, which moves independently of the frame rate.</summary>
    Auto,

    /// <summary>Drawn into each frame by the engine, for systems that limit a hardware cursor's size or colours.</summary>
    ForceSoftware,
}

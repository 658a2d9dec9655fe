using System.Numerics;

namespace Ferrow;

/// <summary>Directional navigation: finds the control that is nearest and most directly ahead.</summary>
internal static class NeighbourSearch
{
    /// <summary>The distance penalty for each pixel of sideways offset.</summary>
    private const float SidewaysPenalty = 3;

    public static UiControl? Find(UiControl from, MoveDirection direction, bool wraps)
    {
        Vector2 ahead = direction switch
        {
            MoveDirection.Left => -Vector2.UnitX,
            MoveDirection.Right => Vector2.UnitX,
            MoveDirection.Up => Vector2.UnitY,
            _ => -Vector2.UnitY,
        };
        return Nearest(from, ahead, 0)
            ?? (wraps ? Nearest(from, ahead, new Vector2(Screen.Width, Screen.Height).Length() * 2) : null);
    }

    /// <param name="round">The distance for wrapping round the window's edge; 0 for no wrapping.</param>
    private static UiControl? Nearest(UiControl from, Vector2 ahead, float round)
    {
        Rect start = AreaOf(from);
        UiControl? nearest = null;
        float shortest = float.PositiveInfinity;
        foreach (UiControl control in GameRun.Current.Interface.Controls.Items)
        {
            // A control without navigation would trap the selection, and a controller has no pointer to free it.
            if (control == from || !control.IsUsable || control.Neighbours.IsDeadEnd)
                continue;
            Rect area = AreaOf(control);
            Vector2 way = Middle(area) - Middle(start);
            float along = Vector2.Dot(way, ahead) + round;
            if (along <= (ahead.X != 0 ? start.Width : start.Height) / 2)
                continue;
            Vector2 gap = Vector2.Max(
                Vector2.Abs(way) - new Vector2(area.Width + start.Width, area.Height + start.Height) / 2,
                Vector2.Zero
            );
            float aside = ahead.X != 0 ? gap.Y : gap.X,
                offAxis = MathF.Abs(ahead.X != 0 ? way.Y : way.X);
            float length = along + aside * SidewaysPenalty + offAxis * 0.1f;
            if (length < shortest)
            {
                nearest = control;
                shortest = length;
            }
        }
        return nearest;
    }

    private static Rect AreaOf(UiControl control)
    {
        var place = (RectTransform)control.Transform;
        return place.ScreenArea(Canvas.Above(place)?.WorldCamera);
    }

    private static Vector2 Middle(Rect area) => new(area.X + area.Width / 2, area.Y + area.Height / 2);
}

namespace TLW.Tests;

/// <summary>What the last frame drew.</summary>
public static class LastFrame
{
    public static DrawItem[] Items => GameRun.Current.Picture.Items.ToArray();

    public static bool Shows(Texture? texture) => AreaOf(texture) is not null;

    /// <summary>Where the texture is first drawn, in screen pixels; null when it is not drawn.</summary>
    public static Rect? AreaOf(Texture? texture) =>
        Items.Where(item => texture is not null && item.Texture == texture).Select(item => (Rect?)item.Area).FirstOrDefault();

    public static Vector2 Centre(this Rect area) => new(area.X + area.Width / 2, area.Y + area.Height / 2);
}

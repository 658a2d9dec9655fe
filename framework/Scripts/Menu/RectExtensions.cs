namespace TLW;

/// <summary>Rectangle arithmetic for menu layout.</summary>
internal static class RectExtensions
{
    extension(Rect rect)
    {
        public Vector2 Corner => new(rect.X, rect.Y);
        public Vector2 Size => new(rect.Width, rect.Height);
        public Vector2 Centre => rect.PointAt(new Vector2(0.5f));

        public static Rect At(Vector2 corner, Vector2 size) => new(corner.X, corner.Y, size.X, size.Y);

        public Vector2 PointAt(Vector2 fraction) => rect.Corner + fraction * rect.Size;

        public Rect Moved(Vector2 by) => Rect.At(rect.Corner + by, rect.Size);

        /// <summary>Moves the rectangle inside the limits. One that is too large keeps its first corner inside.</summary>
        public Rect KeptInside(Rect limits)
        {
            Vector2 lastCorner = limits.Corner + limits.Size - rect.Size;
            return Rect.At(Vector2.Max(limits.Corner, Vector2.Min(rect.Corner, lastCorner)), rect.Size);
        }
    }
}

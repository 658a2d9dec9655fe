using System.Numerics;

namespace Ferrow;

/// <summary>An attachment: an image that a slot can show, and its placement on the slot's bone.</summary>
internal sealed class SkeletonPicture
{
    private static readonly int[] _twoTriangles = [0, 1, 2, 0, 2, 3];

    /// <summary>Its name in clips; defaults to the sprite's name.</summary>
    public string? Name;
    public Sprite? Sprite;
    public float X;
    public float Y;
    public float Angle;
    public Vector2 Pivot = new(0.5f, 0.5f);
    public Vector2? Size;
    public SkeletonMesh? Mesh;

    public string CalledName => Name ?? Sprite?.Name ?? "";

    /// <summary>Its vertices, each weighted to one or more bones.</summary>
    internal SkeletonPoint[] Points { get; private set; } = [];
    internal int[] Triangles { get; private set; } = [];

    /// <summary>Binds the picture to the bones in their set-up pose.</summary>
    /// <param name="bones">From each bone's space to the skeleton's.</param>
    internal void Attach(SkeletonData data, int slotBone, ReadOnlySpan<Matrix3x2> bones)
    {
        if (Sprite is null)
            return; // its file is damaged, which has been reported
        Vector2 size = Size ?? new Vector2(Sprite.Area.Width, Sprite.Area.Height);
        if (size.X <= 0 || size.Y <= 0)
            throw new FormatException($"{CalledName}: its size must be above 0");
        Vector2[] corners = Mesh is null ? [Vector2.Zero, new(0, size.Y), size, new(size.X, 0)] : [.. Mesh.Points];
        Matrix3x2 toBone = Matrix3x2.CreateTranslation(-Pivot * size) * SkeletonBone.Place([X, Y, Angle, 1, 1]);

        Triangles = Mesh is null ? _twoTriangles : [.. Mesh.Triangles];
        if (Array.Exists(Triangles, it => it < 0 || it >= corners.Length))
            throw new FormatException($"{CalledName}: a triangle has a point that is not there");
        Points = new SkeletonPoint[corners.Length];
        for (int i = 0; i < corners.Length; i++)
        {
            Vector2 place = Vector2.Transform(corners[i], toBone);
            Points[i] = new SkeletonPoint(
                FindCoordinate(corners[i] / size),
                Mesh?.FindWeights(data, i, slotBone, place, bones) ?? [new SkeletonWeight(slotBone, 1, place)]
            );
        }
    }

    private Vector2 FindCoordinate(Vector2 share)
    {
        Rect part = Sprite!.Texture.ToTextureCoordinates(Sprite.Area);
        return new Vector2(part.X + part.Width * share.X, part.Y + part.Height * share.Y);
    }
}

/*
 * Deforms a skeleton's pictures on the CPU and hands them to a draw list. Take places the bones
 * for a pose, then rebuilds the pieces, their vertices and the bounds in draw order. Paint only
 * transforms those stored vertices into the window, so it shows the pose of the last Take and can
 * run repeatedly with other matrices.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Ferrow;

/// <summary>The skinned triangles of a skeleton's current pose, in local space.</summary>
internal sealed class SkeletonFigure(SkeletonData data)
{
    private readonly Matrix3x2[] _bones = new Matrix3x2[data.Bones.Count];
    private readonly List<Piece> _pieces = [];
    private readonly List<DrawVertex> _vertices = [];
    private DrawVertex[] _inWindow = [];

    public Bounds Bounds { get; private set; }

    /// <summary>Applies a pose to the bones and their vertices.</summary>
    public void Take(SkeletonPose pose, float opacity)
    {
        data.PlaceBones(pose.Numbers, Matrix3x2.CreateScale(1 / data.PixelsPerUnit), _bones);
        _pieces.Clear();
        _vertices.Clear();
        foreach (int slot in pose.Order)
        {
            // A negative index, such as SkeletonSlot.Find gives for the empty name, means that the
            // slot shows nothing.
            if (pose.Pictures[slot] < 0)
                continue;
            // The slots' values follow those of all bones, four for each slot, with alpha last.
            ReadOnlySpan<float> color = pose.Numbers.AsSpan(
                _bones.Length * SkeletonBone.Numbers + slot * SkeletonSlot.Numbers,
                SkeletonSlot.Numbers
            );
            // Only the slot's own alpha is tested, so a figure with an opacity of 0 still gets its
            // vertices and bounds.
            if (color[3] > 0)
                Add(
                    data.Slots[slot].Pictures[pose.Pictures[slot]],
                    DrawList.Pack(new Color(color[0], color[1], color[2], color[3] * opacity))
                );
        }
        Bounds = Around(CollectionsMarshal.AsSpan(_vertices));
    }

    public void Paint(DrawList list, FerrowObject source, Matrix3x2 toWindow)
    {
        // The buffer grows but does not shrink, so it can be longer than the vertices; each piece
        // takes its own slice.
        if (_inWindow.Length < _vertices.Count)
            _inWindow = new DrawVertex[_vertices.Count];
        for (int i = 0; i < _vertices.Count; i++)
            _inWindow[i] = _vertices[i] with { Position = Vector2.Transform(_vertices[i].Position, toWindow) };
        foreach (Piece piece in _pieces)
        {
            Texture texture = piece.Picture.Sprite!.Texture;
            if (texture.Alive())
                list.Add(source, texture, _inWindow.AsSpan(piece.First, piece.Picture.Points.Length), piece.Picture.Triangles);
        }
    }

    private void Add(SkeletonPicture picture, uint color)
    {
        if (picture.Sprite is null)
            return;
        // This must come before the vertices are added, while the count is still the index of the
        // first. The triangles count from there.
        _pieces.Add(new Piece(picture, _vertices.Count));
        foreach (SkeletonPoint point in picture.Points)
        {
            // The sum is weighted by shares that add up to 1: places (0, 0) at 0.75 and (4, 0) at
            // 0.25 give (1, 0).
            Vector2 place = Vector2.Zero;
            foreach (SkeletonWeight pull in point.Weights)
                place += Vector2.Transform(pull.Place, _bones[pull.Bone]) * pull.Share;
            _vertices.Add(new DrawVertex(place, point.Coordinate, color));
        }
    }

    private static Bounds Around(ReadOnlySpan<DrawVertex> vertices)
    {
        if (vertices.IsEmpty)
            return default;
        Rect area = DrawList.Around(vertices);
        // Bounds are built from centre and half size: from X 2 and width 6 come half 3 and centre
        // 5.
        Vector3 half = new Vector3(area.Width, area.Height, 0) / 2;
        return new Bounds(new Vector3(area.X, area.Y, 0) + half, half);
    }

    /// <summary>A picture in its place: <paramref name="First"/> is the first of its vertices.</summary>
    private readonly record struct Piece(SkeletonPicture Picture, int First);
}

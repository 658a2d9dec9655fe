using System.Numerics;
using System.Runtime.InteropServices;

namespace Ferrow;

/// <summary>A frame's triangles, from back to front. A display only has to draw them; tests inspect them.</summary>
public sealed class DrawList
{
    private static int[] _quads = [0, 1, 2, 0, 2, 3]; // quad indices, grown to the largest batch so far

    private readonly List<DrawItem> _items = [];
    private readonly List<DrawVertex> _vertices = [];
    private readonly List<int> _indices = [];
    private readonly List<DepthVertex> _depthVertices = [];
    private Matrix4x4? _toClip; // while set, flat triangles are given depth
    private View _view;
    private bool _hasMeshes;
    private bool _isDepthCleared;

    /// <summary>The items in draw order; valid until the next frame.</summary>
    public ReadOnlySpan<DrawItem> Items => CollectionsMarshal.AsSpan(_items);

    /// <summary>The scissor rectangle for the items added while it is set.</summary>
    internal Rect? Clip { get; set; }
    internal ReadOnlySpan<DrawVertex> Vertices => CollectionsMarshal.AsSpan(_vertices);
    internal ReadOnlySpan<DepthVertex> DepthVertices => CollectionsMarshal.AsSpan(_depthVertices);

    /// <summary>Into <see cref="Vertices"/> or, for an item with depth, into <see cref="DepthVertices"/>.</summary>
    internal ReadOnlySpan<int> Indices => CollectionsMarshal.AsSpan(_indices);

    internal void Clear()
    {
        _items.Clear();
        _vertices.Clear();
        _indices.Clear();
        _depthVertices.Clear();
        Clip = null;
    }

    /// <summary>Begins what a camera sees of the world. Without meshes nothing can hide a sprite, and no depth is needed.</summary>
    internal void BeginWorld(in View view, bool hasMeshes)
    {
        _view = view;
        _hasMeshes = hasMeshes;
        _isDepthCleared = false;
    }

    /// <summary>Among meshes, the flat triangles that follow lie at the depth of this drawable.</summary>
    internal void BeginDrawable(IDrawable drawable) => _toClip = _hasMeshes ? _view.PixelsToClip(drawable.Bounds.Center) : null;

    /// <summary>
    /// The transform from an object's own x and y to the flat triangles that follow. A plane that needs projecting is laid out
    /// upright, at about its size on the screen, and projected as its triangles are added.
    /// </summary>
    internal Matrix3x2 BeginPlane(Transform plane)
    {
        if ((_view.IsOrthographic && !_hasMeshes) || !_view.NeedsProjecting(plane.ToWorld))
            return _view.PlaneToWindow(plane.ToWorld);
        float scale = MathF.Max(_view.PixelsPerUnitOf(plane.ToWorld), 1);
        _toClip = Matrix4x4.CreateScale(1 / scale) * plane.ToWorld * _view.ToClip();
        return Matrix3x2.CreateScale(scale);
    }

    internal void EndWorld() => _toClip = null;

    /// <summary>Adds triangles with depth; the indices count from the first of these vertices.</summary>
    internal void Add(
        FerrowObject source,
        Texture? texture,
        ReadOnlySpan<DepthVertex> vertices,
        ReadOnlySpan<int> indices,
        DepthMode depth
    )
    {
        if (indices.IsEmpty)
            return;
        int firstVertex = _depthVertices.Count;
        _depthVertices.AddRange(vertices);
        AddDepthItem(source, texture, firstVertex, indices, depth, null, null);
    }

    /// <summary>Adds triangles, unless their texture is destroyed; the indices count from the first of these vertices.</summary>
    internal void Add(
        FerrowObject? source,
        Texture? texture,
        ReadOnlySpan<DrawVertex> vertices,
        ReadOnlySpan<int> indices,
        Rect? clip = null,
        string? text = null
    )
    {
        if (indices.IsEmpty || texture is { IsDestroyed: true })
            return;
        if (_toClip is { } toClip)
        {
            int firstVertex = _depthVertices.Count;
            foreach (DrawVertex vertex in vertices)
                _depthVertices.Add(new DepthVertex(Vector4.Transform(vertex.Position, toClip), vertex.Coordinate, vertex.Color));
            AddDepthItem(source, texture, firstVertex, indices, DepthMode.Test, clip, text);
            return;
        }
        int firstIndex = AddIndices(indices, _vertices.Count);
        _vertices.AddRange(vertices);
        _items.Add(new DrawItem(source, texture, Around(vertices), text, firstIndex, indices.Length, Overlap(Clip, clip)));
    }

    /// <summary>Copies an item without depth from another list.</summary>
    internal void Add(DrawList other, in DrawItem item)
    {
        ReadOnlySpan<int> indices = other.Indices.Slice(item.FirstIndex, item.IndexCount);
        int first = int.MaxValue;
        int last = 0;
        foreach (int index in indices)
        {
            first = Math.Min(first, index);
            last = Math.Max(last, index);
        }

        int firstIndex = _indices.Count,
            offset = _vertices.Count - first;
        _vertices.AddRange(other.Vertices[first..(last + 1)]);
        foreach (int index in indices)
            _indices.Add(index + offset);
        _items.Add(item with { FirstIndex = firstIndex });
    }

    /// <summary>Adds an axis-aligned rectangle of one colour.</summary>
    internal void AddArea(FerrowObject? source, Rect area, Color color) =>
        AddQuad(source, null, area, Matrix3x2.Identity, default, color);

    /// <summary>Adds a textured quad: see <see cref="DrawVertex.WriteQuad"/>.</summary>
    internal void AddQuad(
        FerrowObject? source,
        Texture? texture,
        Rect area,
        in Matrix3x2 toWindow,
        Rect part,
        Color color,
        Rect? clip = null
    )
    {
        Span<DrawVertex> corners = stackalloc DrawVertex[4];
        DrawVertex.WriteQuad(corners, area, toWindow, part, Pack(color));
        AddQuads(source, texture, corners, clip);
    }

    /// <summary>Adds any number of quads with one texture.</summary>
    internal void AddQuads(
        FerrowObject? source,
        Texture? texture,
        ReadOnlySpan<DrawVertex> vertices,
        Rect? clip = null,
        string? text = null
    )
    {
        int count = vertices.Length / 4 * 6;
        if (_quads.Length < count)
            _quads = [.. Enumerable.Range(0, count * 2).Select(static i => _quads[i % 6] + i / 6 * 4)];
        Add(source, texture, vertices, _quads.AsSpan(0, count), clip, text);
    }

    /// <summary>Packs a colour into the vertex format.</summary>
    internal static uint Pack(Color color)
    {
        float a = Math.Clamp(color.A, 0, 1);
        return Byte(color.R * a) | Byte(color.G * a) << 8 | Byte(color.B * a) << 16 | Byte(a) << 24;
    }

    /// <summary>The intersection of two clip rectangles; null if neither is set.</summary>
    internal static Rect? Overlap(Rect? a, Rect? b)
    {
        if (a is not { } first || b is not { } second)
            return a ?? b;
        float left = MathF.Max(first.X, second.X),
            low = MathF.Max(first.Y, second.Y);
        float right = MathF.Min(first.X + first.Width, second.X + second.Width),
            high = MathF.Min(first.Y + first.Height, second.Y + second.Height);
        return new Rect(left, low, MathF.Max(right - left, 0), MathF.Max(high - low, 0));
    }

    /// <summary>The axis-aligned bounding box of these vertices.</summary>
    internal static Rect Around(ReadOnlySpan<DrawVertex> vertices)
    {
        Vector2 low = vertices[0].Position,
            high = low;
        foreach (DrawVertex vertex in vertices)
        {
            low = Vector2.Min(low, vertex.Position);
            high = Vector2.Max(high, vertex.Position);
        }
        return new Rect(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    /// <summary>The axis-aligned bounding box of a transformed area, in window pixels.</summary>
    internal static Rect Around(Rect area, in Matrix3x2 toWindow)
    {
        Vector2 center = Vector2.Transform(new Vector2(area.X + area.Width / 2, area.Y + area.Height / 2), toWindow);
        float width = MathF.Abs(toWindow.M11 * area.Width) + MathF.Abs(toWindow.M21 * area.Height);
        float height = MathF.Abs(toWindow.M12 * area.Width) + MathF.Abs(toWindow.M22 * area.Height);
        return new Rect(center.X - width / 2, center.Y - height / 2, width, height);
    }

    /// <summary>The upright area around those of the corners that lie beyond the near plane.</summary>
    private static Rect Around(ReadOnlySpan<DepthVertex> vertices)
    {
        var low = new Vector2(float.MaxValue);
        var high = new Vector2(float.MinValue);
        foreach (DepthVertex vertex in vertices)
        {
            if (vertex.Position.Z < 0)
                continue;
            Vector2 pixel = vertex.Position.AsVector2() / vertex.Position.W;
            low = Vector2.Min(low, pixel);
            high = Vector2.Max(high, pixel);
        }
        return low.X > high.X ? default : new Rect(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    private void AddDepthItem(
        FerrowObject? source,
        Texture? texture,
        int firstVertex,
        ReadOnlySpan<int> indices,
        DepthMode depth,
        Rect? clip,
        string? text
    )
    {
        Rect area = Around(DepthVertices[firstVertex..]);
        var item = new DrawItem(
            source,
            texture,
            area,
            text,
            AddIndices(indices, firstVertex),
            indices.Length,
            Overlap(Clip, clip)
        );
        _items.Add(item with { Depth = depth, ClearsDepth = !_isDepthCleared });
        _isDepthCleared = true;
    }

    /// <summary>Returns the place of the first one.</summary>
    private int AddIndices(ReadOnlySpan<int> indices, int firstVertex)
    {
        int firstIndex = _indices.Count;
        CollectionsMarshal.SetCount(_indices, firstIndex + indices.Length);
        Span<int> added = CollectionsMarshal.AsSpan(_indices)[firstIndex..];
        for (int i = 0; i < indices.Length; i++)
            added[i] = firstVertex + indices[i];
        return firstIndex;
    }

    private static uint Byte(float share) => (uint)(Math.Clamp(share, 0, 1) * 255 + 0.5f);
}

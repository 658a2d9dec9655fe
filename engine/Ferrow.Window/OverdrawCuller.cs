using System.Runtime.InteropServices;

namespace Ferrow.Window;

/// <summary>
/// Reduces overdraw, which is nearly all that a frame costs on a software renderer. The window is divided into tiles; going from
/// front to back, each large sprite loses the tiles in which it is transparent or hidden behind an opaque one. The picture stays
/// the same.
/// </summary>
/// <param name="alphaMapOf">Gives null for a texture that is opaque all over.</param>
internal sealed class OverdrawCuller(Func<Texture?, AlphaMap?> alphaMapOf)
{
    private const int TileSize = 32;
    private const float SmallestArea = 16 * TileSize * TileSize; // below this, cutting costs more than it saves

    private readonly DrawList _culled = new();
    private readonly List<Rect> _parts = []; // of the current item
    private readonly List<DrawVertex> _corners = []; // of the parts of all items
    private readonly List<Range?> _cornersOfItem = []; // null for an item that stays whole
    private bool[] _isHidden = [];
    private int _columns;
    private int _rows;

    /// <summary>A list that draws the same picture in a window of this size. It is valid until the next call.</summary>
    public DrawList Cull(DrawList list, int width, int height)
    {
        // With a depth test, a later item is not always in front.
        if (!list.DepthVertices.IsEmpty)
            return list;

        Begin(width, height, list.Items.Length);
        for (int i = list.Items.Length - 1; i >= 0; i--)
            _cornersOfItem[i] = Cut(list, list.Items[i], new Rect(0, 0, width, height));

        _culled.Clear();
        for (int i = 0; i < list.Items.Length; i++)
        {
            DrawItem item = list.Items[i];
            if (_cornersOfItem[i] is { } corners)
                _culled.AddQuads(item.Source, item.Texture, CollectionsMarshal.AsSpan(_corners)[corners], item.Clip);
            else
                _culled.Add(list, item);
        }
        return _culled;
    }

    private void Begin(int width, int height, int itemCount)
    {
        _columns = (width + TileSize - 1) / TileSize;
        _rows = (height + TileSize - 1) / TileSize;
        if (_isHidden.Length != _columns * _rows)
            _isHidden = new bool[_columns * _rows];
        Array.Clear(_isHidden);
        _corners.Clear();
        CollectionsMarshal.SetCount(_cornersOfItem, itemCount);
    }

    /// <summary>Adds the corners of an item's visible parts, and returns where they are.</summary>
    private Range? Cut(DrawList list, in DrawItem item, Rect window)
    {
        Rect area = Overlap(item.Area, window);
        if (area.Width * area.Height is not >= SmallestArea || UprightQuad.From(list, item) is not { } quad)
            return null;

        _parts.Clear();
        int endRow = Math.Min((int)MathF.Ceiling((area.Y + area.Height) / TileSize), _rows);
        for (int row = (int)area.Y / TileSize; row < endRow; row++)
            CutRow(item, quad, area, row, window);

        int first = _corners.Count;
        CollectionsMarshal.SetCount(_corners, first + _parts.Count * 4);
        for (int i = 0; i < _parts.Count; i++)
            quad.WritePart(CollectionsMarshal.AsSpan(_corners)[(first + i * 4)..], Overlap(_parts[i], item.Area));
        return first.._corners.Count;
    }

    /// <summary>Adds the runs of visible tiles in a row, and marks the tiles that the item hides.</summary>
    private void CutRow(in DrawItem item, in UprightQuad quad, Rect area, int row, Rect window)
    {
        AlphaMap? map = alphaMapOf(item.Texture);
        bool canHide = quad.Color >> 24 == 255 && item.Clip is null;
        int runStart = (int)area.X / TileSize;
        int endColumn = Math.Min((int)MathF.Ceiling((area.X + area.Width) / TileSize), _columns);
        for (int column = runStart; column < endColumn; column++)
        {
            ref bool isHidden = ref _isHidden[row * _columns + column];
            Rect tile = Overlap(new Rect(column * TileSize, row * TileSize, TileSize, TileSize), window);
            Rect part = Overlap(tile, item.Area);
            Coverage coverage = map is null ? Coverage.Opaque : quad.CoverageOf(part, item.Texture!, map);
            if (isHidden || coverage == Coverage.Empty)
            {
                AddRun(runStart, column, row);
                runStart = column + 1;
            }
            else
            {
                isHidden = canHide && coverage == Coverage.Opaque && part == tile;
            }
        }
        AddRun(runStart, endColumn, row);
    }

    /// <summary>A run extends a part of the same width below it: few large quads are cheaper than many thin ones.</summary>
    private void AddRun(int firstColumn, int endColumn, int row)
    {
        if (endColumn <= firstColumn)
            return;
        var run = new Rect(firstColumn * TileSize, row * TileSize, (endColumn - firstColumn) * TileSize, TileSize);
        foreach (ref Rect part in CollectionsMarshal.AsSpan(_parts))
        {
            if (part.X != run.X || part.Width != run.Width || part.Y + part.Height != run.Y)
                continue;
            part = part with { Height = part.Height + TileSize };
            return;
        }
        _parts.Add(run);
    }

    private static Rect Overlap(Rect a, Rect b) => DrawList.Overlap(a, b)!.Value;
}

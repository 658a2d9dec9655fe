namespace Ferrow.Window;

/// <summary>
/// A coarse grid over a texture that tells where it is fully transparent and where fully opaque. It is kept as summed-area tables,
/// so that an area of any size is answered in constant time.
/// </summary>
internal sealed class AlphaMap
{
    private const int CellSize = 16;
    private const uint LeastOpaque = 0xFF000000;

    private readonly int _columns;
    private readonly int _rows;

    // At each grid corner, the counts of the cells below and to the left of it
    private readonly (int Visible, int Opaque)[] _sums;

    /// <param name="pixels">With premultiplied alpha, in rows from the bottom.</param>
    public AlphaMap(ReadOnlySpan<uint> pixels, int width)
    {
        int height = pixels.Length / width;
        _columns = (width + CellSize - 1) / CellSize;
        _rows = (height + CellSize - 1) / CellSize;
        _sums = new (int, int)[(_columns + 1) * (_rows + 1)];
        for (int row = 0; row < _rows; row++)
        {
            ReadOnlySpan<uint> band = pixels[(row * CellSize * width)..(Math.Min((row + 1) * CellSize, height) * width)];
            int visible = 0;
            int opaque = 0;
            for (int column = 0; column < _columns; column++)
            {
                Coverage cell = Classify(band, width, column * CellSize);
                visible += cell == Coverage.Empty ? 0 : 1;
                opaque += cell == Coverage.Opaque ? 1 : 0;
                (int visibleBelow, int opaqueBelow) = SumAt(column + 1, row);
                SumAt(column + 1, row + 1) = (visibleBelow + visible, opaqueBelow + opaque);
            }
        }
    }

    /// <summary>The coverage of an area given in texels. Beyond the edges the texture goes on as at the edge.</summary>
    public Coverage Of(float left, float bottom, float right, float top)
    {
        int firstColumn = CellAt(left, _columns);
        int firstRow = CellAt(bottom, _rows);
        int endColumn = CellAt(right, _columns) + 1;
        int endRow = CellAt(top, _rows) + 1;
        (int Visible, int Opaque) all = SumAt(endColumn, endRow),
            beside = SumAt(firstColumn, endRow),
            below = SumAt(endColumn, firstRow),
            corner = SumAt(firstColumn, firstRow);
        if (all.Visible - beside.Visible - below.Visible + corner.Visible == 0)
            return Coverage.Empty;
        int opaque = all.Opaque - beside.Opaque - below.Opaque + corner.Opaque;
        return opaque == (endColumn - firstColumn) * (endRow - firstRow) ? Coverage.Opaque : Coverage.Partial;
    }

    private ref (int Visible, int Opaque) SumAt(int column, int row) => ref _sums[row * (_columns + 1) + column];

    private static int CellAt(float texel, int count) => Math.Clamp((int)texel / CellSize, 0, count - 1);

    private static Coverage Classify(ReadOnlySpan<uint> band, int width, int left)
    {
        uint any = 0;
        uint every = uint.MaxValue;
        int length = Math.Min(CellSize, width - left);
        for (int start = left; start < band.Length; start += width)
        {
            foreach (uint pixel in band.Slice(start, length))
            {
                any |= pixel;
                every &= pixel;
            }
        }
        if (any == 0)
            return Coverage.Empty;
        return every >= LeastOpaque ? Coverage.Opaque : Coverage.Partial;
    }
}

/// <summary>What an area of a texture does to the pixels behind it.</summary>
internal enum Coverage
{
    Empty,
    Partial,
    Opaque,
}

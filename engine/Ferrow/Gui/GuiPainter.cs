using System.Numerics;
using System.Runtime.InteropServices;

namespace Ferrow;

/// <summary>Collects what components draw in a frame's GUI pass and adds it to the draw list, sorted by depth.</summary>
internal sealed class GuiPainter
{
    private readonly DrawList _drawn = new();
    private readonly List<Entry> _entries = [];
    private readonly List<(Vector2 Corner, Rect? Clip)> _outerGroups = [];
    private readonly List<TextBlock> _texts = []; // cached between frames: the n-th text is usually unchanged
    private Vector2 _corner;
    private int _textCount;
    private int _callCount;

    public GuiPainter() => Column = new GuiColumn(this);

    public Color Color { get; set; }
    public int Depth { get; set; }
    public Matrix3x2 Matrix { get; set; }
    public GuiColumn Column { get; }

    /// <summary>Resets the settings to their defaults for the next component.</summary>
    public void BeginComponent()
    {
        Color = new Color(1, 1, 1);
        Depth = 0;
        Matrix = Matrix3x2.Identity;
        _corner = default;
        _drawn.Clip = null;
        _outerGroups.Clear();
        Column.Begin(new Rect(0, 0, Screen.Width, Screen.Height));
    }

    /// <summary>Adds everything to the draw list, highest depth first, and clears the collection.</summary>
    public void Paint(DrawList list)
    {
        Span<Entry> entries = CollectionsMarshal.AsSpan(_entries);
        entries.Sort();
        foreach (Entry entry in entries)
            list.Add(_drawn, _drawn.Items[entry.Item]);
        _entries.Clear();
        _drawn.Clear();
        _textCount = _callCount = 0;
    }

    public void Draw(Texture texture, Rect area, Fit fit, Rect part)
    {
        if (!texture.Alive() || Color.A <= 0)
            return;
        Vector2 size = new(MathF.Abs(part.Width) * texture.Width, MathF.Abs(part.Height) * texture.Height);
        if (size.X * size.Y == 0 || area.Width * area.Height == 0)
            return;
        // Above 1 the texture is too wide for the area, below 1 too narrow.
        float excess = size.X / size.Y / MathF.Abs(area.Width / area.Height);
        if (fit == Fit.Inside)
            area = Shrink(area, MathF.Min(excess, 1), MathF.Min(1 / excess, 1));
        if (fit == Fit.Crop)
            part = Shrink(part, MathF.Min(1 / excess, 1), MathF.Min(excess, 1));
        Fill(area, texture, part, Color, NextCall());
    }

    public void Text(Rect area, string text, in TextStyle style)
    {
        if (Color.A <= 0)
            return;
        if (_textCount == _texts.Count)
            _texts.Add(new TextBlock());
        TextBlock block = _texts[_textCount++];
        block.Set(text, style, new Vector2(area.Width, area.Height));
        block.Paint(_drawn, null, new Matrix3x2(1, 0, 0, -1, area.X, area.Y + area.Height) * ToWindow, Color);
        Note(NextCall());
    }

    public void BeginGroup(Rect area)
    {
        _outerGroups.Add((_corner, _drawn.Clip));
        _drawn.Clip = DrawList.Overlap(_drawn.Clip, InWindow(area));
        _corner += new Vector2(area.X, area.Y);
    }

    public void EndGroup()
    {
        if (_outerGroups.Count == 0)
            throw new InvalidOperationException("No GUI group has begun.");
        (_corner, _drawn.Clip) = _outerGroups[^1];
        _outerGroups.RemoveAt(_outerGroups.Count - 1);
    }

    /// <summary>Reserves a position in the draw order for something that is drawn later, once its size is known.</summary>
    public int NextCall() => _callCount++;

    /// <summary>Fills an area at a given position in the draw order.</summary>
    public void Fill(Rect area, Texture? texture, Rect part, Color color, int call)
    {
        // GUI coordinates run downwards and texture coordinates upwards, so the texture is flipped.
        _drawn.AddQuad(null, texture, area, ToWindow, part with { Y = part.Y + part.Height, Height = -part.Height }, color);
        Note(call);
    }

    /// <summary>The pixels that an area covers, counted from the window's bottom left.</summary>
    public Rect InWindow(Rect area) => DrawList.Around(area, ToWindow);

    /// <summary>The transform from the current group's coordinates (y down) to window pixels (y up).</summary>
    private Matrix3x2 ToWindow => Matrix3x2.CreateTranslation(_corner) * Matrix * new Matrix3x2(1, 0, 0, -1, 0, Screen.Height);

    /// <summary>Records what was drawn since the last entry.</summary>
    private void Note(int call)
    {
        while (_entries.Count < _drawn.Items.Length)
            _entries.Add(new Entry(Depth, call, _entries.Count));
    }

    private static Rect Shrink(Rect area, float x, float y) =>
        new(area.X + area.Width * (1 - x) / 2, area.Y + area.Height * (1 - y) / 2, area.Width * x, area.Height * y);

    private readonly record struct Entry(int Depth, int Call, int Item) : IComparable<Entry>
    {
        public int CompareTo(Entry other)
        {
            if (Depth != other.Depth)
                return other.Depth.CompareTo(Depth);
            return Call != other.Call ? Call.CompareTo(other.Call) : Item.CompareTo(other.Item);
        }
    }
}

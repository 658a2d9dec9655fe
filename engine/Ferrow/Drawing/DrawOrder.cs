using System.Runtime.InteropServices;

namespace Ferrow;

/// <summary>
/// Sorts what a camera sees into draw order: by sorting layer, then order, then far to near, then creation order. A sorting group
/// is one entry, sorted separately inside.
/// </summary>
internal sealed class DrawOrder
{
    private readonly List<Entry> _entries = [];

    public bool IsEmpty => _entries.Count == 0;

    public void Add(IDrawable drawable, float depth, long sequence) =>
        _entries.Add(new Entry(drawable.LayerIndex, drawable.Order, depth, sequence, drawable, null));

    public void Add(SortingGroup group, float depth) =>
        _entries.Add(new Entry(group.LayerIndex, group.Order, depth, group.Sequence, null, group.Members));

    /// <summary>Draws everything and clears the entries.</summary>
    public void Paint(DrawList list, Camera camera)
    {
        CollectionsMarshal.AsSpan(_entries).Sort();
        foreach (Entry entry in _entries)
        {
            if (entry.Drawable is { } drawable)
            {
                list.BeginDrawable(drawable);
                drawable.Paint(list, camera);
            }
            entry.Group?.Paint(list, camera);
        }
        _entries.Clear();
    }

    private readonly record struct Entry(int Layer, int Order, float Depth, long Sequence, IDrawable? Drawable, DrawOrder? Group)
        : IComparable<Entry>
    {
        public int CompareTo(Entry other)
        {
            if (Layer != other.Layer)
                return Layer.CompareTo(other.Layer);
            if (Order != other.Order)
                return Order.CompareTo(other.Order);
            if (Depth != other.Depth)
                return other.Depth.CompareTo(Depth);
            return Sequence.CompareTo(other.Sequence);
        }
    }
}

using System.Numerics;

namespace Ferrow;

/// <summary>Finds the pieces of a collider whose bounding boxes meet another box, without a look at each of them.</summary>
internal sealed class PieceTree
{
    // A node comes before all that is below it, and knows the node that follows those.
    private Node[] _nodes = [];

    /// <summary>The box around all pieces; there must be one.</summary>
    public Bounds Bounds => Bounds.Between(_nodes[0].Low, _nodes[0].High);

    /// <summary>Divides the pieces by their place. This takes a while, and still serves after the collider has moved.</summary>
    public void Divide(ReadOnlySpan<Convex> pieces)
    {
        int[] order = new int[pieces.Length];
        for (int i = 0; i < order.Length; i++)
            order[i] = i;
        _nodes = new Node[Math.Max(0, pieces.Length * 2 - 1)];
        if (order.Length > 0)
            Divide(pieces, order, 0);
    }

    /// <summary>Takes the present bounding boxes of the pieces that were divided.</summary>
    public void Measure(ReadOnlySpan<Convex> pieces)
    {
        for (int i = _nodes.Length - 1; i >= 0; i--)
        {
            ref Node node = ref _nodes[i];
            if (node.Piece >= 0)
            {
                node.Low = pieces[node.Piece].Low;
                node.High = pieces[node.Piece].High;
                continue;
            }
            ref readonly Node first = ref _nodes[i + 1];
            ref readonly Node second = ref _nodes[first.Next];
            node.Low = Vector3.Min(first.Low, second.Low);
            node.High = Vector3.Max(first.High, second.High);
        }
    }

    /// <summary>The next piece that meets the box; false after the last one. The position begins at 0.</summary>
    public bool Find(Vector3 low, Vector3 high, ref int position, out int piece)
    {
        while (position < _nodes.Length)
        {
            ref readonly Node node = ref _nodes[position];
            bool meets = Vector3.LessThanOrEqualAll(node.Low, high) && Vector3.LessThanOrEqualAll(low, node.High);
            position = meets ? position + 1 : node.Next;
            piece = node.Piece;
            if (meets && piece >= 0)
                return true;
        }
        piece = -1;
        return false;
    }

    private void Divide(ReadOnlySpan<Convex> pieces, Span<int> order, int at)
    {
        int next = at + order.Length * 2 - 1;
        _nodes[at] = new Node { Piece = order.Length == 1 ? order[0] : -1, Next = next };
        if (order.Length == 1)
            return;

        Vector3 low = new(float.PositiveInfinity);
        Vector3 high = -low;
        foreach (int piece in order)
        {
            low = Vector3.Min(low, pieces[piece].Low);
            high = Vector3.Max(high, pieces[piece].High);
        }
        Vector3 size = high - low;
        int axis =
            size.X >= size.Y && size.X >= size.Z ? 0
            : size.Y >= size.Z ? 1
            : 2;
        float[] places = new float[order.Length];
        for (int i = 0; i < places.Length; i++)
            places[i] = pieces[order[i]].Low[axis] + pieces[order[i]].High[axis];
        places.AsSpan().Sort(order);
        int half = order.Length / 2;
        Divide(pieces, order[..half], at + 1);
        Divide(pieces, order[half..], at + half * 2);
    }

    private struct Node
    {
        public Vector3 Low;
        public Vector3 High;
        public int Next;
        public int Piece; // -1 where the node holds others
    }
}

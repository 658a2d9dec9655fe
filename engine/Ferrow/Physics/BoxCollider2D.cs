using System.Numerics;

namespace Ferrow;

/// <summary>A rectangular collider that rotates with its object.</summary>
public class BoxCollider2D : OutlineCollider2D
{
    private Vector2 _size = Vector2.One;

    /// <summary>Width and height, before its object's scale.</summary>
    public Vector2 Size
    {
        get => _size;
        set
        {
            if (_size == value)
                return;
            _size = value;
            Reshape();
        }
    }

    private protected override void FillOutline()
    {
        Vector2 half = _size / 2;
        Outline.Add([
            ToWorld(-half),
            ToWorld(new Vector2(-half.X, half.Y)),
            ToWorld(half),
            ToWorld(new Vector2(half.X, -half.Y)),
        ]);
    }
}

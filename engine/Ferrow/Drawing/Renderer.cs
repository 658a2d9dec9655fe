using System.Numerics;

namespace Ferrow;

/// <summary>
/// Shows something at its object's place. Within a camera's picture the sorting layer decides what lies in front, then the
/// order, then the distance, then the age.
/// </summary>
public abstract class Renderer : Component, IDrawable
{
    private SortingLayer _layer;
    private long _seenIn = -1;

    /// <summary>One of the project's sorting layers.</summary>
    public string SortingLayer
    {
        get => _layer.Name;
        set => _layer.Name = value;
    }

    /// <summary>Within the sorting layer a higher one lies in front.</summary>
    public int Order { get; set; }

    /// <summary>The box around what it shows, also while it is off.</summary>
    public Bounds Bounds
    {
        get
        {
            ref readonly Matrix4x4 toWorld = ref Transform.ToWorld;
            Bounds local = LocalBounds;
            Vector3 extents =
                Vector3.Abs(new Vector3(toWorld.M11, toWorld.M12, toWorld.M13)) * local.Extents.X
                + Vector3.Abs(new Vector3(toWorld.M21, toWorld.M22, toWorld.M23)) * local.Extents.Y
                + Vector3.Abs(new Vector3(toWorld.M31, toWorld.M32, toWorld.M33)) * local.Extents.Z;
            return new Bounds(Vector3.Transform(local.Center, toWorld), extents);
        }
    }

    /// <summary>True when some camera had it in view in the last picture.</summary>
    public bool WasSeen => _seenIn == GameRun.Current.Painter.PictureCount;

    int IDrawable.LayerIndex => _layer.Index;

    /// <summary>The box around what it shows, in its object's own space.</summary>
    internal abstract Bounds LocalBounds { get; }

    /// <summary>
    /// Adds its triangles as this camera sees them: <see cref="Camera.PlaneToWindow"/> leads from the object's own x and y
    /// to the window's pixels.
    /// </summary>
    internal abstract void Paint(DrawList list, Camera camera);

    void IDrawable.Paint(DrawList list, Camera camera)
    {
        _seenIn = GameRun.Current.Painter.PictureCount;
        Paint(list, camera);
    }

    internal override void EngineEnable() => GameRun.Current.Painter.Drawables.Join(this);

    internal override void EngineDisable() => GameRun.Current.Painter.Drawables.Leave(this);
}

namespace Ferrow;

/// <summary>
/// Base of the components that draw at their object's position. Draw order is by sorting layer, then order, then distance, then
/// creation order.
/// </summary>
public abstract class Renderer : Component, IDrawable
{
    private SortingLayer _layer;
    private long _seenIn = -1;
    private Material?[] _materials = [];
    private List<Material>? _ownMaterials;

    /// <summary>One of the project's sorting layers.</summary>
    public string SortingLayer
    {
        get => _layer.Name;
        set => _layer.Set(value, this);
    }

    /// <summary>Within the sorting layer, a higher order is drawn in front.</summary>
    public int Order { get; set; }

    /// <summary>Its world bounding box, valid even while it is disabled.</summary>
    public Bounds Bounds => WorldBounds;

    /// <summary>
    /// A copy of the list of materials, which are shared with other renderers. A mesh has one for each submesh; sprites and
    /// text are tinted by the first one's colour.
    /// </summary>
    public Material?[] Materials
    {
        get => [.. _materials];
        set
        {
            _materials = [.. value];
            _ownMaterials?.RemoveAll(own => !_materials.Contains(own));
        }
    }

    /// <summary>The length of <see cref="Materials"/>, without copying the list.</summary>
    public int MaterialCount => _materials.Length;

    /// <summary>True if any camera had it in view in the last frame.</summary>
    public bool WasSeen => _seenIn == GameRun.Current.Painter.FrameCount;

    int IDrawable.LayerIndex => _layer.Index;

    /// <summary>Its bounding box in local space.</summary>
    internal abstract Bounds LocalBounds { get; }

    bool IDrawable.IsProjected => true;

    private protected virtual Bounds WorldBounds => LocalBounds.Transformed(Transform.ToWorld);

    private protected Color Tint => GetMaterial(0)?.Color ?? new Color(1, 1, 1);

    /// <summary>One of <see cref="Materials"/>, without copying the list; null when there is none at this index.</summary>
    public Material? GetMaterial(int index) => index >= 0 && index < _materials.Length ? _materials[index].OrNull() : null;

    /// <summary>A material that only this renderer uses: the first call replaces the shared one by a copy.</summary>
    public Material? GetOwnMaterial(int index)
    {
        if (GetMaterial(index) is not { } material)
            return null;
        _ownMaterials ??= [];
        if (_ownMaterials.Contains(material))
            return material;
        _ownMaterials.Add(material.Copy());
        return _materials[index] = _ownMaterials[^1];
    }

    /// <summary>
    /// Adds its triangles as this camera sees them; <see cref="DrawList.BeginPlane"/> gives the transform from local x and y to
    /// window pixels.
    /// </summary>
    internal abstract void Paint(DrawList list, Camera camera);

    void IDrawable.Paint(DrawList list, Camera camera)
    {
        _seenIn = GameRun.Current.Painter.FrameCount;
        Paint(list, camera);
    }

    internal override void EngineEnable() => GameRun.Current.Painter.Drawables.Join(this);

    internal override void EngineDisable() => GameRun.Current.Painter.Drawables.Leave(this);
}

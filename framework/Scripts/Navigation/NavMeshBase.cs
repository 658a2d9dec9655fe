namespace TLW;

/// <summary>The base of objects that describe walkable ground. Their 3D geometry is normally neither drawn nor solid.</summary>
public class NavMeshBase : RegisteredComponent
{
    public bool disableRenderer = true;
    public bool ignoreCollisions = true; // other colliders pass through this one

    private MeshRenderer? _meshRenderer;

    public Collider3D? Collider
    {
        get => field.OrNull();
        private set;
    }

    public override void OnWake() => BaseAwake();

    public void Hide() => _meshRenderer.OrNull()?.Enabled = false;

    /// <summary>Draws the collider's own mesh, so that what is seen is what is walked on.</summary>
    public void Show()
    {
        if (!_meshRenderer.Alive())
            return;
        _meshRenderer.Enabled = true;
        if (GameObject.Get<MeshCollider3D>()?.Mesh is { } mesh)
            _meshRenderer.Mesh = mesh;
    }

    /// <param name="allColliders">Null for every collider in the open scenes.</param>
    public void IgnoreNavMeshCollisions(List<Collider3D>? allColliders = null)
    {
        if (!ignoreCollisions || Collider is not { IsActiveAndEnabled: true, IsTrigger: false, IsTerrain: false } own)
            return;
        if (allColliders is null)
            Scenes.FindAll(allColliders = []);
        foreach (Collider3D other in allColliders)
        {
            if (other != own && other is { IsActiveAndEnabled: true, IsTrigger: false })
                Physics3D.Ignore(own, other);
        }
    }

    protected void BaseAwake()
    {
        Collider = GameObject.Get<Collider3D>();
        _meshRenderer = GameObject.Get<MeshRenderer>();
        if (disableRenderer)
            Hide();
    }
}

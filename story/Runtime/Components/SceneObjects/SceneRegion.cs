namespace Corvel;

/// <summary>An area whose hotspots a story command can switch together. Its collider is kept off, out of physics and clicks.</summary>
public sealed class SceneRegion : Component
{
    /// <summary>The collider on this object, unless another is given.</summary>
    public Collider2D? regionCollider;

    private Collider2D Collider => regionCollider ??= Find.Component<Collider2D>(GameObject);

    public override void OnWake() => Collider.Enabled = false;

    public List<Hotspot> GetHotspotsInRegion(bool ensureRememberComponent)
    {
        Bounds bounds = GetBounds();
        List<Hotspot> candidates = App.IsPlaying ? RuntimeGameState.SceneHotspots : Find.ObjectsInHierarchy<Hotspot>(false);
        List<Hotspot> inside = candidates.FindAll(hotspot =>
            hotspot.Alive()
            && !MetadataTagger.Check(hotspot, tags => tags.hotspotIgnoreRegions || tags.isPlayerHotspot)
            && bounds.Contains(hotspot.Transform.Position)
        );
        if (ensureRememberComponent)
            inside.ForEach(hotspot => hotspot.EnsureComponent<RememberHotspot>());
        return inside;
    }

    public bool checkIsPlayerInRegion() => GetBounds().Contains(PlayerUtils.CurrentPlayer.Transform.Position);

    // A collider has bounds only while it is on.
    private Bounds GetBounds()
    {
        Collider.Enabled = true;
        Bounds bounds = Collider.Bounds;
        Collider.Enabled = false;
        return bounds;
    }
}

namespace Ferrow;

/// <summary>
/// Keeps everything on and below its object together: among themselves they are sorted as usual, and nothing from outside
/// comes between them. To all others they stand where the group stands.
/// </summary>
public sealed class SortingGroup : Component
{
    private SortingLayer _layer;

    public string SortingLayer
    {
        get => _layer.Name;
        set => _layer.Set(value, this);
    }
    public int Order { get; set; }

    internal int LayerIndex => _layer.Index;

    /// <summary>What the camera that is drawing at the moment sees of the group.</summary>
    internal DrawOrder Members { get; } = new();

    /// <summary>The innermost group that holds this object, if any.</summary>
    internal static SortingGroup? Around(Transform? at)
    {
        for (; at is not null; at = at.Parent)
            if (at.GameObject.Get<SortingGroup>() is { IsOn: true } group)
                return group;
        return null;
    }

    internal override void EngineEnable() => GameRun.Current.Painter.GroupCount++;

    internal override void EngineDisable() => GameRun.Current.Painter.GroupCount--;
}

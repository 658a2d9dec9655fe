namespace Ferrow;

/// <summary>
/// Sorts the renderers on its object and children as one unit: they are sorted among themselves as usual, and nothing from
/// outside is drawn between them.
/// </summary>
public sealed class SortingGroup : Component
{
    private SortingLayer _layer;

    /// <summary>The sorting layer of the group as a whole.</summary>
    public string SortingLayer
    {
        get => _layer.Name;
        set => _layer.Set(value, this);
    }

    /// <summary>Within the sorting layer, a higher order is drawn in front.</summary>
    public int Order { get; set; }

    internal int LayerIndex => _layer.Index;

    /// <summary>The members visible to the camera that is currently drawing.</summary>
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

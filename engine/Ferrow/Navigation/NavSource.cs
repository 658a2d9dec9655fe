namespace Ferrow;

/// <summary>Makes the 3D colliders of its object part of the <see cref="NavMesh"/>: as ground (boxes and meshes) or as an obstacle.</summary>
public class NavSource : Component
{
    /// <summary>An obstacle is cut out of the mesh; otherwise the colliders are ground.</summary>
    public bool IsObstacle { get; set; }

    internal override void EngineEnable() => GameRun.Current.Navigation.Sources.Join(this);

    internal override void EngineDisable() => GameRun.Current.Navigation.Sources.Leave(this);
}

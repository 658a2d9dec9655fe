namespace TLW;

/// <summary>Cuts its object's collider out of the engine's baked <see cref="NavMesh"/>.</summary>
public class StaticObstacle : NavMeshSegment
{
    private protected override bool IsObstacle => true;
}

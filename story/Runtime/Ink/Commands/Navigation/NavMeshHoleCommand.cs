namespace Corvel;

/// <summary><c>$navMeshHole(polygon, add|remove)</c> cuts a hole into the walkable area or closes it.</summary>
public sealed class NavMeshHoleCommand : InkCommand
{
    private PolygonCollider2D _hole = null!;
    private bool _isAdd;

    protected override void BindInk()
    {
        _hole = NextRequiredComponent<PolygonCollider2D>();
        _isAdd = NextAddRemove();
    }

    protected override float RunInk(ActionCustomRunInk inkAction) =>
        Queue(
            inkAction,
            _isAdd ? ActionNavMesh.CreateNew_AddNavMeshHole(_hole) : ActionNavMesh.CreateNew_RemoveNavMeshHole(_hole)
        );
}

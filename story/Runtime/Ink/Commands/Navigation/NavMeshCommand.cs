namespace Corvel;

/// <summary><c>$navMesh(navMesh)</c> changes the area in which characters can walk.</summary>
public sealed class NavMeshCommand : InkCommand
{
    private NavigationMesh _navMesh = null!;

    protected override void BindInk() => _navMesh = NextRequiredComponent<NavigationMesh>();

    protected override float RunInk(ActionCustomRunInk inkAction) =>
        Queue(inkAction, ActionNavMesh.CreateNew_ChangeDefaultNavMesh(_navMesh));
}

namespace TLW;

/// <summary>Marks its object's collider as ground for the engine's baked <see cref="NavMesh"/>, and as a place to click on.</summary>
public class NavMeshSegment : NavMeshBase
{
    private protected virtual bool IsObstacle => false;

    public override void OnWake()
    {
        BaseAwake();
        if (GameObject.Get<NavSource>() is null)
            GameObject.Add<NavSource>().IsObstacle = IsObstacle;
    }

    /// <summary>The scene's settings may wake after this component.</summary>
    public override void OnReady()
    {
        base.OnReady();
        if (KickStarter.Optional.sceneSettings?.navigationMethod != TLW_NavigationMethod.FerrowNavigation)
            return;
        if (!GameObject.MoveToLayer(KickStarter.settingsManager.navMeshLayer))
            TLWDebug.LogWarning("No 'NavMesh' layer exists - please define one in the Tags Manager.", this);
    }
}

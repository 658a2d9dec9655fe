namespace TLW;

/// <summary>Saves the holes of a 2D navigation mesh, by the constant IDs of their colliders.</summary>
public class RememberNavMesh2D : Remember
{
    private NavigationMesh? NavMesh => GameObject.Get<NavigationMesh>();

    public override string SaveData() =>
        Write(new NavMesh2DData { _linkedIDs = NavMesh is { } navMesh ? ArrayToString(HoleIDs(navMesh)) : null });

    public override void LoadData(string stringData)
    {
        if (NavMesh is not { } navMesh || Read<NavMesh2DData>(stringData) is not { } data)
            return;

        navMesh.polygonColliderHoles.Clear();
        foreach (int holeID in StringToIntArray(data._linkedIDs) ?? [])
        {
            if (GetComponent<PolygonCollider2D>(holeID) is { } hole)
                navMesh.polygonColliderHoles.Add(hole);
        }

        // Any other mesh cuts its holes when it is turned on.
        if (navMesh == KickStarter.sceneSettings.navMesh)
            navMesh.ResetHoles();
    }

    private IEnumerable<int> HoleIDs(NavigationMesh navMesh)
    {
        foreach (PolygonCollider2D hole in navMesh.polygonColliderHoles.Where(hole => hole.Alive()))
        {
            if (hole.GameObject.Get<ConstantID>() is { } holeID)
                yield return holeID.constantID;
            else
                TLWDebug.LogWarning($"Cannot save {Name}'s holes because {hole.Name} has no Constant ID!", this);
        }
    }
}

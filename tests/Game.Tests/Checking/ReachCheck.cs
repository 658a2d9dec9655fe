/*
 * Looks in the open scene for hotspots that cannot be clicked or walked to, and for walkable
 * ground that is badly drawn. Run gives each hotspot outside a character to FindFault, which names
 * the first fault it meets, and then checks the player starts and the outlines of the ground. The
 * hotspots, settings and ground come from the running game's global state, so the scene has to be
 * loaded before Run.
 */
namespace Veskar.Tests;

/// <summary>Checks whether the player can click and reach what the open place has.</summary>
public sealed class ReachCheck(Mistakes mistakes)
{
    private const float FarthestMarker = 0.5f;

    /// <summary>
    /// Read afresh at each use, so it follows the open scene. It is empty without a navigation
    /// mesh, and then neither markers nor starts are reported as off the ground.
    /// </summary>
    private static PolygonCollider2D[] Ground => KickStarter.sceneSettings.navMesh?.PolygonCollider2Ds ?? [];

    public void Run(SceneData place)
    {
        IEnumerable<Hotspot> hotspots = RuntimeGameState.SceneHotspots.Where(hotspot =>
            hotspot.GameObject.Get<TLW.Char>(Scope.Parents) is null
        );
        foreach (Hotspot hotspot in hotspots)
        {
            if (FindFault(hotspot) is { } fault)
                mistakes.Add($"The hotspot {place.Name}.{hotspot.Name} {fault}");
        }
        CheckGround(place);
    }

    /// <summary>
    /// Returns the end of a sentence that Run begins with the hotspot's name, or null if nothing is
    /// wrong. Later faults show only once the earlier ones are gone.
    /// </summary>
    private static string? FindFault(Hotspot hotspot)
    {
        if (hotspot.interactionSource != InteractionSource.CustomScript)
            return "does not run the story's sections: give it \"template\": \"Templates/Hotspot\"";
        if (hotspot.useButtons.Exists(button => button.playerAction == PlayerAction.WalkTo))
            return "has no walkToMarker, so nobody knows where to stand: add a Marker and name it there";

        if (
            hotspot.useButtons.Exists(button => button.playerAction == PlayerAction.WalkToMarker)
            && IsOffGround(hotspot.walkToMarker!)
        )
            return $"sends the player off the ground: move its marker \"{hotspot.walkToMarker!.Name}\" there";

        List<Collider2D> colliders = [];
        hotspot.GameObject.GetAll(colliders);
        Collider2D? collider = colliders.Find(it => it.Enabled);
        // An enabled 3D collider is enough to pass, but the search for a cover needs a 2D one and
        // is skipped then.
        if (collider is null)
            return hotspot.GameObject.Get<Collider3D>() is { Enabled: true }
                ? null
                : "cannot be clicked: give it an enabled collider, such as a BoxCollider2D";
        return FindCover(hotspot, collider) is { } cover
            ? $"cannot be clicked: the collider of \"{cover.Name}\" lies in front; put that object on the layer \"Ignore Raycast\""
            : null;
    }

    /// <summary>The player stops at the ground's edge, which is near enough for a marker just beyond it.</summary>
    private static bool IsOffGround(Marker marker)
    {
        Vector2 position = marker.Position.AsVector2();
        // The nearest polygon decides: a marker 0.4 away from it passes, one 0.6 away does not.
        // The length is tested first because Min throws on an empty array of polygons.
        return Ground.Length > 0 && Ground.Min(polygon => Vector2.Distance(polygon.Closest(position), position)) > FarthestMarker;
    }

    /// <summary>The object that takes the clicks at the hotspot's middle, if that is no hotspot itself.</summary>
    private static GameObject? FindCover(Hotspot hotspot, Collider2D collider)
    {
        // The centre of the bounds can lie outside a bent shape, so the nearest point of the
        // collider is tested instead.
        Vector2 middle = collider.Closest(collider.Bounds.Center.AsVector2());
        int layers = Layers.Mask(KickStarter.settingsManager.hotspotLayer);
        bool isHit = Physics2D.First(
            middle,
            Vector2.Zero,
            KickStarter.settingsManager.hotspotRaycastLength,
            layers,
            out Hit2D hit
        );
        GameObject? front = isHit ? hit.Collider.GameObject : null;
        // The hit may be the hotspot's own collider, which passes because its object has a
        // Hotspot.
        return front is null || front.HasComponent<Hotspot>() || front.Get<TLW.Char>(Scope.Parents) is not null ? null : front;
    }

    private void CheckGround(SceneData place)
    {
        // Unlike a marker, a start gets no tolerance: one of the polygons has to contain it.
        foreach (PlayerStart start in Find.ObjectsInHierarchy<PlayerStart>(throwOnFail: false))
            mistakes.Require(
                Ground.Length == 0 || Array.Exists(Ground, polygon => polygon.Contains(start.Position.AsVector2())),
                $"The start {place.Name}.{start.Name} lies outside the ground: move it there"
            );
        foreach (PolygonCollider2D polygon in Ground)
        {
            // Each path is tested by itself and yields at most one report, for its first crossing.
            for (int path = 0; path < polygon.PathCount; path++)
            {
                if (FindCrossing(polygon.GetPath(path)) is { } corner)
                    mistakes.Add(
                        $"The ground {place.Name}.{polygon.Name} crosses itself after {corner}: list its corners in their order around it"
                    );
            }
        }
    }

    /// <summary>The corner from which an edge leads across another one.</summary>
    private static Vector2? FindCrossing(ReadOnlySpan<Vector2> path)
    {
        for (int i = 0; i < path.Length; i++)
        {
            // Starting at i + 2 skips the edge itself and its next neighbour, and keeps path[i +
            // 1] in range. The modulo closes the outline with the edge from the last corner to the
            // first.
            for (int j = i + 2; j < path.Length; j++)
            {
                if (AreCrossing(path[i], path[i + 1], path[j], path[(j + 1) % path.Length]))
                    return path[i];
            }
        }
        return null;
    }

    /// <summary>Edges that only touch, such as neighbours, do not cross.</summary>
    private static bool AreCrossing(Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        // Each edge must have the other's ends strictly on opposite sides. For the corners (0,0),
        // (1,1), (1,0), (0,1), the first and third edges give -1 * 1 and 1 * -1, so they cross and
        // (0,0) is reported. A shared corner gives 0, which is not below 0.
        return SideOf(a, b, c) * SideOf(a, b, d) < 0 && SideOf(c, d, a) * SideOf(c, d, b) < 0;

        // The cross product: positive to the left of the edge, negative to the right, and 0 on its
        // line.
        static float SideOf(Vector2 from, Vector2 to, Vector2 point)
        {
            Vector2 edge = to - from;
            Vector2 way = point - from;
            return edge.X * way.Y - edge.Y * way.X;
        }
    }
}

using System.Globalization;

namespace TLW;

/// <summary>Finds routes on the engine's baked <see cref="NavMesh"/>. In a scene that has none, characters walk straight.</summary>
public class NavigationEngine_FerrowNavigation : NavigationEngine
{
    private const float SmallestRadius = 0.001f;

    private readonly List<Vector3> _corners = [];

    public override void TurnOn(NavigationMesh navMesh) =>
        TLWDebug.LogWarning(
            $"Cannot enable NavMesh {navMesh.Name} as this scene's Navigation Method is Ferrow Navigation.",
            navMesh
        );

    public override Vector3[] GetPointsArray(Vector3 startPosition, Vector3 targetPosition, Char? _char = null)
    {
        if (NavMesh.IsEmpty)
            return [targetPosition];

        if (!NavMesh.Route(startPosition, targetPosition, _corners))
        {
            // An end that is off the mesh is moved onto it, but never further than the two ends are apart.
            float radius = Vector3.Distance(startPosition, targetPosition);
            NavMesh.Nearest(startPosition, radius, out startPosition);
            if (!(radius > SmallestRadius) || !NavMesh.Nearest(targetPosition, radius, out targetPosition))
            {
                TLWDebug.LogWarning(
                    $"No path could be calculated between {Describe(startPosition)} and {Describe(targetPosition)}"
                );
                return [];
            }
            NavMesh.Route(startPosition, targetPosition, _corners);
        }

        // The first corner is the start.
        return _corners.Count switch
        {
            0 => [targetPosition],
            1 => [_corners[0]],
            _ => [.. _corners.Skip(1)],
        };
    }

    public override Vector3 GetPointNear(Vector3 point, float minDistance, float maxDistance)
    {
        Vector2 circle = Chance.InCircle();
        Vector3 candidate = point + Maths.Direction(new Vector3(circle.X, 0, circle.Y)) * Chance.Float(minDistance, maxDistance);
        return NavMesh.Blocked(point, candidate, out Vector3 border) ? border : candidate;
    }

    private static string Describe(Vector3 point) =>
        string.Create(CultureInfo.InvariantCulture, $"({point.X:F2}, {point.Y:F2}, {point.Z:F2})");
}

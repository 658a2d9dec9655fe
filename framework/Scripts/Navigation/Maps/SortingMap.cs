namespace TLW;

/// <summary>
/// Consecutive areas along its object's forward direction, from the front of a 2D scene to its back. They set the draw order,
/// scale and speed of characters.
/// </summary>
public class SortingMap : RegisteredComponent
{
    private static readonly Comparison<FollowSortingMap> _byScreenPosition = SortByScreenPosition;

    public bool affectSorting = true;
    public SortingMapType mapType = SortingMapType.OrderInLayer;
    public List<SortingArea> sortingAreas = [];

    public bool affectScale;
    public bool affectSpeed = true;

    /// <summary>The scale, in percent, at the start of the first area.</summary>
    public int originScale = 100;
    public SortingMapScaleType sortingMapScaleType;

    /// <summary>
    /// The scale over the whole map: time 0 is its start and 1 the end of the last area; a value of 1 is the natural size.
    /// </summary>
    public Curve? scalingAnimationCurve;

    private readonly List<FollowSortingMap> _neighbours = [];

    public Vector3 GetAreaPosition(int i) => Transform.Position + Transform.Forward * sortingAreas[i].z;

    /// <summary>The scale of characters at a position, in percent.</summary>
    public float GetScale(Vector3 followPosition)
    {
        if (sortingAreas.Count == 0)
            return originScale;
        float distance = GetDistance(followPosition),
            length = sortingAreas[^1].z;
        if (sortingMapScaleType == SortingMapScaleType.AnimationCurve)
        {
            float share = length > 0 ? Math.Clamp(distance / length, 0, 1) : 1;
            return MathF.Max((scalingAnimationCurve?.At(share) ?? 1) * 100, 1);
        }

        if (distance <= 0)
            return originScale;
        float start = 0,
            startScale = originScale;
        foreach (SortingArea area in sortingAreas)
        {
            if (distance < area.z)
                return Maths.Lerp(startScale, area.scale, (distance - start) / (area.z - start));
            start = area.z;
            startScale = area.scale;
        }
        return startScale;
    }

    /// <summary>
    /// Separates the followers in one area by a tiny depth offset, so that the one lower on screen is in front.
    /// </summary>
    public void UpdateSimilarFollowers()
    {
        if (KickStarter.sceneSettings.sharedLayerSeparationDistance <= 0)
            return;
        foreach (SortingArea area in sortingAreas)
        {
            _neighbours.Clear();
            foreach (FollowSortingMap follower in KickStarter.stateHandler.FollowSortingMaps)
            {
                if (follower.GetSortingMap() == this && IsIn(area, follower))
                    _neighbours.Add(follower);
            }
            if (_neighbours.Count > 1)
                _neighbours.Sort(_byScreenPosition);
            for (int i = 0; i < _neighbours.Count; i++)
                _neighbours[i].SetDepth(i);
        }
    }

    public static int SortByScreenPosition(FollowSortingMap a, FollowSortingMap b) =>
        GetScreenHeight(a).CompareTo(GetScreenHeight(b));

    /// <summary>The area that contains a position, clamped to the first and the last.</summary>
    internal SortingArea? GetArea(Vector3 position)
    {
        float distance = GetDistance(position);
        foreach (SortingArea area in sortingAreas)
        {
            if (distance <= area.z)
                return area;
        }
        return sortingAreas is [.., { } last] ? last : null;
    }

    private float GetDistance(Vector3 position) => Vector3.Dot(position - Transform.Position, Transform.Forward);

    private bool IsIn(SortingArea area, FollowSortingMap follower) =>
        mapType == SortingMapType.SortingLayer ? follower.SortingLayer == area.layer : follower.SortingOrder == area.order;

    private static float GetScreenHeight(FollowSortingMap follower) =>
        KickStarter.CameraMain?.WorldToScreen(follower.Transform.Position).Y ?? 0;
}

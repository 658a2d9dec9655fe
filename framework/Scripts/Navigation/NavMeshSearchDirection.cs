namespace TLW;

/// <summary>How a walkable point is searched around a click beside the walkable area.</summary>
public enum NavMeshSearchDirection
{
    StraightDownFromCursor,
    RadiallyOutwardsFromCursor,
}

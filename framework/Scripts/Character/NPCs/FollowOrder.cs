namespace TLW;

/// <summary>Whom an NPC follows, and how: the arguments of <see cref="NPC.FollowAssign"/>. The default value follows nobody.</summary>
internal readonly record struct FollowOrder(
    Char? Target,
    bool TargetIsPlayer,
    float Frequency,
    float Distance,
    float DistanceMax,
    bool FacesWhenIdle,
    bool HasRandomDirection,
    bool CrossesScenes
);

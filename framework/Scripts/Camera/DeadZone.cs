namespace TLW;

/// <summary>The range around a camera in which its target can move without being followed.</summary>
internal static class DeadZone
{
    /// <summary>The camera position that puts the target on the zone's edge; the previous goal while the target is inside.</summary>
    public static float Follow(float target, float camera, float freedom, float previousGoal)
    {
        if (target < camera - freedom)
            return target + freedom;
        return target > camera + freedom ? target - freedom : previousGoal;
    }
}

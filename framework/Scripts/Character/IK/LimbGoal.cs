namespace TLW;

/// <summary>A hand's IK goal, and its weight over the animation from 0 to 1.</summary>
public readonly record struct LimbGoal(Vector3 Position, Quaternion Rotation, float Weight);

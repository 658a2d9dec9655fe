namespace TLW;

/// <summary>Where a hand is to be, and how far its animation gives way to that: from not at all, 0, to fully, 1.</summary>
public readonly record struct LimbGoal(Vector3 Position, Quaternion Rotation, float Weight);

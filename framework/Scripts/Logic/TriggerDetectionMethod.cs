namespace TLW;

/// <summary>Whether a trigger is touched by bodies, or asks itself where somebody stands.</summary>
public enum TriggerDetectionMethod
{
    RigidbodyCollision,
    TransformPosition,
}

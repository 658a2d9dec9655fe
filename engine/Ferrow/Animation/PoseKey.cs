namespace Ferrow;

/// <summary>A keyframe of position, angle and scale; an omitted value is not keyed at this time.</summary>
internal class PoseKey : MotionKey
{
    public float? X;
    public float? Y;
    public float? Angle;
    public float? ScaleX;
    public float? ScaleY;
}

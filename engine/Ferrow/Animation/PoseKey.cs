namespace Ferrow;

/// <summary>A key that places, turns and scales; what is left out is not set at this time.</summary>
internal class PoseKey : MotionKey
{
    public float? X;
    public float? Y;
    public float? Angle;
    public float? ScaleX;
    public float? ScaleY;
}

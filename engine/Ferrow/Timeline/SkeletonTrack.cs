namespace Ferrow;

public sealed class SkeletonTrack : Track
{
}

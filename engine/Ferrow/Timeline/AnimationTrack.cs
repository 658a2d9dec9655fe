namespace Ferrow;

public sealed class AnimationTrack : Track
{
}

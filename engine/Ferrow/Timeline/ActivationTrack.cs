namespace Ferrow;

public sealed class ActivationTrack : Track
{
}

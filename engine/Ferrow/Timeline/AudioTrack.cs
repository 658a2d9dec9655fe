namespace Ferrow;

public sealed class AudioTrack : Track
{
}

namespace Ferrow;

public class AudioListener : Component
{
}

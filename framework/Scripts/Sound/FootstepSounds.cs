namespace TLW;

/// <summary>The sounds that a character's steps make.</summary>
public class FootstepSounds : Component
{
}

namespace TLW;

/// <summary>The objectives that the player has been given.</summary>
public class RuntimeObjectives : Component
{
}

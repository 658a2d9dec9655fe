namespace TLW;

/// <summary>The one camera that draws the game, from the place of the scene's chosen camera.</summary>
public class MainCamera : Component
{
}

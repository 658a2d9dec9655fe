namespace TLW;

/// <summary>Takes the game from one scene to another.</summary>
public class SceneChanger : Component
{
}

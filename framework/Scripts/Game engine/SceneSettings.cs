namespace TLW;

/// <summary>What a scene's author sets for the scene as a whole.</summary>
public class SceneSettings : Component
{
}

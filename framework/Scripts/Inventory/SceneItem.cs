namespace TLW;

/// <summary>An inventory item that lies in a scene.</summary>
public class SceneItem : Component
{
}

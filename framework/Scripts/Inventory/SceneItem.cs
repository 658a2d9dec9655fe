namespace TLW;

/// <summary>An inventory item that lies in a scene. Not built yet.</summary>
public class SceneItem : Component { }

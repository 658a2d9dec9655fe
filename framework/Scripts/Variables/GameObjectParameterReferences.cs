namespace TLW;

/// <summary>Whether a scene-object value means a template or an object that stands in a scene.</summary>
public enum GameObjectParameterReferences
{
    ReferencePrefab,
    ReferenceSceneInstance,
}

namespace TLW;

/// <summary>Which scene is asked for.</summary>
public enum SceneToCheck
{
    Current,
    Previous,
}

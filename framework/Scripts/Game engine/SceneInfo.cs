namespace TLW;

/// <summary>A scene of the game, open or not.</summary>
public class SceneInfo
{
}

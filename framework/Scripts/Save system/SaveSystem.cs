namespace TLW;

/// <summary>Saves and loads the game, and sets a scene up when it opens.</summary>
public class SaveSystem : Component
{
}

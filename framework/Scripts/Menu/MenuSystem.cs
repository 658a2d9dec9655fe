namespace TLW;

/// <summary>The scene's place for scripts of menu clicks.</summary>
public class MenuSystem : Component
{
}

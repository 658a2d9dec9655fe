namespace TLW;

/// <summary>The menus of the running game.</summary>
public class PlayerMenus : Component
{
}

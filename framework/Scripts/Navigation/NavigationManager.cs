namespace TLW;

/// <summary>The scene's way of finding routes.</summary>
public class NavigationManager : Component
{
}

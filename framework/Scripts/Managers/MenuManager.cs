namespace TLW;

/// <summary>The game's menus.</summary>
public class MenuManager : DataAsset
{
}

namespace TLW;

/// <summary>The cursors and interaction icons of the game.</summary>
public class CursorManager : DataAsset
{
}

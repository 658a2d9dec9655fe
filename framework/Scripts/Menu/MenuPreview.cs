namespace TLW;

/// <summary>Marks the game engine object for menu previews. It has no behaviour in a running game.</summary>
public class MenuPreview : Component { }

namespace TLW;

/// <summary>Shows a menu in the editor. Not built yet.</summary>
public class MenuPreview : Component { }

namespace TLW;

/// <summary>The scene's place for scripts of menu clicks. Not built yet.</summary>
public class MenuSystem : Component { }

namespace TLW;

/// <summary>Stands in the loading scene and hides the menus that have no business there. Not built yet.</summary>
public class LoadingMenuDisabler : Component { }

namespace TLW;

/// <summary>Which parts of a saved game a load restores.</summary>
public class SelectiveLoad
{
    /// <summary>Global variables and custom tokens.</summary>
    public bool loadVariables = true;

    /// <summary>Inventory, documents, the player's objectives and the selected item.</summary>
    public bool loadInventory = true;
    public bool loadPlayer = true;
    public bool loadScene = true;

    /// <summary>Only counts together with <see cref="loadScene"/>.</summary>
    public bool loadSubScenes = true;

    /// <summary>The scene snapshots and the camera.</summary>
    public bool loadSceneObjects = true;
}

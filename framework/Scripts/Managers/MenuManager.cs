namespace TLW;

/// <summary>The game's menus.</summary>
public class MenuManager : DataAsset
{
    public GameObject? eventSystem; // the template of the interface's event system
    public List<Menu> menus = [];
    public int globalDepth;
    public Texture? pauseTexture; // behind menus that pause the game
    public bool scaleTextEffects;

    // Moving the selection of menus with keys and controllers
    public bool keyboardControlWhenPaused = true;
    public bool keyboardControlWhenCutscene;
    public bool keyboardControlWhenDialogOptions = true;
    public bool autoSelectValidRaycasts;
    public string horizontalInputAxis = "Horizontal";
    public string verticalInputAxis = "Vertical";

    public bool useAddressables;
    public bool hasUpgraded;

    /// <summary>A one-time migration: enables direct menu control if the game is played with keys.</summary>
    public void Upgrade()
    {
        if (hasUpgraded || KickStarter.Optional.settingsManager is null)
            return;
        bool isPlayedWithKeys = KickStarter.settingsManager.inputMethod == InputMethod.KeyboardOrController;
        keyboardControlWhenPaused = isPlayedWithKeys;
        keyboardControlWhenDialogOptions = isPlayedWithKeys;
        hasUpgraded = true;
    }
}

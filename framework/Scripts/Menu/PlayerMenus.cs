namespace TLW;

/// <summary>The menus of the running game. Not built yet: the menus themselves; the event system of the interface is made here.</summary>
public class PlayerMenus : Component
{
    private readonly List<Menu> _menus = [];

    public bool interactionMenuIsOn;
    public bool isMouseOverMenu;
    public EventSystem? eventSystem => EventSystem.Current;

    public static List<Menu> GetMenus(bool includeCustom = false) => KickStarter.playerMenus._menus;

    public void OnInitPersistentEngine() => KickStarter.menuManager.Upgrade();

    /// <summary>The one that was there before has gone with its scene.</summary>
    public void OnInitialiseScene() => CreateEventSystem();

    /// <summary>An interface without an event system only shows; a scene may have brought its own.</summary>
    public void CreateEventSystem()
    {
        if (EventSystem.Current == null)
            KickStarter.menuManager.eventSystem?.Copy();
    }

    public void ShowEnabledOnStartMenus() { }

    public void ClearParents() { }

    public void ResetInventoryBoxes() { }

    /// <summary>Whether any menu pauses the game, or any but the given one blocks it.</summary>
    public bool ArePauseMenusOn(Menu? exceptFor = null) => false;

    public void CheckForInput() { }

    public void UpdateAllMenus() { }

    public void UpdateLoadingMenus() { }

    public void DrawMenus() { }

    public void DrawLoadingMenus() { }

    public void SetInteractionMenus(bool turnOn, Hotspot? hotspotFor, InvInstance? invInstanceFor) { }

    public void RecalculateAll() => KickStarter.mainCamera?.RecalculateRects();
}

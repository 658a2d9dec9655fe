/*
 * Answers lookups by name, canvas or element, and manages the subtitle, interaction and custom
 * menus that open and close during play. The static lookups go through BuiltMenus, which rejects
 * scripts that ask too early, while the instance methods use the registry directly. A spoken line
 * gets its menu copies from AssignSpeechToMenu and is detached from them by RemoveSpeechFromMenu.
 * Registering, unregistering or destroying custom menus ends by refreshing the pause record,
 * because ArePauseMenusOn answers from that stored flag when no menu is excluded.
 */
namespace TLW;

/// <summary>Finding menus, and the menus that come and go: subtitles, interaction menus and custom menus.</summary>
public partial class PlayerMenus
{
    public static List<Menu> GetMenus(bool includeDuplicatesAndCustom = false)
    {
        // Before the build, the caller gets the manager's definitions instead of run-time menus,
        // along with the logged error.
        if (BuiltMenus(nameof(GetMenus)) is not { } menus)
            return KickStarter.menuManager.menus;
        // The list is new, so adding or removing entries leaves the registry alone, but the menus
        // in it are the live ones.
        return [.. includeDuplicatesAndCustom ? menus.All : menus.Regular];
    }

    public static Menu? GetMenuWithName(string menuName)
    {
        if (BuiltMenus(nameof(GetMenuWithName)) is not { } menus)
            return null;
        // Tokens are replaced first, so both the search and the warning use the converted name.
        menuName = TaleGame.ConvertTokens(menuName);
        Menu? menu = menus.Find(menuName);
        if (menu is null)
            TLWDebug.LogWarning($"Couldn't find menu with the name '{menuName}'");
        return menu;
    }

    public static MenuElement? GetElementWithName(string menuName, string elementName)
    {
        if (BuiltMenus(nameof(GetElementWithName)) is not { } menus)
            return null;
        menuName = TaleGame.ConvertTokens(menuName);
        elementName = TaleGame.ConvertTokens(elementName);
        // An unknown menu and an unknown element both end as null here and share one warning.
        MenuElement? element = menus.Find(menuName)?.GetElementWithName(elementName);
        if (element is null)
            TLWDebug.LogWarning($"Couldn't find menu element '{elementName}' in a menu named '{menuName}'");
        return element;
    }

    /// <summary>
    /// A null canvas must be refused first: it would otherwise match the first menu that has no
    /// canvas of its own.
    /// </summary>
    public Menu? GetMenuWithCanvas(Canvas? canvas) =>
        canvas is null ? null : Array.Find(_menus.All, menu => menu.runtimeCanvas == canvas);

    public Menu? GetMenuWithElement(MenuElement element) => Array.Find(_menus.All, menu => menu.elements.Contains(element));

    /// <summary>Gives a line that is starting its own copy of each subtitle menu that is duplicated per line.</summary>
    public void AssignSpeechToMenu(Speech speech)
    {
        foreach (Menu template in _menus.Regular)
        {
            if (template is not { appearType: AppearType.WhenSpeechPlays, IsTemplate: true, isLocked: false })
                continue;
            // The copy is turned on, not the template, so several lines can be shown at once.
            if (speech.MenuCanShow(template) && AppearRules.ShowsSubtitles(template, speech))
                _menus.AddSpeechDuplicate(template, speech).TurnOn();
        }
    }

    public void RemoveSpeechFromMenu(Speech speech)
    {
        foreach (Menu menu in _menus.SpeechDuplicates)
        {
            // This only cuts the tie to the line; the copy stays registered and is not turned off
            // here.
            if (menu.speech == speech)
                menu.speech = null;
        }
    }

    /// <summary>
    /// Templates are left out because their copies carry the lines. The line is asked of
    /// AppearRules, not read from the menu's speech.
    /// </summary>
    public Menu[] GetMenusAssignedToSpeech(Speech speech) =>
        Array.FindAll(_menus.All, menu =>
            menu is { appearType: AppearType.WhenSpeechPlays, isEnabled: true, IsTemplate: false }
            && AppearRules.GetSpeech(menu) == speech
        );

    /// <summary>Turns subtitle menus off at once: all, or those that can show blocking lines, or background lines.</summary>
    public void ForceOffSubtitles(SpeechMenuLimit speechMenuLimit = SpeechMenuLimit.All)
    {
        foreach (Menu menu in _menus.All)
        {
            if (menu.appearType == AppearType.WhenSpeechPlays && ShowsLinesOfKind(menu, speechMenuLimit))
                menu.ForceOff(true);
        }
    }

    public void EnableInteractionMenus(Hotspot hotspot) => SetInteractionMenus(true, hotspot, null);

    public void EnableInteractionMenus(InvInstance invInstance) => SetInteractionMenus(true, null, invInstance);

    public void EnableInteractionMenus(InvItem invItem) => EnableInteractionMenus(new InvInstance(invItem));

    public void CloseInteractionMenus() => SetInteractionMenus(false, null, null);

    /// <summary>
    /// The hotspot and the item matter only when turning on; closing ignores both.
    /// </summary>
    public void SetInteractionMenus(bool turnOn, Hotspot? hotspotFor, InvInstance? invInstanceFor)
    {
        if (turnOn)
            _interactionMenus.Open(hotspotFor, invInstanceFor);
        else
            _interactionMenus.Close();
    }

    /// <summary>Whether an interaction menu is on right now; <see cref="IsInteractionMenuOn"/> tells it as of the last update.</summary>
    public bool AreInteractionMenusOn() => _interactionMenus.AreAnyOn();

    public bool IsInteractionMenuOn() => interactionMenuIsOn;

    public bool IsPausingInteractionMenuOn() => interactionMenuIsOn && _interactionMenus.Pauses;

    public bool IsCyclingInteractionMenu() =>
        interactionMenuIsOn
        && KickStarter.settingsManager.SelectInteractionMethod() == SelectInteractions.CyclingMenuAndClickingHotspot;

    public void DisableHotspotMenus()
    {
        foreach (Menu menu in _menus.All)
        {
            // Copies made for a hotspot are tested separately, as their appear type alone may not
            // identify them.
            if (menu.appearType == AppearType.OnHotspot || _menus.IsHotspotDuplicate(menu))
                menu.ForceOff();
        }
    }

    /// <summary>Adds a menu made by code, usually with <see cref="Menu.CreateDuplicate"/>. It gets a negative ID.</summary>
    public void RegisterCustomMenu(Menu menu, bool deleteUIWhenTurnOff = false)
    {
        // A repeated registration changes nothing, not even the deleteUIWhenTurnOff setting.
        if (_menus.Custom.Contains(menu))
        {
            TLWDebug.LogWarning($"Already registed custom menu '{menu.title}'");
            return;
        }
        _menus.AddCustom(menu);
        menu.deleteUIWhenTurnOff = deleteUIWhenTurnOff;
        // The count is read after the menu was added. With ID 7, the first custom menu gets -(7 +
        // 100) = -107, and one that brings the count to two gets -207. Math.Abs keeps the result
        // negative for a menu whose ID is already negative.
        menu.ID = -(Math.Abs(menu.ID) + 100 * _menus.Custom.Length);
        CreateEventSystem();
        UpdatePauseMenusRecord();
        TLWDebug.Log($"Registered custom menu '{menu.title}'");
    }

    public void UnregisterCustomMenu(Menu menu, bool showError = true)
    {
        if (_menus.Custom.Contains(menu))
        {
            _menus.Remove(menu);
            UpdatePauseMenusRecord();
            TLWDebug.Log($"Unregistered custom menu '{menu.title}'");
        }
        else if (showError)
        {
            TLWDebug.LogWarning($"Custom menu '{menu.title}' is not registered.");
        }
    }

    public Menu[] GetRegisteredCustomMenus() => [.. _menus.Custom];

    public void DestroyCustomMenus()
    {
        foreach (Menu menu in _menus.Custom)
            _menus.Destroy(menu);
        UpdatePauseMenusRecord();
    }

    private static bool ShowsLinesOfKind(Menu menu, SpeechMenuLimit kind)
    {
        if (kind == SpeechMenuLimit.All)
            return true;
        // A line being shown decides over the menu's own limit. A background line gives true ==
        // true for BackgroundOnly and true == false for the blocking kind.
        if (menu.speech is { } line)
            return line.IsBackgroundSpeech() == (kind == SpeechMenuLimit.BackgroundOnly);
        // Without a line, the designer's limit decides, and a menu limited to All matches either
        // kind.
        return menu.speechMenuLimit == SpeechMenuLimit.All || menu.speechMenuLimit == kind;
    }

    /// <summary>The run-time menus; null, with an error, when a script asks before they are built.</summary>
    private static MenuRegistry? BuiltMenus(string caller)
    {
        MenuRegistry? menus = KickStarter.Optional.playerMenus?._menus;
        // An unbuilt registry is accepted when the manager defines no menus, since there is
        // nothing to wait for.
        if (menus is not null && (menus.IsBuilt || KickStarter.menuManager.menus.Count == 0))
            return menus;
        TLWDebug.LogError(
            $"A custom script is calling 'PlayerMenus.{caller}' before the Menus have been initialised - consider adjusting the script's execution order."
        );
        return null;
    }
}

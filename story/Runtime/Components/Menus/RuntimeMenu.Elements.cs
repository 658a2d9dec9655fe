/*
 * Gives the menu code one shared place to get framework menus and their elements from. Menus are
 * looked up one at a time on first use and kept in a dictionary, whereas the elements are bound
 * together by EnsureMenuElements, which MenuReactions calls when a scene starts or has changed.
 * Until then the single-element properties are null, although their types don't say so.
 * ForgetMenus, run by the reset that RuntimeMenu registers, drops the cached menus and makes the
 * next EnsureMenuElements bind again.
 */
namespace Corvel;

/// <summary>The menus by name, and the elements that the code reacts to. Both are looked up once a run.</summary>
public sealed partial class RuntimeMenu
{
    /// <summary>
    /// Filled by GetMenu and emptied only by ForgetMenus. In between, a name yields the same
    /// object, which comparisons such as menu == PauseMenu rely on.
    /// </summary>
    private static readonly Dictionary<MenuName, Menu> _menus = [];
    /// <summary>
    /// Null until modalMenus is first read, and again after ForgetMenus.
    /// </summary>
    private static Menu[]? _modalMenus;

    /// <summary>
    /// This and the menu properties below go through GetMenu on each read, so they don't depend on
    /// EnsureMenuElements and pick up new menus after a reset.
    /// </summary>
    public static Menu FeedbackMenu => GetMenu(MenuName.Feedback);
    public static Menu MainMenu => GetMenu(MenuName.Main);
    public static Menu InventoryToggleMenu => GetMenu(MenuName.InventoryToggle);
    public static Menu InventoryMenu => GetMenu(MenuName.Inventory);
    public static Menu InGameMenu => GetMenu(MenuName.InGame);
    public static Menu ConversationMenu => GetMenu(MenuName.Conversation);
    public static Menu DocumentMenu => GetMenu(MenuName.Document);
    public static Menu PauseMenu => GetMenu(MenuName.Pause);
    public static Menu OptionsMenu => GetMenu(MenuName.Options);
    public static Menu LoadMenu => GetMenu(MenuName.Load);
    public static Menu SaveMenu => GetMenu(MenuName.Save);
    public static Menu BackdropMenu => GetMenu(MenuName.Backdrop);
    public static Menu InteractionMenu => GetMenu(MenuName.Interaction);
    public static Menu CalloutMenu => GetMenu(MenuName.Callout);
    public static Menu HotspotMenu => GetMenu(MenuName.Hotspot);
    public static Menu SubtitlesMenu => GetMenu(MenuName.Subtitles);
    public static Menu TitleMenu => GetMenu(MenuName.Title);
    public static Menu NarrationMenu => GetMenu(MenuName.Narration);
    public static Menu LanguageMenu => GetMenu(MenuName.Language);

    /// <summary>False until <see cref="EnsureMenuElements"/> has bound the elements below, when the first scene starts.</summary>
    public static bool isButtonsInitialized { get; private set; }
    /// <summary>
    /// The null! only quiets the compiler: using a member of one of these before EnsureMenuElements
    /// has run throws a NullReferenceException.
    /// </summary>
    public static MenuButton optionsMenuLanguageButton { get; private set; } = null!;
    public static MenuButton feedbackButton { get; private set; } = null!;
    public static MenuButton inGameMenuButton { get; private set; } = null!;
    public static MenuButton inGameSaveButton { get; private set; } = null!;
    public static MenuButton mainMenuNewGameButton { get; private set; } = null!;
    public static MenuButton mainMenuPlaythroughButton { get; private set; } = null!;
    public static MenuButton mainMenuContinueButton { get; private set; } = null!;
    public static MenuButton mainMenuLoadButton { get; private set; } = null!;
    public static MenuButton mainMenuOptionsButton { get; private set; } = null!;
    public static MenuButton mainMenuQuitButton { get; private set; } = null!;
    public static MenuButton pauseMenuResumeButton { get; private set; } = null!;
    public static MenuButton pauseMenuSaveButton { get; private set; } = null!;
    public static MenuButton pauseMenuLoadButton { get; private set; } = null!;
    public static MenuButton pauseMenuOptionsButton { get; private set; } = null!;
    public static MenuButton pauseMenuHintButton { get; private set; } = null!;
    public static MenuButton pauseMenuToMainMenuButton { get; private set; } = null!;
    public static MenuButton optionsMenuBackButton { get; private set; } = null!;
    public static MenuButton loadMenuBackButton { get; private set; } = null!;
    public static MenuButton saveMenuBackButton { get; private set; } = null!;
    public static MenuButton documentBackButton { get; private set; } = null!;
    public static MenuButton documentBackgroundButton { get; private set; } = null!;
    public static MenuButton inventoryPreviousButton { get; private set; } = null!;
    public static MenuButton inventoryNextButton { get; private set; } = null!;
    public static MenuButton conversationPreviousButton { get; private set; } = null!;
    public static MenuButton conversationNextButton { get; private set; } = null!;
    public static MenuInventoryBox inventoryBox { get; private set; } = null!;
    public static MenuDialogList conversationList { get; private set; } = null!;
    public static MenuSavesList saveMenuSavesList { get; private set; } = null!;
    public static MenuSavesList loadMenuSavesList { get; private set; } = null!;
    public static MenuLabel pauseMenuSaveFirstLabel { get; private set; } = null!;
    /// <summary>
    /// Starts as an empty list and not as null, so loops over it before binding do nothing;
    /// UpdatePlayerButtons then counts 0 enabled players and returns.
    /// </summary>
    public static List<SwitchPlayerButtonInfo> playerButtons { get; private set; } = [];

    /// <summary>
    /// Converts the names in MenuUtils.ModalMenus through GetMenu, so the array holds the same
    /// objects as the dictionary and can be searched by menu.
    /// </summary>
    private static Menu[] modalMenus => _modalMenus ??= Array.ConvertAll(MenuUtils.ModalMenus, GetMenu);

    /// <summary>
    /// A miss assigns the looked-up menu to both the dictionary and the local, so the return serves
    /// both cases.
    /// </summary>
    public static Menu GetMenu(MenuName name)
    {
        if (!_menus.TryGetValue(name, out Menu? menu))
            _menus[name] = menu = MenuUtils.GetMenu(name);
        return menu;
    }

    /// <summary>
    /// IndexOf gives -1 for a menu that isn't in the array, and 0 is a valid hit. NavigateTo throws
    /// when this is false, so a menu that is to be navigated to must be listed in
    /// MenuUtils.ModalMenus.
    /// </summary>
    public static bool CheckIsModalMenu(Menu menu) => Array.IndexOf(modalMenus, menu) >= 0;

    /// <summary>
    /// HandleInput drops the menu and back inputs while this is true, so a step can't begin in the
    /// middle of another menu's fade.
    /// </summary>
    public static bool CheckIsAnyModalMenuFading() => Array.Exists(modalMenus, static menu => menu.IsFading());

    public static void EnsureMenuElements()
    {
        // Repeated calls are normal, because two scene events lead here. From the second scene on,
        // the flag is already true and the bound elements are kept.
        if (isButtonsInitialized)
            return;
        isButtonsInitialized = true;

        // The strings are element names from the content and must match it. The menu is part of
        // the lookup because names repeat: "BackButton" is in Options, Load, Save and Document,
        // and "SavesList" in both Save and Load.
        optionsMenuLanguageButton = MenuUtils.GetMenuButton("LanguageButton", MenuName.Options);
        feedbackButton = MenuUtils.GetMenuButton("FeedbackButton", MenuName.Feedback);
        inGameMenuButton = MenuUtils.GetMenuButton("Menu", MenuName.InGame);
        inGameSaveButton = MenuUtils.GetMenuButton("Save", MenuName.InGame);
        mainMenuNewGameButton = MenuUtils.GetMenuButton("NewGame", MenuName.Main);
        mainMenuPlaythroughButton = MenuUtils.GetMenuButton("Playthrough", MenuName.Main);
        mainMenuContinueButton = MenuUtils.GetMenuButton("Continue", MenuName.Main);
        mainMenuLoadButton = MenuUtils.GetMenuButton("Load", MenuName.Main);
        mainMenuOptionsButton = MenuUtils.GetMenuButton("Options", MenuName.Main);
        mainMenuQuitButton = MenuUtils.GetMenuButton("Quit", MenuName.Main);
        pauseMenuResumeButton = MenuUtils.GetMenuButton("ResumeButton", MenuName.Pause);
        pauseMenuSaveButton = MenuUtils.GetMenuButton("SaveButton", MenuName.Pause);
        pauseMenuLoadButton = MenuUtils.GetMenuButton("LoadButton", MenuName.Pause);
        pauseMenuOptionsButton = MenuUtils.GetMenuButton("OptionsButton", MenuName.Pause);
        pauseMenuHintButton = MenuUtils.GetMenuButton("HintButton", MenuName.Pause);
        pauseMenuToMainMenuButton = MenuUtils.GetMenuButton("MainMenu", MenuName.Pause);
        optionsMenuBackButton = MenuUtils.GetMenuButton("BackButton", MenuName.Options);
        loadMenuBackButton = MenuUtils.GetMenuButton("BackButton", MenuName.Load);
        saveMenuBackButton = MenuUtils.GetMenuButton("BackButton", MenuName.Save);
        documentBackButton = MenuUtils.GetMenuButton("BackButton", MenuName.Document);
        documentBackgroundButton = MenuUtils.GetMenuButton("BackgroundButton", MenuName.Document);
        inventoryPreviousButton = MenuUtils.GetMenuButton("ShiftPrevious", MenuName.Inventory);
        inventoryNextButton = MenuUtils.GetMenuButton("ShiftNext", MenuName.Inventory);
        conversationPreviousButton = MenuUtils.GetMenuButton("ShiftPrevious", MenuName.Conversation);
        conversationNextButton = MenuUtils.GetMenuButton("ShiftNext", MenuName.Conversation);
        inventoryBox = MenuUtils.GetMenuElementByName<MenuInventoryBox>("InventoryBox", MenuName.Inventory);
        conversationList = MenuUtils.GetMenuElementByName<MenuDialogList>("ConversationList", MenuName.Conversation);
        saveMenuSavesList = MenuUtils.GetMenuElementByName<MenuSavesList>("SavesList", MenuName.Save);
        loadMenuSavesList = MenuUtils.GetMenuElementByName<MenuSavesList>("SavesList", MenuName.Load);
        // The order of NonDummyPlayers becomes the order of number input, as
        // SwitchToPlayerByInputId counts the enabled entries of this list. With three players and
        // the second disabled, input 2 picks the third.
        playerButtons = [.. SettingsResolver.NonDummyPlayers.Select(CreatePlayerButton)];
        pauseMenuSaveFirstLabel = MenuUtils.GetMenuElementByName<MenuLabel>("SaveFirstLabel", MenuName.Pause);
    }

    /// <summary>
    /// Ties a player's ID to its button, so that a click can be traced from button to player and a
    /// highlight from player to button. Whether the player is enabled is filled in later by
    /// UpdatePlayerButtons.
    /// </summary>
    private static SwitchPlayerButtonInfo CreatePlayerButton(PlayerData player) =>
        new() { PlayerId = player.Id, MenuButton = MenuUtils.GetSwitchPlayerButton(player.Id) };

    private static void ForgetMenus()
    {
        _menus.Clear();
        // Has to go together with the dictionary. A kept array would hold the old menus, and
        // NavigateTo would reject the newly looked-up ones as not modal.
        _modalMenus = null;
        // Lets the next EnsureMenuElements replace the single elements, which aren't cleared here.
        isButtonsInitialized = false;
        playerButtons = [];
    }
}

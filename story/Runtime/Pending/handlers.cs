// Not built yet: placeholders for the menu controller and the screens. Delete the file when they land.
#pragma warning disable CA1050, CS0067
using Corvel;

/// <summary>
/// Gives callers the buttons, screen hooks and menu members that they compile against, with almost
/// no behaviour behind them. The extension blocks attach members to OptionsUILogic,
/// DocumentBehaviour and RuntimeMenu, so callers write them as if those types declared them. The
/// menu properties do real work, asking MenuUtils for a menu by name. The hooks read as null and
/// drop what is assigned to them, and the methods have empty bodies.
/// </summary>
public sealed class FlexButton : UiButton
{
    public event Action<string, bool>? OnStateTransition;
    public event Action<PointerEvent>? OnRightClick;
    public event Action<PointerEvent>? OnPointerEnterEvent;
    public event Action<PointerEvent>? OnPointerExitEvent;
    public bool IsRightButtonReactive { get; set; }
}

public sealed class SwitchPlayerButtonLogic : Component
{
    public RectTransform buttonRect = null!;
    public RectTransform imageRect = null!;
    public FlexButton button = null!;
    public static ControlColors defaultButtonColors => default;
}

public static class LanguageSelectorUILogic
{
    public static event Action<GameObject>? OnShow;
}

public static class SaveUILogic
{
    public static event Action<GameObject>? OnShow;
}

public sealed class PendingOptions
{
    public bool ShowCursorSpeed;
    public bool ShowSfxVolume;
    public UiSlider? cursorSpeedSlider;
}

public static class PendingOptionsScreen
{
    extension(OptionsUILogic)
    {
        // Reads as null, so a caller has to test it before it touches the options fields.
        public static PendingOptions? Instance => null;
        // Adding a handler with += reads null, combines it with the handler and passes the result
        // to an empty setter. The line runs without error, but no handler is kept.
        public static Action<PendingOptions>? OnShow
        {
            get => null;
            set { }
        }
        public static Action<float>? CursorSpeedUpdated
        {
            get => null;
            set { }
        }
    }

    /// <summary>
    /// The receiver has a name because DefaultSelectionObject is read from a page instance, while
    /// the static OnDocumentShow is reached through the type.
    /// </summary>
    extension(DocumentBehaviour page)
    {
        public GameObject? DefaultSelectionObject => null;
        public static Action<DocumentBehaviour>? OnDocumentShow
        {
            get => null;
            set { }
        }
    }
}

public static class PendingMenuController
{
    extension(RuntimeMenu)
    {
        // The menu is asked for again at each read and no reference is kept here, as with the
        // other menu properties below.
        public static Menu HotspotMenu => MenuUtils.GetMenu(MenuName.Hotspot);
        public static Menu InventoryMenu => MenuUtils.GetMenu(MenuName.Inventory);
        public static Menu InteractionMenu => MenuUtils.GetMenu(MenuName.Interaction);
        public static Menu ConversationMenu => MenuUtils.GetMenu(MenuName.Conversation);
        public static Menu DocumentMenu => MenuUtils.GetMenu(MenuName.Document);
        public static Menu OptionsMenu => MenuUtils.GetMenu(MenuName.Options);
        public static Menu SaveMenu => MenuUtils.GetMenu(MenuName.Save);
        // The null! only quiets the compiler's null check. The value is null at run time, so using
        // a member of it throws a NullReferenceException; the same holds for the buttons, box and
        // list that follow.
        public static MenuButton inventoryPreviousButton => null!;
        public static MenuButton inventoryNextButton => null!;
        public static MenuButton conversationPreviousButton => null!;
        public static MenuButton conversationNextButton => null!;
        public static MenuButton mainMenuPlaythroughButton => null!;
        public static MenuButton documentBackgroundButton => null!;
        public static MenuInventoryBox inventoryBox => null!;
        public static MenuDialogList conversationList => null!;
        public static Action<Menu, int>? OnNavigatedTo
        {
            get => null;
            set { }
        }
        public static Action<Menu?, int>? OnNavigatedBack
        {
            get => null;
            set { }
        }
        public static Action<bool>? OnPauseChange
        {
            get => null;
            set { }
        }

        public static void HandleInput(KnownInput input) { }

        public static void ToggleMenus() { }

        public static void ToggleDocument(string title) { }

        public static void ToggleHelpDocument() { }

        public static void HandleMainMenuCommand(MenuElement element) { }

        public static void QuitGame() { }

        public static void ShiftInventory(bool isUp) { }

        public static void SwitchPlayerButtonClicked(MenuElement element, InvItem item) { }
    }
}

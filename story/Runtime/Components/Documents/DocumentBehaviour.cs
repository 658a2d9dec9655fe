namespace Corvel;

/// <summary>
/// One page of the document menu. All pages listen for the menu turning on, and the one whose title matches the open document shows.
/// A page must be active in its template, or it never wakes.
/// </summary>
public abstract class DocumentBehaviour : Component
{
    static DocumentBehaviour() => GameRun.RegisterReset(static () => OnDocumentShow = null);

    public static event Action<DocumentBehaviour>? OnDocumentShow;

    public static bool BlockingTypeIsPausing =>
        RuntimeGameState.CurrentDocumentBlockingType is DocumentBlockingType.Pausing or DocumentBlockingType.PausingAndBlocking;

    public abstract string DocumentTitle { get; }

    /// <summary>What a controller selects when the page shows.</summary>
    public GameObject? DefaultSelectionObject { get; protected set; }

    /// <summary>What lies to the right of the back button: the page's scrollbar, if it has one.</summary>
    public GameObject? SecodarySelectionObject { get; protected set; }

    public sealed override void OnWake() => OnAwake();

    public override void OnDisable()
    {
        if (RuntimeGameState.CurrentDocument != this)
            return;

        if (BlockingTypeIsPausing)
            RuntimeMenu.ReleasePause();
        RuntimeGameState.CurrentDocument = null;
        RuntimeGameState.CurrentDocumentBlockingType = DocumentBlockingType.None;
    }

    public override void OnDestroy() => EventManager.OnMenuTurnOn -= OnMenuTurnOn;

    protected static void Fill(UiText label, KnownSystemText key) => label.Text = TranslationUtils.GetSystemTextInGame(key);

    protected static IReadOnlyList<string> GetCustomStrings(string title) =>
        SettingsResolver.CustomGameRuntimeService?.GetCustomStrings(title) ?? [];

    protected virtual void OnAwake()
    {
        GameObject.IsActive = false;
        EventManager.OnMenuTurnOn += OnMenuTurnOn;
    }

    /// <summary>Fills the page's texts in the current language, before each showing.</summary>
    protected virtual void Translate() { }

    /// <summary>Shows the page. An override calls this last.</summary>
    protected virtual void OnShow()
    {
        if (BlockingTypeIsPausing)
            RuntimeMenu.IsPaused = true;
        RuntimeGameState.CurrentDocument = this;
        GameObject.IsActive = true;

        MenuButton back = RuntimeMenu.documentBackButton;
        if (back.uiButton is { } button)
            button.Neighbours = button.Neighbours with { Right = SecodarySelectionObject?.Get<UiControl>() };
        DefaultSelectionObject = back.uiButton?.GameObject;
        back.IsVisible = RuntimeGameState.CurrentDocumentBlockingType != DocumentBlockingType.PausingAndBlocking;
        OnDocumentShow?.Invoke(this);
    }

    private void OnMenuTurnOn(Menu menu, bool isInstant)
    {
        if (menu.title != nameof(MenuName.Document))
            return;
        Document? document = KickStarter.runtimeDocuments.ActiveDocument;
        if (document is null || DocumentCommand.ResolveDocumentTitle(document.title) != DocumentTitle)
        {
            GameObject.IsActive = false;
            return;
        }
        SecodarySelectionObject = null;
        Translate();
        OnShow();
    }
}

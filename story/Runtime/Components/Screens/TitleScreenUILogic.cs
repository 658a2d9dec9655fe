/*
 * Fills the title scene from the game settings and hands over to the game's own title logic.
 * OnReady hides the logo, scales the graphics, sets links and texts, and then calls the custom
 * logic, which thus finds everything in place. The logo stays at zero scale until EventManager
 * reports that the main menu has turned on, which plays its timeline. Outside the editor, the
 * times left by LoaderUILogic are logged at the end.
 */
namespace Corvel;

/// <summary>Sets the title scene up: logo, side graphics, links, subheading and version.</summary>
public sealed class TitleScreenUILogic : Component
{
    private const string VersionToken = "[version]";

    /// <summary>Must implement <see cref="ICustomTitleScreenUILogic"/>.</summary>
    public Component? customTitleScreenLogic;
    public UrlLinkButton twitterButton = null!;
    public UrlLinkButton facebookButton = null!;
    public UrlLinkButton steamButton = null!;
    public UrlLinkButton discordButton = null!;
    public UrlLinkButton instagramButton = null!;
    public Transform LogoContainer = null!;
    public Transform leftGraphics = null!;
    public Transform rightGraphics = null!;
    public GameObject urlLinksContainer = null!;
    public UiText subheading = null!;
    public UiText versionText = null!;
    public UiButton versionButton = null!;

    /// <summary>Scales the logo up from zero when the main menu turns on.</summary>
    public Director? showLogoTimeline;

    private static GameSettings Settings => SettingsResolver.Settings;

    public override void OnReady()
    {
        EventManager.OnMenuTurnOn += OnMenuTurnOn;
        LogoContainer.LocalScale = Vector3.Zero;
        leftGraphics.LocalScale = new Vector3(Settings.TitleScreenGraphicsScale, Settings.TitleScreenGraphicsScale, 0);
        rightGraphics.LocalScale = leftGraphics.LocalScale;
        SetUpLinks();

        // The subheading shows the version only if the whole setting equals the token, in any
        // case: "[Version]" matches, "Build [version]" is shown as written.
        bool showsVersion = Settings.Subheading.EqualsInvariant(VersionToken, isCaseSesitive: false);
        subheading.Text = showsVersion ? VersionLabel.GetText() : Settings.Subheading ?? "";
        versionText.Text = VersionLabel.GetText();
        versionButton.Clicked += OnVersionClicked;

        // Also throws when nothing is assigned, since null does not match the interface.
        if (customTitleScreenLogic is not ICustomTitleScreenUILogic customLogic)
            throw new InvalidOperationException(
                $"\"{nameof(customTitleScreenLogic)}\" is no {nameof(ICustomTitleScreenUILogic)}"
            );
        customLogic.OnStart();
        if (!App.IsEditor)
            LogLoadTimes();
    }

    /// <summary>
    /// Pairs with OnReady; EventManager would otherwise keep calling a destroyed screen.
    /// </summary>
    public override void OnDestroy() => EventManager.OnMenuTurnOn -= OnMenuTurnOn;

    private static void OnVersionClicked()
    {
        bool usesMouse = KickStarter.settingsManager.inputMethod == InputMethod.MouseAndKeyboard;
        bool isControlHeld = Input.Keyboard.IsHeld(Key.LeftControl) || Input.Keyboard.IsHeld(Key.RightControl);
        // The form opens only on a control-click with the mouse and with linking enabled; any
        // other click does nothing.
        if (!Settings.IsLinkingEnabled || !usesMouse || !isControlHeld)
            return;
        Log.Message("Version clicked - showing feedback form");
        StateCommand.RaiseGameState(KnownGameState.ShowFeedbackForm, true);
    }

    private static void LogLoadTimes()
    {
        // Both spans end now: with the loader shown 9.5 seconds ago and the handover 1.5 seconds
        // ago, the log says 9.5 and 1.5. A time that was not recorded is skipped.
        if (LoaderUILogic.shownTime is { } shown)
            Log.Message($"Loaded in {(DateTime.Now - shown).TotalSeconds:0.#}");
        if (LoaderUILogic.nextLevelTime is { } handedOver)
            Log.Message($"Title screen loaded in {(DateTime.Now - handedOver).TotalSeconds:0.#}");
    }

    private void SetUpLinks()
    {
        // With linking off, the container is hidden and the buttons' addresses are left untouched.
        if (!Settings.IsLinkingEnabled)
        {
            urlLinksContainer.IsActive = false;
            return;
        }
        twitterButton.url = Settings.TwitterUrl;
        facebookButton.url = Settings.FacebookUrl;
        steamButton.url = Settings.SteamUrl;
        discordButton.url = Settings.DiscordUrl;
        instagramButton.url = Settings.InstagramUrl;
    }

    private void OnMenuTurnOn(Menu menu, bool isInstant)
    {
        // The event covers other menus too, so they are filtered out here.
        if (menu == RuntimeMenu.MainMenu)
            showLogoTimeline.PlayUnscaled();
    }
}

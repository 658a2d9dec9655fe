/*
 * Connects the options rows to the stored options and the engine's settings. OnGameInitialized
 * applies the stored values without saving them again, while changes made through the controls go
 * through the same setters and are saved. Show runs when the menu opens: it asks the OnShow
 * subscribers which rows to display, then hides or shows the rows and rewires the navigation
 * around them. The flag follows the current language, both on Show and on each language change.
 */
namespace Corvel;

/// <summary>The story layer's rows of the options menu: cursor speed, vertical sync and the current language's flag.</summary>
public sealed class OptionsUILogic : SingletonScreen<OptionsUILogic>
{
    public GameObject cursorSpeedContainer = null!;
    public GameObject vSyncContainer = null!;
    public UiSlider cursorSpeedSlider = null!;
    public UiSlider? speechSlider;
    public UiToggle vSyncToggle = null!;
    public UiImage languageImage = null!;

    // The controls above and below the two optional rows, for keyboard and controller navigation.
    public UiControl elementBeforeCursorSpeed = null!;
    public UiControl elementAfterCursorSpeed = null!;
    public UiControl elementBeforeVSync = null!;
    public UiControl elementAfterVsync = null!;

    static OptionsUILogic() =>
        GameRun.RegisterReset(static () =>
        {
            OnShow = null;
            CursorSpeedUpdated = null;
        });

    /// <summary>Lets the input handler say which optional rows it needs.</summary>
    public static event Action<DisplayInfo>? OnShow;
    public static event Action<float>? CursorSpeedUpdated;

    /// <summary>
    /// Only the value 1 counts as on.
    /// </summary>
    public static bool IsVsyncOn => Screen.VSync == 1;
    public static bool IsWindowedModeOn => !Screen.IsFullScreen;

    public override void OnWake()
    {
        // Registers the instance; the subscriptions below are made by every copy of the menu, not
        // just the first.
        base.OnWake();
        cursorSpeedSlider.Changed += static value => SetCursorSpeed(value, shouldSaveOption: true);
        vSyncToggle.Changed += static isOn => SetVSync(isOn, shouldSaveOption: true);
        EventManager.OnChangeLanguage += OnChangeLanguage;
    }

    public override void OnReady()
    {
        // The slider takes the stored raw value, not the converted speed, which would be converted
        // a second time on the next change.
        cursorSpeedSlider.SetQuietly(RuntimeGameState.ExtendedOptionsState.CursorSpeed);
        vSyncToggle.SetQuietly(IsVsyncOn);
    }

    /// <summary>
    /// The event belongs to EventManager and outlives this menu, so a handler left behind would
    /// reach a destroyed image.
    /// </summary>
    public override void OnDestroy() => EventManager.OnChangeLanguage -= OnChangeLanguage;

    /// <summary>Applies the stored options.</summary>
    public static void OnGameInitialized()
    {
        SetCursorSpeed(RuntimeGameState.ExtendedOptionsState.CursorSpeed, shouldSaveOption: false);
        SetVSync(RuntimeGameState.ExtendedOptionsState.IsVSyncEnabled, shouldSaveOption: false);
    }

    /// <summary>
    /// A curve that is finer at the low end: 0 gives 0.5, 0.5 gives 0.9 and 1 gives 1.8.
    /// </summary>
    public static float ConvertSliderValueToCursorSpeed(float value) => value * value + 0.3f * value + 0.5f;

    /// <param name="value">The slider's value, which is also what is stored.</param>
    public static void SetCursorSpeed(float value, bool shouldSaveOption)
    {
        float speed = ConvertSliderValueToCursorSpeed(value);
        KickStarter.settingsManager.simulatedCursorMoveSpeed = speed;
        CursorSpeedUpdated?.Invoke(speed);
        if (shouldSaveOption)
            SettingsResolver.SaveOptionsState(options => options.CursorSpeed = value);
    }

    public static void SetVSync(bool setToOn, bool shouldSaveOption)
    {
        // An unchanged state is neither applied nor saved.
        if (setToOn == IsVsyncOn)
            return;
        Screen.VSync = setToOn ? 1 : 0;
        if (shouldSaveOption)
            SettingsResolver.SaveOptionsState(options => options.IsVSyncEnabled = setToOn);
    }

    public void Show()
    {
        SetImageToCurrentLanguage();
        DisplayInfo display = new();
        // Subscribers fill in the object during this call, so its flags may be read only
        // afterwards; without a subscriber the cursor speed row stays hidden.
        OnShow?.Invoke(display);

        cursorSpeedContainer.IsActive = display.ShowCursorSpeed;
        LinkRow(elementBeforeCursorSpeed, cursorSpeedSlider, elementAfterCursorSpeed, display.ShowCursorSpeed);

        bool showsVSync = SettingsResolver.Settings.OptionsSettings.IsVSyncOptionVisible;
        vSyncContainer.IsActive = showsVSync;
        LinkRow(elementBeforeVSync, vSyncToggle, elementAfterVsync, showsVSync);
    }

    private static void LinkRow(UiControl above, UiControl row, UiControl below, bool isShown)
    {
        // A hidden row is bridged: above leads straight to below. A shown row gets two links,
        // above to row and row to below.
        Link(above, isShown ? row : below);
        if (isShown)
            Link(row, below);
    }

    private static void Link(UiControl upper, UiControl lower)
    {
        // Both directions are set so that moving down and back up returns to the same control; the
        // sideways neighbours are kept.
        upper.Neighbours = upper.Neighbours with { IsAutomatic = false, Down = lower };
        lower.Neighbours = lower.Neighbours with { IsAutomatic = false, Up = upper };
    }

    private void OnChangeLanguage(int language) => SetImageToCurrentLanguage();

    private void SetImageToCurrentLanguage()
    {
        // A language ID without a flag leaves the previous image in place.
        if (SettingsResolver.AssetReferences.flags.ElementAtOrDefault(TranslationUtils.CurrentLanguageId) is { } flag)
            languageImage.Sprite = flag;
    }

    public sealed class DisplayInfo
    {
        public bool ShowCursorSpeed { get; set; }
        public bool ShowSfxVolume { get; set; }
    }
}

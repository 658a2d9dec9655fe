namespace Corvel;

/// <summary>The language menu: one flag button a language. The first choice of an installation opens the title screen.</summary>
public sealed class LanguageSelectorUILogic : SingletonScreen<LanguageSelectorUILogic>
{
    /// <summary>A button with two images, of which the second shows the flag.</summary>
    public GameObject itemTemplate = null!;
    public Transform grid = null!;

    private readonly List<UiButton> _buttons = [];
    private bool _hasDoneDataBind;

    static LanguageSelectorUILogic() => GameRun.RegisterReset(static () => OnShow = null);

    /// <summary>Raised with the button that a controller should select.</summary>
    public static event Action<GameObject>? OnShow;

    public static bool IsInitialLanguageSelection => RuntimeGameState.ExtendedOptionsState.SelectedInitialLanguageId is null;

    /// <summary>By language ID; empty until the menu has been shown.</summary>
    public static IReadOnlyList<UiButton> buttons => Instance?._buttons ?? [];

    public void Show()
    {
        if (!_hasDoneDataBind)
        {
            _hasDoneDataBind = true;
            SettingsResolver.AssetReferences.flags.ForEach(AddButton);
        }

        int languageId = IsInitialLanguageSelection ? 0 : TranslationUtils.CurrentLanguageId;
        if (_buttons.ElementAtOrDefault(languageId) is { } button)
            OnShow?.Invoke(button.GameObject);
    }

    private static void Choose(int languageId)
    {
        // The flags are no menu elements, so the menu controller's guard against clicks during a fade does not cover them.
        if (RuntimeMenu.CheckIsAnyModalMenuFading())
            return;
        TranslationUtils.SetLanguage(languageId);
        bool isInitial = IsInitialLanguageSelection;
        if (isInitial)
            SettingsResolver.SaveOptionsState(options => options.SelectedInitialLanguageId = languageId);

        // A game that starts in one of its places makes its first choice there, from the options.
        if (!isInitial || !SettingsResolver.IsInTitleScreenScene)
        {
            RuntimeMenu.NavigateBack();
            return;
        }
        RuntimeMenu.ClearNavigation();
        RuntimeSceneLogic.OnTitleScreenShow();
    }

    private void AddButton(Sprite flag)
    {
        GameObject item = itemTemplate.Copy(grid);
        item.IsActive = true;
        List<UiImage> images = [];
        item.GetAll(images, Scope.Children);
        if (images.Count < 2 || item.Get<UiButton>(Scope.Children) is not { } button)
            throw new InvalidOperationException($"The flag template \"{item.Name}\" needs a button and two images");

        int languageId = _buttons.Count;
        images[1].Sprite = flag;
        button.Clicked += () => Choose(languageId);
        _buttons.Add(button);
    }
}

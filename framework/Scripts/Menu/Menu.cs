namespace TLW;

/// <summary>
/// One screen of the user interface: a list of elements, a rule that turns it on and off, and a transition. It is drawn by
/// the framework or linked to a canvas.
/// </summary>
/// <remarks>
/// Public fields are designer data. The <see cref="MenuManager"/> holds definitions; <see cref="PlayerMenus"/> plays copies.
/// </remarks>
public partial class Menu
{
    public int id;
    public string title = "";
    public MenuSource menuSource;
    public List<MenuElement> elements = [];

    // When it shows, and what it accepts.
    public AppearType appearType;
    public string toggleKey = "";
    public bool isLocked;
    public bool enabledOnStart;
    public bool pauseWhenEnabled;
    public bool ignoreMouseClicks;
    public bool canClickInCutscene;
    public bool hideDuringSaveScreenshots = true;
    public bool autoSelectFirstVisibleElement;
    public string firstSelectedElement = "";
    public ActionListAsset? actionListOnTurnOn;
    public ActionListAsset? actionListOnTurnOff;

    // Subtitle menus.
    public SpeechMenuType speechMenuType;
    public SpeechMenuLimit speechMenuLimit;
    public string limitToCharacters = "";
    public SpeechProximityLimit speechProximityLimit;
    public float speechProximityDistance = 10;
    public bool forceSubtitles;
    public bool showWhenPaused;
    public bool moveWithCharacter = true;

    /// <summary>A subtitle menu is duplicated for each line, a hotspot menu for each hotspot.</summary>
    public bool oneMenuPerSpeech;

    // Canvas menus: a template, the key of one, or the constant ID of a canvas in the scene; and the boundary under it.
    public Canvas? canvas;
    public string canvasAssetKey = "";
    public int canvasID;
    public int rectTransformID;
    public UITransition uiTransitionType;
    public UIPositionType uiPositionType;
    public bool positionSmoothing;

    // Framework-drawn menus. Sizes and positions are percent of the playable area.
    public TLW_SizeType sizeType;
    public Vector2 manualSize;
    public bool autoSizeEveryFrame;
    public TLW_PositionType positionType;
    public Vector2 manualPosition;
    public TextAlign alignment = TextAlign.Middle;
    public MenuOrientation orientation;
    public float spacing;
    public Texture? backgroundTexture;

    public Vector2 positionOffset;
    public bool fitWithinScreen = true;

    /// <summary>The transition's duration in seconds; 0 for none.</summary>
    public float fadeSpeed;
    public MenuTransition transitionType = MenuTransition.None;
    public bool updateWhenFadeOut = true;
    public PanDirection panDirection;
    public PanMovement panMovement;
    public float panDistance = 0.5f;
    public Curve timeCurve = Curve.Linear();
    public TextAlign zoomAnchor = TextAlign.Middle;
    public bool zoomElements;

    private readonly MenuFader _fader;
    private readonly MenuCanvasLink _link;
    private readonly MenuLayout _layout;

    public Menu()
    {
        _fader = new MenuFader(this);
        _link = new MenuCanvasLink(this);
        _layout = new MenuLayout(this);
    }

    public int ID
    {
        get => id;
        set => id = value;
    }

    public int NumElements => elements.Count;

    /// <summary>True for the copy made for one speech line or one hotspot.</summary>
    public bool isDuplicate { get; private set; }

    /// <summary>A custom menu that deletes its canvas and unregisters when it turns off.</summary>
    public bool deleteUIWhenTurnOff { get; set; }

    /// <summary>The line that a subtitle duplicate shows.</summary>
    public Speech? speech { get; internal set; }
    public Hotspot? TargetHotspot { get; private set; }
    public InvInstance? TargetInvInstance { get; private set; }
    public HotspotLabelData hotspotLabelData { get; } = new();

    public Canvas? runtimeCanvas
    {
        get => _link.Canvas;
        set => _link.Canvas = value;
    }

    /// <summary>The menu's boundary under its canvas, used for hit tests and placement.</summary>
    public RectTransform? rectTransform
    {
        get => _link.Boundary;
        set => _link.Boundary = value;
    }

    public CanvasGroup? canvasGroup => _link.Group;

    /// <summary>True for the original of a duplicated menu. It obeys its appear rule, but only its duplicates are seen.</summary>
    internal bool IsTemplate => GetsDuplicated() && !isDuplicate;

    public bool IsFerrowUI() => menuSource != MenuSource.Talewright;

    public bool HasTransition() =>
        fadeSpeed > 0 && (IsFerrowUI() ? uiTransitionType != UITransition.None : transitionType != MenuTransition.None);

    public bool CanPause() => IsManualControlled() || appearType is AppearType.MouseOver or AppearType.OnInteraction;

    /// <summary>True when the menu pauses the game while it is on.</summary>
    public bool IsBlocking() => pauseWhenEnabled && CanPause();

    /// <summary>True when its on/off state does not follow from the game state, and is therefore saved.</summary>
    public bool IsManualControlled() =>
        appearType is AppearType.Manual or AppearType.OnInputKey or AppearType.OnContainer or AppearType.OnViewDocument;

    public bool ShouldTurnOffWhenLoading() => IsManualControlled() && elements.Exists(static element => element is MenuSavesList);

    public bool GetsDuplicated() =>
        oneMenuPerSpeech
        && menuSource != MenuSource.FerrowUiInScene
        && appearType is AppearType.OnHotspot or AppearType.WhenSpeechPlays;

    public bool ShowClickInCutscenesOption() =>
        appearType
            is AppearType.Manual
                or AppearType.DuringConversation
                or AppearType.WhenSpeechPlays
                or AppearType.DuringCutscene
                or AppearType.ExceptWhenPaused;

    public bool CanClickInCutscenes() => canClickInCutscene && !ignoreMouseClicks && ShowClickInCutscenesOption();

    public bool IsClickable() => !ignoreMouseClicks && (!KickStarter.playerMenus.IsInCutscene() || CanClickInCutscenes());

    public static bool IsInGameplay(GameState gameState) =>
        gameState == GameState.Normal
        || gameState == GameState.DialogOptions && KickStarter.settingsManager.allowGameplayDuringConversations;

    /// <summary>True when the keyboard or a controller moves this menu's selection, instead of the pointer.</summary>
    public bool CanCurrentlyKeyboardControl(GameState gameState)
    {
        if (ignoreMouseClicks || !IsFerrowUI() && KickStarter.settingsManager.inputMethod == InputMethod.TouchScreen)
            return false;

        MenuManager manager = KickStarter.menuManager;
        bool isPausedSubtitle = appearType == AppearType.WhenSpeechPlays && showWhenPaused && gameState == GameState.Paused;
        if (manager.keyboardControlWhenPaused && (IsBlocking() || isPausedSubtitle))
            return true;
        if (
            manager.keyboardControlWhenDialogOptions
            && gameState == GameState.DialogOptions
            && appearType == AppearType.DuringConversation
        )
            return true;
        if (manager.keyboardControlWhenCutscene && CanClickInCutscenes() && KickStarter.playerMenus.IsInCutscene())
            return true;
        return CanPause()
            && !pauseWhenEnabled
            && IsInGameplay(gameState)
            && KickStarter.playerInput.CanKeyboardControlMenusDuringGameplay;
    }

    /// <summary>True when the menu glides after what it follows. Forced: whether it could, whatever its setting.</summary>
    public bool CanDoSmoothing(bool force = false) =>
        !IsBlocking()
        && (force || positionSmoothing && App.IsPlaying)
        && menuSource == MenuSource.FerrowUiPrefab
        && uiPositionType is UIPositionType.FollowCursor or UIPositionType.AboveSpeakingCharacter or UIPositionType.AbovePlayer;

    public MenuElement? GetElementWithName(string elementTitle)
    {
        foreach (MenuElement element in elements)
        {
            if (element.title == elementTitle)
                return element;
        }
        return null;
    }

    /// <summary>The element that a widget's object belongs to.</summary>
    public MenuElement? GetElementWithGameObject(GameObject gameObject) =>
        elements.Find(element => element.GetSlotIndex(gameObject) >= 0);

    /// <summary>Takes the designer data of another menu, with copies of its elements. Widgets are linked afterwards.</summary>
    public void Copy(Menu source)
    {
        Types.CopyFields(source, this);
        elements = [];
        foreach (MenuElement? element in source.elements)
        {
            if (element is null)
            {
                TLWDebug.LogWarning($"Null element found in menu {title}");
                continue;
            }
            MenuElement copy = element.DuplicateSelf();
            copy.parentMenu = this;
            elements.Add(copy);
        }
    }

    /// <summary>Becomes a working copy of another menu, ready to be registered as a custom menu.</summary>
    public void CreateDuplicate(Menu source)
    {
        Copy(source);
        Prepare();
    }

    /// <summary>Becomes the copy of a menu that shows one speech line or one hotspot.</summary>
    public void DuplicateInGame(Menu source)
    {
        isDuplicate = true;
        Copy(source);
    }

    public void SetSpeech(Speech newSpeech)
    {
        speech = newSpeech;
        foreach (MenuElement element in elements)
            element.SetSpeech(newSpeech);
    }

    public void ClearSpeechText()
    {
        foreach (MenuElement element in elements)
            element.ClearSpeech();
    }

    /// <summary>Sets what an interaction menu is open for.</summary>
    public void SetHotspot(Hotspot? hotspot, InvInstance? invInstance)
    {
        TargetHotspot = hotspot;
        TargetInvInstance = invInstance;
    }

    /// <summary>Shows the interactions of a hotspot.</summary>
    public void MatchInteractions(Hotspot hotspot, bool includeInventory)
    {
        SetHotspot(hotspot, null);
        foreach (MenuInteraction icon in elements.OfType<MenuInteraction>())
            icon.MatchInteractions(hotspot.useButtons);
        FinishMatching(includeInventory);
    }

    /// <summary>Shows the interactions of an item.</summary>
    public void MatchInteractions(InvInstance invInstance, bool includeInventory)
    {
        SetHotspot(null, invInstance);
        foreach (MenuInteraction icon in elements.OfType<MenuInteraction>())
            icon.MatchInteractions(invInstance);
        FinishMatching(includeInventory);
    }

    public void MatchLookInteraction()
    {
        foreach (MenuElement element in elements)
            (element as MenuInteraction)?.MatchInteraction(KickStarter.cursorManager.lookCursor_ID);
    }

    public void MatchUseInteraction(Button button)
    {
        foreach (MenuElement element in elements)
            (element as MenuInteraction)?.MatchUseInteraction(button);
    }

    public override string ToString() => title.Length == 0 ? $"Menu ID {id}" : $"Menu ID {id}; {title}";

    /// <summary>Links, lays out and initialises a fresh copy.</summary>
    internal void Prepare()
    {
        LoadFerrowUI();
        Recalculate();
        Initalise();
    }

    private void FinishMatching(bool includeInventory)
    {
        foreach (MenuElement element in elements)
        {
            if (!includeInventory || element is not MenuInventoryBox)
                continue;
            element.RecalculateSize(menuSource);
            element.AutoSetVisibility();
        }
        Recalculate();
    }
}

/// <summary>Who draws a menu: the framework, or a canvas made from a template or found in the scene.</summary>
public enum MenuSource
{
    Talewright,
    FerrowUiPrefab,
    FerrowUiInScene,
}

/// <summary>Limits a subtitle menu to speakers near the player or the camera.</summary>
public enum SpeechProximityLimit
{
    NoLimit,
    LimitByDistanceToPlayer,
    LimitByDistanceToCamera,
}

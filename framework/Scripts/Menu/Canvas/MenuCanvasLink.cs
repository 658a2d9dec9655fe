namespace TLW;

/// <summary>A menu's live canvas: finds or instantiates it, shows and hides it, and plays the transition on it.</summary>
internal sealed class MenuCanvasLink(Menu menu)
{
    private Animator? _animator;
    private Canvas? _wiredCanvas;
    private bool? _waitingTurnOnFades;
    private bool _isHiddenForScreenshot;

    public Canvas? Canvas
    {
        get => field.OrNull();
        set;
    }

    public RectTransform? Boundary
    {
        get => field.OrNull();
        set;
    }

    public CanvasGroup? Group
    {
        get => field.OrNull();
        private set;
    }

    public CanvasPlacement Placement { get; } = new(menu);

    /// <summary>True while the canvas template is being loaded by its key.</summary>
    public bool IsLoading { get; private set; }

    private bool FadesGroup => menu.uiTransitionType == UITransition.CanvasGroupFade && menu.fadeSpeed > 0;

    /// <summary>Links the boundary and the elements. False when there is no canvas, or not yet.</summary>
    public bool Load(bool addEventListeners)
    {
        bool hasReported = !LocateLocalCanvas();
        if (Canvas is not { } canvas)
        {
            if (!IsLoading && !hasReported)
                TLWDebug.LogWarning(
                    $"The Menu '{menu.title}' has its Source set to {menu.menuSource}, but no Linked Canvas can be found!"
                );
            return false;
        }

        // Only active widgets are found.
        canvas.GameObject.IsActive = true;
        AssignCamera();
        LinkCanvasParts(canvas);

        // A canvas in the scene is linked again after a load or a sub-scene; a second set of listeners would click twice.
        bool wires = addEventListeners && _wiredCanvas != canvas;
        if (wires)
            _wiredCanvas = canvas;
        foreach (MenuElement element in menu.elements)
        {
            element.parentMenu = menu;
            element.LoadFerrowUI(menu, canvas, wires);
        }
        return true;
    }

    public void TurnOnWhenLoaded(bool doFade) => _waitingTurnOnFades ??= doFade;

    public void CancelWaitingTurnOn() => _waitingTurnOnFades = null;

    public void AssignCamera()
    {
        if (Canvas is { } canvas && !canvas.Camera.Alive())
            canvas.Camera = KickStarter.CameraMain;
    }

    public void Show()
    {
        if (Canvas is not { } canvas || menu.IsTemplate)
            return;
        canvas.GameObject.IsActive = true;
        canvas.Enabled = true;
        ShowTransition();
    }

    public void Hide()
    {
        _isHiddenForScreenshot = false;
        if (Canvas is not { GameObject.IsActive: true } canvas)
            return;

        // Deactivating a widget clears its selection, so this must be asked first.
        bool hadSelection = KickStarter.playerMenus.DeselectEventSystemMenu(menu);
        SetAnimState();
        canvas.GameObject.IsActive = false;
        if (hadSelection)
            KickStarter.playerMenus.FindFirstSelectedElement(menu);
    }

    public void ShowTransition()
    {
        if (menu.uiTransitionType == UITransition.CustomAnimationBlend)
            SetAnimState();
        else if (FadesGroup)
            Group?.Alpha = menu.OnAmount;
    }

    public void SetAnimState()
    {
        if (menu.fadeSpeed <= 0 || !_animator.Alive() || !_animator.GameObject.IsActive)
            return;
        if (menu.uiTransitionType == UITransition.CustomAnimationBlend)
            _animator.Find("OnAmount")?.Float = menu.OnAmount;
        if (menu.uiTransitionType != UITransition.CustomAnimationStates)
            return;

        if (menu.IsFadingIn())
            _animator.Play("On", 0, menu.transitionProgress);
        else if (menu.IsFadingOut())
            _animator.Play("Off", 0, 1 - menu.transitionProgress);
        else
            _animator.Play(menu.IsEnabled() ? "OnInstant" : "OffInstant", 0, 0);
    }

    /// <summary>Tests a point in GUI pixels against a widget. Layout is valid on an inactive canvas too.</summary>
    public bool Contains(RectTransform? widget, Vector2 point)
    {
        if (widget is null || Canvas is null || menu.ignoreMouseClicks && Group is { IsInteractable: false })
            return false;
        return widget.Contains(MenuSpace.GuiToScreen(point));
    }

    public void ClearParent()
    {
        if (Canvas is not { Transform.Parent.Name: "_UI" } canvas)
            return;
        canvas.Transform.SetParent(null);
        if (menu.menuSource == MenuSource.FerrowUiPrefab)
            canvas.GameObject.MoveTo(Scenes.Kept);
    }

    /// <summary>Hides only the picture: deactivating the object would rewind its timelines and clear its selection.</summary>
    public void HideForScreenshot()
    {
        if (!menu.hideDuringSaveScreenshots || Canvas is not { IsActiveAndEnabled: true } canvas)
            return;
        _isHiddenForScreenshot = true;
        canvas.Enabled = false;
    }

    public void ShowAfterScreenshot()
    {
        if (!_isHiddenForScreenshot)
            return;
        _isHiddenForScreenshot = false;
        Canvas?.Enabled = true;
    }

    /// <summary>False when a loaded template turned out to have no canvas, which has then been reported.</summary>
    private bool LocateLocalCanvas()
    {
        if (menu.menuSource == MenuSource.FerrowUiInScene)
        {
            Canvas = ConstantID.GetComponent<Canvas>(menu.canvasID) ?? Canvas;
            return true;
        }
        if (Canvas is not null || IsLoading)
            return true;
        if (!KickStarter.menuManager.useAddressables || menu.canvasAssetKey.Length == 0)
        {
            if (menu.canvas.Alive())
                Instantiate(menu.canvas.GameObject);
            return true;
        }

        AssetLoad<GameObject> load = Assets.Load<GameObject>(menu.canvasAssetKey);
        if (load.IsDone)
            return load.Result is not { } template || Instantiate(template);
        IsLoading = true;
        load.Done += OnSpawnMenuAddressable;
        return true;
    }

    private void OnSpawnMenuAddressable(AssetLoad<GameObject> load)
    {
        bool? doFade = _waitingTurnOnFades;
        _waitingTurnOnFades = null;
        IsLoading = false;
        if (load.Result is not { } template || !Instantiate(template))
            return;
        menu.LoadFerrowUI();
        if (doFade is not null)
            menu.TurnOn(doFade.Value);
        else
            Hide();
    }

    private bool Instantiate(GameObject template)
    {
        if (template.Get<Canvas>() is null)
        {
            Log.Warning($"Menu {menu.title} Addressable asset {template.Name} has no Canvas component attached");
            return false;
        }
        GameObject instance = template.Copy();
        instance.MoveTo(Scenes.Kept);
        Canvas = instance.Get<Canvas>();
        return true;
    }

    private void LinkCanvasParts(Canvas canvas)
    {
        GameObject root = canvas.GameObject;
        Boundary = Serializer.GetGameObjectComponent<RectTransform>(menu.rectTransformID, root);
        if (Boundary?.GameObject == root)
            TLWDebug.LogWarning(
                $"The boundary of Menu '{menu.title}' is its Canvas itself - it should be a child object of the Canvas.",
                canvas
            );

        Group = root.Get<CanvasGroup>();
        _animator = root.Get<Animator>();

        // A pausing menu stops game time before its own transition has played.
        if (menu.uiTransitionType == UITransition.CustomAnimationStates)
            _animator?.UsesRealTime = true;
        if (menu.uiTransitionType == UITransition.CanvasGroupFade && Group is null)
            TLWDebug.LogWarning(
                $"The Canvas {canvas.Name} has no CanvasGroup, so the fade transition cannot be performed.",
                canvas
            );
        if (FadesGroup && !menu.IsOn())
            Group?.Alpha = 0;
    }
}

/// <summary>The transition of a canvas menu.</summary>
public enum UITransition
{
    None,
    CanvasGroupFade,
    CustomAnimationStates,
    CustomAnimationBlend,
}

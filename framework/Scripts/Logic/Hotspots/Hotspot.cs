namespace TLW;

/// <summary>The role that a button has on its hotspot.</summary>
public enum HotspotInteractionType
{
    NotFound,
    Use,
    Examine,
    Inventory,
    UnhandledInventory,
    UnhandledUse,
}

/// <summary>Which positions a hotspot's centre point replaces.</summary>
public enum CentrePointOverrides
{
    FacingAndIconPosition,
    FacingPositionOnly,
    IconPositionOnly,
}

public enum DoubleClickingHotspot
{
    MakesPlayerRun,
    TriggersInteractionInstantly,
    DoesNothing,
    IsRequiredToUse,
}

/// <summary>
/// A scene object that the player can point at and interact with. It holds the buttons; <see cref="PlayerInteraction"/> decides
/// which one a click means. It is switched on and off by moving its object between the <see cref="HotspotLayers"/>.
/// </summary>
public partial class Hotspot : RegisteredComponent, ITranslatable
{
    public InteractionSource interactionSource;

    /// <summary>The hotspot is only on while this camera is active. At run time set <see cref="LimitToCamera"/>.</summary>
    public _Camera? limitToCamera;
    public InteractiveBoundary? interactiveBoundary;

    /// <summary>The display name; empty for the object's name.</summary>
    public string hotspotName = "";
    public int lineID = -1;
    public int displayLineID = -1; // lineID, or the line given by a rename
    public bool canBeLowerCase; // after a prefix

    public Highlight? highlight;
    public Marker? walkToMarker;
    public Transform? centrePoint;
    public CentrePointOverrides centrePointOverrides;
    public string iconSortingLayer = "";
    public int iconSortingOrder;
    public bool playerTurnsHead = true;

    private Collider3D? _collider3D;
    private Collider2D? _collider2D;
    private bool _isOn = true;
    private bool _isTooFarAway;

    public Hotspot()
    {
        Label = new HotspotLabel(this);
        Icon = new HotspotIconView(this);
        Cycle = new HotspotCycle(this);
    }

    /// <summary>Sets the camera limit and applies it at once.</summary>
    public _Camera? LimitToCamera
    {
        get => limitToCamera;
        set
        {
            bool wasLimited = limitToCamera.Alive();
            limitToCamera = value;
            if (value.Alive())
                LimitToActiveCamera(KickStarter.mainCamera?.attachedCamera);
            else if (wasLimited && _isOn)
                TurnOn(false);
        }
    }

    internal HotspotLabel Label { get; }
    internal HotspotIconView Icon { get; }
    internal HotspotCycle Cycle { get; }
    internal bool IsOnDeactivatedLayer => GameObject.Layer == HotspotLayers.Deactivated;

    public override void OnWake()
    {
        if (KickStarter.Optional.settingsManager is { interactionMethod: TLW_InteractionMethod.ContextSensitive })
            UpgradeUseButton();

        _collider3D = GameObject.Get<Collider3D>();
        _collider2D = GameObject.Get<Collider2D>();
        highlight ??= GameObject.Get<Highlight>();
        lastInteractionIndex = FindFirstEnabledInteraction();
        displayLineID = lineID;
        Icon.CopySettingsGraphic();
    }

    public override void OnEnable()
    {
        base.OnEnable();
        EventManager.OnSwitchCamera += OnSwitchCamera;
        EventManager.OnChangeLanguage += OnChangeLanguage;
    }

    public override void OnDisable()
    {
        base.OnDisable();
        EventManager.OnSwitchCamera -= OnSwitchCamera;
        EventManager.OnChangeLanguage -= OnChangeLanguage;
        StopPlayerWalkingHere();
        Icon.DestroyWorldIcon();
    }

    public void TurnOn() => TurnOn(true);

    /// <param name="manualSet">False only moves the layer, as the camera limit does; the on/off state stays.</param>
    public virtual void TurnOn(bool manualSet)
    {
        MoveToLayer(_isTooFarAway ? HotspotLayers.Distant : HotspotLayers.Active);
        if (!manualSet)
            return;

        if (!_isOn)
        {
            _isOn = true;
            EventManager.Call_OnTurnHotspot(this, true);
        }
        if (KickStarter.mainCamera is { } mainCamera)
            LimitToActiveCamera(mainCamera.attachedCamera);
    }

    public void TurnOff() => TurnOff(true);

    /// <param name="manualSet">False only moves the layer, as the camera limit does; the on/off state stays.</param>
    public virtual void TurnOff(bool manualSet)
    {
        MoveToLayer(HotspotLayers.Deactivated);
        if (manualSet)
        {
            if (_isOn)
            {
                _isOn = false;
                EventManager.Call_OnTurnHotspot(this, false);
            }
            KickStarter.player?.hotspotDetector.OrNull()?.ForceRemoveHotspot(this);
        }
        StopPlayerWalkingHere();
    }

    /// <summary>Also true while only the camera limit hides the hotspot.</summary>
    public virtual bool IsOn() => !IsDestroyed && (_isOn || !IsOnDeactivatedLayer);

    public void LimitToActiveCamera(_Camera? activeCamera)
    {
        if (!limitToCamera.Alive())
            return;
        if (activeCamera == limitToCamera && _isOn)
            TurnOn(false);
        else
            TurnOff(false);
    }

    public bool PlayerIsWithinBoundary() => InteractiveBoundary.Admits(interactiveBoundary);

    public void Select()
    {
        EventManager.Call_OnChangeHotspot(this, true);
        if (highlight.OrNull() is { highlightWhenSelected: true } selected)
            selected.HighlightOn();
        Icon.ResetAnimation();
    }

    public void Deselect()
    {
        EventManager.Call_OnChangeHotspot(this, false);
        if (highlight.OrNull() is { highlightWhenSelected: true } selected)
            selected.HighlightOff();
    }

    public void DeselectInstant()
    {
        EventManager.Call_OnChangeHotspot(this, false);
        highlight.OrNull()?.HighlightOffInstant();
    }

    public void Flash()
    {
        highlight.OrNull()?.Flash();
        Icon.ResetAnimation();
    }

    public void SetAsActive() => KickStarter.playerInteraction.SetActiveHotspot(this);

    public void SetAsInactive()
    {
        if (KickStarter.playerInteraction.GetActiveHotspot() == this)
            KickStarter.playerInteraction.SetActiveHotspot(null);
    }

    public void ShowInteractionMenus() => KickStarter.Optional.playerMenus?.EnableInteractionMenus(this);

    public void ShowInteractionMenu(Menu menu, bool includeInventoryItems = true)
    {
        menu.MatchInteractions(this, includeInventoryItems);
        menu.TurnOn();
    }

    /// <param name="newLineID">Below 0 the name keeps being translated by <see cref="lineID"/>.</param>
    public void SetName(string newName, int newLineID)
    {
        hotspotName = newName;
        displayLineID = newLineID < 0 ? lineID : newLineID;
    }

    public string GetName(int languageNumber) => Label.GetName(languageNumber);

    /// <summary>The name, preceded by the verb or item phrase that says what a click would do.</summary>
    /// <param name="cursorID">The verb; -1 for the one that a click would use.</param>
    public string GetFullLabel(int languageNumber = 0, int cursorID = -1) => Label.GetFull(languageNumber, cursorID);

    public override string ToString() => hotspotName.Length > 0 ? hotspotName : Name;

    public virtual string GetTranslatableString(int index) => ToString();

    public virtual int GetTranslationID(int index) => lineID;

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.Hotspot;

    public virtual Vector3 GetIconPosition(bool inLocalSpace = false) =>
        GetCentre(CentrePointOverrides.FacingPositionOnly, inLocalSpace);

    public virtual Vector3 GetFacingPosition(bool inLocalSpace = false) =>
        GetCentre(CentrePointOverrides.IconPositionOnly, inLocalSpace);

    /// <summary>In pixels from the bottom left.</summary>
    public Vector2 GetIconScreenPosition() =>
        KickStarter.CameraMain?.WorldToScreen(GetIconPosition()).AsVector2() ?? Vector2.Zero;

    /// <summary>Fades the icon in or out where the icon display is <see cref="HotspotIconDisplay.ViaScriptOnly"/>. Speed 0 is instant.</summary>
    public void SetIconVisibility(bool makeVisible, float speed = 5) => Icon.SetVisibility(makeVisible, speed);

    /// <summary>The verb icon that stands for the hotspot; cached until <see cref="ResetMainIcon"/>.</summary>
    public CursorIcon? GetMainIcon() => Icon.MainIcon;

    public void ResetMainIcon() => Icon.ResetMainIcon();

    /// <summary>Updates the icon's alpha. False when the icon cannot be shown at all.</summary>
    public bool UpdateIcon() => Icon.UpdateAlpha();

    public void DrawHotspotIcon(bool inWorldSpace = false) => Icon.Draw(inWorldSpace);

    /// <summary>Brightens the highlight as the cursor comes nearer.</summary>
    public void SetProximity(bool isGameplay)
    {
        if (!highlight.Alive())
            return;

        float brightness = 0;
        if (isGameplay && !IsOnDeactivatedLayer)
        {
            Rect screen = TLWScreen.safeArea;
            float distance = Vector2.Distance(GetIconScreenPosition(), KickStarter.playerInput.mousePosition);
            float diagonal = new Vector2(screen.Width, screen.Height).Length();
            brightness = 1 - distance / diagonal * KickStarter.settingsManager.highlightProximityFactor;
        }
        highlight.SetMinHighlight(brightness);
    }

    /// <summary>Keeps the hotspot on the distant layer while it is outside the player's detector.</summary>
    public void UpdateProximity(DetectHotspots? detectHotspots)
    {
        _isTooFarAway = detectHotspots.Alive() && !detectHotspots.IsHotspotInTrigger(this);
        if (GameObject.Layer == (_isTooFarAway ? HotspotLayers.Active : HotspotLayers.Distant))
            MoveToLayer(_isTooFarAway ? HotspotLayers.Distant : HotspotLayers.Active);
    }

    /// <summary>Keeps the hotspot on the distant layer unless it handles the selected item or verb, and returns whether it does.</summary>
    public bool UpdateUnhandledVisibility()
    {
        InvInstance? selected = KickStarter.runtimeInventory.SelectedInstance;
        bool isHandled = InvInstance.IsValid(selected)
            ? HasEnabledInvInteraction(selected.itemID)
            : HasEnabledUseInteraction(KickStarter.playerCursor.GetSelectedCursorID());
        if (!IsOnDeactivatedLayer)
            MoveToLayer(isHandled ? HotspotLayers.Active : HotspotLayers.Distant);

        // The frame loop does not update a hidden hotspot, whose icon would stay as it was last drawn.
        if (!isHandled)
            Icon.Hide();
        return isHandled;
    }

    private void OnSwitchCamera(_Camera? from, _Camera to, float seconds) => LimitToActiveCamera(to);

    private void OnChangeLanguage(int language) => Label.Forget();

    private void MoveToLayer(int layer)
    {
        if (layer >= 0)
            GameObject.Layer = layer;
    }

    private void StopPlayerWalkingHere()
    {
        if (KickStarter.Optional.playerInteraction is { } interaction && interaction.hotspotMovingTo == this)
            interaction.StopMovingToHotspot();
    }

    private Vector3 GetCentre(CentrePointOverrides withoutCentrePoint, bool inLocalSpace)
    {
        Vector3 centre = Transform.Position;
        if (centrePoint.Alive() && centrePointOverrides != withoutCentrePoint)
            centre = centrePoint.Position;
        else if (_collider3D is { IsActiveAndEnabled: true })
            centre = _collider3D.Bounds.Center;
        else if (_collider2D.Alive() && _collider2D.IsActiveAndEnabled)
            centre = _collider2D.Bounds.Center;
        return inLocalSpace ? centre - Transform.Position : centre;
    }
}

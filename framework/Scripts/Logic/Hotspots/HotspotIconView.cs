/*
 * Holds one alpha for a hotspot's icon and draws the icon with it. UpdateAlpha works out the alpha
 * from the camera, the hotspot's layer, what stands in between, the interaction menu and the
 * display setting. Draw only reads that alpha, so UpdateAlpha has to run first for the icon to be
 * current. Depending on its argument, Draw paints through the GUI or moves a sprite object that is
 * created on first need. The picture is the hotspot's copy of the settings graphic or a copy of a
 * verb's cursor icon, kept until ResetMainIcon.
 */
namespace TLW;

/// <summary>Fades and draws the icon that marks a hotspot, in the GUI pass or as a sprite in the scene.</summary>
internal sealed class HotspotIconView(Hotspot hotspot)
{
    private const float FadeSpeedUnderMenu = 5;
    private const float WorldScalePerSize = 25;
    /// <summary>
    /// One step of an 8-bit colour channel; an alpha below it is drawn as 0.
    /// </summary>
    private const float LeastVisibleAlpha = 1 / 255f;

    private readonly CursorIconBase _graphic = new();
    private readonly LerpUtils.FloatLerp _alphaLerp = new();
    private CursorIcon? _mainIcon;
    private SpriteRenderer? _worldIcon;
    private float _alpha;
    private bool _isShownByScript;
    private float _scriptFadeSpeed = 5;
    private bool _hasWarnedOfMissingHighlight;

    /// <summary>
    /// A failed lookup is not kept: while no button yields an icon, each read searches again. An
    /// icon once found stays, even if the buttons change, until ResetMainIcon drops it.
    /// </summary>
    public CursorIcon? MainIcon => _mainIcon ??= GenerateMainIcon();

    private static SettingsManager Settings => KickStarter.settingsManager;

    /// <summary>The fade after a flash only approaches 0, and would keep an invisible icon in the draw list for good.</summary>
    private float DrawnAlpha => _alpha < LeastVisibleAlpha ? 0 : _alpha;

    private CursorIconBase? ShownIcon => Settings.hotspotIcon == HotspotIcon.Texture ? _graphic : MainIcon;

    /// <summary>Each hotspot animates a copy of its own.</summary>
    public void CopySettingsGraphic()
    {
        if (KickStarter.Optional.settingsManager is { } settings)
            _graphic.Copy(settings.hotspotIconGraphic);
    }

    public void ResetMainIcon() => _mainIcon = null;

    public void ResetAnimation()
    {
        _graphic.Reset();
        _mainIcon?.Reset();
    }

    /// <summary>
    /// Only stores the wish. UpdateAlpha acts on it, and only under ViaScriptOnly; a speed of 0 or
    /// less switches without a fade.
    /// </summary>
    public void SetVisibility(bool isShown, float speed)
    {
        _isShownByScript = isShown;
        _scriptFadeSpeed = speed;
    }

    /// <summary>
    /// False means that the icon cannot be seen now. True does not promise a visible icon, as the
    /// alpha may still be 0. Without a camera the alpha keeps its last value.
    /// </summary>
    public bool UpdateAlpha()
    {
        if (KickStarter.CameraMain is not { } camera)
            return false;

        // The ray cast in IsOccluded comes after the two cheaper tests, so it is spent only on
        // icons that pass them.
        if (hotspot.IsOnDeactivatedLayer || IsBehind(camera) || IsOccluded(camera) || !KickStarter.stateHandler.IsInGameplay())
        {
            // Cut at once instead of faded, so a later scripted fade starts from 0.
            _alpha = 0;
            return false;
        }

        bool isUnderMenu = Settings.hideIconUnderInteractionMenu && KickStarter.playerMenus.IsInteractionMenuOn();
        _alpha = isUnderMenu ? _alphaLerp.Update(_alpha, 0, FadeSpeedUnderMenu) : GetAlphaByDisplay();
        return true;
    }

    /// <summary>
    /// The sprite object stays in the scene at alpha 0, ready for the next Draw; DestroyWorldIcon
    /// is what removes it.
    /// </summary>
    public void Hide()
    {
        _alpha = 0;
        FadeWorldIcon();
    }

    public void Draw(bool inWorldSpace)
    {
        // Comes before the early returns, so that a sprite left in the scene fades out too when
        // nothing more is drawn.
        FadeWorldIcon();
        if (DrawnAlpha <= 0 || KickStarter.CameraMain is not { } camera)
            return;

        Vector2 screenPosition = hotspot.GetIconScreenPosition();
        // Comparing with false lets the icon through when there is no main camera to ask.
        if (KickStarter.mainCamera?.IsPointInCamera(screenPosition) == false)
            return;
        if (inWorldSpace)
            DrawInWorld(camera.Transform);
        else
            DrawOnScreen(screenPosition);
    }

    public void DestroyWorldIcon()
    {
        _worldIcon.OrNull()?.GameObject.Destroy();
        _worldIcon = null;
    }

    private void FadeWorldIcon()
    {
        if (_worldIcon.Alive())
            _worldIcon.Color = _worldIcon.Color with { A = DrawnAlpha };
    }

    /// <summary>
    /// A negative product means more than 90 degrees away from the view direction; exactly 90 gives
    /// 0 and does not count as behind.
    /// </summary>
    private bool IsBehind(Camera camera) =>
        Vector3.Dot(camera.Transform.Forward, hotspot.Transform.Position - camera.Transform.Position) < 0;

    private bool IsOccluded(Camera camera)
    {
        if (!Settings.occludeIcons || camera.IsOrthographic)
            return false;
        // The ray ends at the icon: what lies behind it hides nothing.
        Ray ray = new(camera.Transform.Position, hotspot.GetIconPosition() - camera.Transform.Position);
        // Obstacles farther away than hotspotRaycastLength are not looked for.
        float length = MathF.Min(Settings.hotspotRaycastLength, ray.Direction.Length());
        // Only colliders on the active hotspot layer can hide the icon, and the hotspot's own
        // collider does not count when it is hit first.
        return Physics3D.First(ray, length, Layers.Mask(HotspotLayers.Active), out Hit3D hit)
            && hit.Collider.GameObject != hotspot.GameObject;
    }

    /// <summary>
    /// Without a highlight the two highlight modes leave the alpha as it was. GetFlashAlpha is
    /// handed the current alpha because its result depends on it.
    /// </summary>
    private float GetAlphaByDisplay() =>
        Settings.hotspotIconDisplay switch
        {
            HotspotIconDisplay.Always => 1,
            HotspotIconDisplay.ViaScriptOnly => GetScriptedAlpha(),
            HotspotIconDisplay.OnlyWhenHighlighting => RequireHighlight()?.GetHighlightAlpha() ?? _alpha,
            HotspotIconDisplay.OnlyWhenFlashing => RequireHighlight()?.GetFlashAlpha(_alpha) ?? _alpha,
            _ => 0,
        };

    private float GetScriptedAlpha()
    {
        float target = _isShownByScript ? 1 : 0;
        return _scriptFadeSpeed > 0 ? _alphaLerp.Update(_alpha, target, _scriptFadeSpeed) : target;
    }

    private Highlight? RequireHighlight()
    {
        if (hotspot.highlight.Alive())
            return hotspot.highlight;

        // The alpha is worked out again and again, so the warning is given once per view and not
        // at every update.
        if (!_hasWarnedOfMissingHighlight)
        {
            _hasWarnedOfMissingHighlight = true;
            TLWDebug.LogWarning(
                $"Cannot display correct Hotspot Icon alpha on {hotspot.Name} because it has no associated Highlight object.",
                hotspot
            );
        }
        return null;
    }

    private void DrawOnScreen(Vector2 screenPosition)
    {
        // Otherwise the sprite would remain beside the GUI icon after a change from world to
        // screen space.
        DestroyWorldIcon();
        // The GUI colour is shared, so it is put back after drawing; otherwise whatever is drawn
        // next would take on this alpha.
        Color guiColor = Gui.Color;
        Gui.Color = guiColor with { A = _alpha };
        ShownIcon?.Draw(screenPosition, true);
        Gui.Color = guiColor;
    }

    private void DrawInWorld(Transform view)
    {
        if (!_worldIcon.Alive())
            _worldIcon = CreateWorldIcon();
        // Set at every draw, so the sprite follows the animation, the hotspot and the camera's
        // rotation.
        _worldIcon.Sprite = ShownIcon?.GetAnimatedSprite(true);
        _worldIcon.Transform.Position = hotspot.GetIconPosition();
        _worldIcon.Transform.Rotation = Maths.Look(view.Forward, view.Up);
    }

    private SpriteRenderer CreateWorldIcon()
    {
        GameObject icon = new($"{hotspot.Name} - icon");
        // A hotspotIconSize of 0.04 gives a scale of 0.04 * 25 = 1. It is read only here, so a new
        // size shows once the sprite is created again.
        icon.Transform.LocalScale = new Vector3(Settings.hotspotIconSize * WorldScalePerSize);
        SpriteRenderer renderer = icon.Add<SpriteRenderer>();
        if (hotspot.iconSortingLayer.Length > 0)
            renderer.SortingLayer = hotspot.iconSortingLayer;
        renderer.Order = hotspot.iconSortingOrder;
        // FadeWorldIcon ran before this sprite existed, so the first alpha has to be set here.
        renderer.Color = renderer.Color with { A = _alpha };
        return renderer;
    }

    private CursorIcon? GenerateMainIcon()
    {
        if (
            GetMainButton() is not { } button
            || KickStarter.Optional.cursorManager?.GetCursorIconFromID(button.iconID) is not { } verb
        )
            return null;
        CursorIcon copy = new();
        copy.Copy(verb, true);
        return copy;
    }

    /// <summary>
    /// The order decides the icon: with useButton disabled and a look button whose iconID is 2,
    /// icon 2 wins even if the hotspot has other use buttons. Those are tried last.
    /// </summary>
    private Button? GetMainButton()
    {
        if (hotspot is { provideUseInteraction: true, useButton: { iconID: >= 0, isDisabled: false } })
            return hotspot.useButton;
        if (hotspot is { provideLookInteraction: true, lookButton: { iconID: >= 0, isDisabled: false } })
            return hotspot.lookButton;
        return hotspot.provideUseInteraction ? hotspot.GetFirstUseButton() : null;
    }
}

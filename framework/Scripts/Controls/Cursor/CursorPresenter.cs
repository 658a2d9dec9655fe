/*
 * Takes the image chosen for the cursor and puts it on screen by one of three routes. Show picks
 * the route from the rendering mode and, for hardware, from whether the system cursor can carry
 * the image; otherwise it draws in software. Show and Hide hand pictures to Send, which drops
 * repeats and forwards changes to SetHardwareCursor or SetUICursor. Both of these end in Announce,
 * which records the picture in _sent and raises the event. CurrentTexture holds the texture of the
 * last Show, or null after Hide.
 */
namespace TLW;

/// <summary>Presents the chosen cursor image: drawn in the GUI pass, as the system cursor, or through the interface cursor.</summary>
internal sealed class CursorPresenter
{
    private const int CursorDepth = -1;

    /// <summary>What the system or interface cursor was last given, so that only changes raise an event.</summary>
    private (Texture? Texture, Vector2 ClickOffset)? _sent;
    /// <summary>
    /// Grows while an active item pulses and returns to 0 as soon as an item is drawn without
    /// pulsing, so each pulse begins faded out.
    /// </summary>
    private float _pulseTime;

    public Texture? CurrentTexture { get; private set; }

    private static CursorManager Cursors => KickStarter.cursorManager;
    private static SettingsManager Settings => KickStarter.settingsManager;
    private static Vector2 Position => KickStarter.playerInput.mousePosition;

    public void Hide()
    {
        CurrentTexture = null;
        Send(null, default);
        Cursor.IsVisible = false;
    }

    public void Show(CursorImage image)
    {
        Gui.Depth = CursorDepth;
        if (Cursors.cursorRendering == CursorRendering.FerrowUI)
        {
            CurrentTexture =
                image.Item != null ? GetItemTexture(image.Item, image.IsActive) : image.Icon?.GetAnimatedTexture(image.IsActive);
            Send(CurrentTexture, image.Icon?.clickOffset ?? default);
            Cursor.IsVisible = false;
        }
        else if (CanShowHardwareCursor(image))
        {
            CurrentTexture = image.Icon?.GetAnimatedTexture(image.IsActive);
            Send(CurrentTexture, image.Icon?.clickOffset ?? default);
            // Without a texture the pointer still shows if the main cursor is meant to be
            // displayed.
            Cursor.IsVisible = CurrentTexture != null || CursorChoice.IsMainCursorDisplayed;
        }
        else
            DrawInSoftware(image);
    }

    public void SetHardwareCursor(Texture? texture, Vector2 clickOffset)
    {
        Vector2 size = texture != null ? new Vector2(texture.Width, texture.Height) : Vector2.Zero;
        // Turns an offset from the image's centre into a pixel position within it. For a 32 by 32
        // texture, no offset gives (16, 16) and an offset of (0.25, 0) gives (8, 16).
        Cursor.SetPicture(texture, (new Vector2(0.5f) - clickOffset) * size, KickStarter.cursorManager.cursorMode);
        Announce(texture, clickOffset);
    }

    public void SetUICursor(Texture? texture, Vector2 clickOffset)
    {
        Cursor.IsVisible = false;
        Announce(texture, clickOffset);
    }

    /// <summary>The system cursor is a single image at the real mouse position.</summary>
    private static bool CanShowHardwareCursor(CursorImage image) =>
        Cursors.cursorRendering == CursorRendering.Hardware
        && Settings.inputMethod == InputMethod.MouseAndKeyboard
        && image is { Item: null, SideIcon: null };

    /// <summary>
    /// Falls back in steps: the item's own cursor icon, then its active texture if wanted, then its
    /// plain texture.
    /// </summary>
    private static Texture? GetItemTexture(InvInstance item, bool isActive) =>
        item.CursorIcon?.GetAnimatedTexture(isActive) ?? (isActive ? item.ActiveTex : null) ?? item.Tex;

    private void DrawInSoftware(CursorImage image)
    {
        // Hardware mode also comes here for items, side icons and other input methods, so a
        // picture sent earlier must be withdrawn or it would show beside the drawn one. In
        // software mode Send forwards nothing.
        Send(null, default);
        CurrentTexture = image.Item != null ? DrawItem(image.Item, image.IsActive) : image.Icon?.Draw(Position, image.IsActive);
        // Stands one main icon's width to the right, or at the pointer itself if there is no main
        // icon.
        image.SideIcon?.Draw(Position + new Vector2(image.Icon?.GetPixelWidth() ?? 0, 0), image.IsActive);
        if (
            Cursors.cursorRendering == CursorRendering.Software
            && InvInstance.IsValid(KickStarter.runtimeInventory.SelectedInstance)
        )
            KickStarter.runtimeInventory.DrawSelectedInventoryCount();

        // A game without cursor images still needs a pointer.
        Cursor.IsVisible =
            CurrentTexture == null && CursorChoice.IsMainCursorDisplayed && Settings.inputMethod == InputMethod.MouseAndKeyboard;
    }

    private Texture? DrawItem(InvInstance item, bool isActive)
    {
        bool pulses = isActive && Settings.inventoryActiveEffect == InventoryActiveEffect.Pulse;
        _pulseTime = pulses ? _pulseTime + Settings.inventoryPulseSpeed * Time.RealDelta : 0;
        if (item.CursorIcon is { } icon && icon.texture.Alive())
            return icon.Draw(Position, isActive);

        Rect area = TaleGame.GUIBox(Position, Cursors.inventoryCursorSize);
        area.X += Cursors.inventoryCursorOffset.X * area.Width;
        area.Y += Cursors.inventoryCursorOffset.Y * area.Height;
        // While pulsing, the plain look is the base and the active texture is faded in over it
        // below.
        Texture? texture = GetItemTexture(item, isActive && !pulses);
        if (texture.Alive())
            Gui.Draw(texture, area, Fit.Inside);
        if (pulses && item.ActiveTex is { } activeTexture)
        {
            Color color = Gui.Color;
            // The opacity rises and falls in a straight line over a period of 2: time 0 gives 0,
            // 0.5 gives 0.5, 1 gives 1, 1.5 gives 0.5 and 2 gives 0 again.
            Gui.Color = color with { A = 1 - Math.Abs(_pulseTime % 2 - 1) };
            Gui.Draw(activeTexture, area, Fit.Inside);
            // Gui.Color is shared, so the old value is put back for whatever is drawn next.
            Gui.Color = color;
        }
        return texture;
    }

    private void Send(Texture? texture, Vector2 clickOffset)
    {
        // _sent starts as null, which equals no pair, so the first call goes through even with a
        // null texture.
        if (_sent == (texture, clickOffset))
            return;
        if (Cursors.cursorRendering == CursorRendering.Hardware)
            SetHardwareCursor(texture, clickOffset);
        else if (Cursors.cursorRendering == CursorRendering.FerrowUI)
            SetUICursor(texture, clickOffset);
    }

    private void Announce(Texture? texture, Vector2 clickOffset)
    {
        // Recorded here rather than in Send, so that direct calls to the public setters also count
        // in the next comparison.
        _sent = (texture, clickOffset);
        EventManager.Call_OnSetHardwareCursor(texture, clickOffset);
    }
}

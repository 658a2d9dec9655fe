namespace TLW;

/// <summary>
/// The cursor, whose picture shows what a click will do: wait, drag the view, walk there, or nothing special.
/// Where the game has no picture for it, the system's own pointer is shown.
/// </summary>
public class PlayerCursor : Component
{
    /// <summary>The verb that is chosen; below 0 there is none.</summary>
    public int selectedCursor = -1;

    /// <summary>The menu that the cursor can't leave.</summary>
    public Menu? limitCursorToMenu;

    private CursorIconBase? _icon;

    /// <summary>Hides the cursor whatever happens.</summary>
    public bool ForceOffCursor { get; set; }

    private static CursorManager Cursors => KickStarter.cursorManager;
    private static SettingsManager Settings => KickStarter.settingsManager;

    /// <summary>The system can only show one still picture, and only where the mouse is.</summary>
    private bool IsShownBySystem =>
        Cursors.cursorRendering == CursorRendering.Hardware
        && Settings.inputMethod == InputMethod.MouseAndKeyboard
        && _icon is { isAnimated: false };

    public void OnInitialiseScene()
    {
        if (Cursors.allowMainCursor && !Cursors.pointerIcon.texture.Alive())
        {
            TLWDebug.LogWarning("Main cursor has no texture - please assign one in the Cursor Manager.");
        }
        ResetSelectedCursor();
    }

    public void ResetSelectedCursor() => selectedCursor = -1;

    /// <summary>Whether a click means walking, where the player first chooses what to do.</summary>
    public virtual bool IsInWalkMode()
    {
        if (Settings.interactionMethod != TLW_InteractionMethod.ChooseInteractionThenHotspot || !Cursors.allowWalkCursor)
            return false;
        if (selectedCursor == -1)
            return true;
        bool isVerb = selectedCursor >= 0 && selectedCursor < Cursors.cursorIcons.Count;
        return isVerb && Cursors.syncWalkCursorWithInteraction && Cursors.cursorIcons[selectedCursor].id == Cursors.walkCursor_ID;
    }

    public void UpdateCursor()
    {
        bool isShown = IsShown();
        _icon = isShown && ChooseIcon() is { } icon && icon.texture.Alive() ? icon : null;

        Cursor.IsVisible = isShown && (_icon == null || IsShownBySystem);
        if (IsShownBySystem)
        {
            Texture picture = _icon!.texture!;
            Cursor.SetPicture(picture, (new Vector2(0.5f) - _icon.clickOffset) * new Vector2(picture.Width, picture.Height));
        }
        else
            Cursor.SetPicture(null, default);
    }

    public void DrawCursor()
    {
        if (_icon == null || IsShownBySystem)
            return;
        if ((_icon.isAnimated ? _icon.GetAnimatedSprite(true) : _icon.GetSprite()) is not { } sprite)
            return;

        float playableWidth = KickStarter.mainCamera?.GetPlayableScreenArea(false).Width ?? TLWScreen.width;
        Rect area = TaleGame.GUIBox(KickStarter.playerInput.mousePosition, _icon.size * playableWidth / TLWScreen.width);
        area.X += _icon.clickOffset.X * area.Width;
        area.Y += _icon.clickOffset.Y * area.Height;

        Gui.Depth = -1;
        Gui.Draw(sprite.Texture, area, Fit.Inside, GetPart(sprite));
    }

    private bool IsShown()
    {
        if (ForceOffCursor || (KickStarter.playerInput.cursorIsLocked && Settings.hideLockedCursor))
            return false;

        bool isTouched = Settings.inputMethod == InputMethod.TouchScreen,
            isAlways = Cursors.cursorDisplay == CursorDisplay.Always;
        return KickStarter.stateHandler.gameState switch
        {
            GameState.Cutscene => Cursors.waitIcon.texture.Alive(),
            GameState.Paused => Cursors.cursorDisplay != CursorDisplay.Never
                && (isTouched || !KickStarter.menuManager.keyboardControlWhenPaused),
            GameState.DialogOptions => isAlways && (isTouched || !KickStarter.menuManager.keyboardControlWhenDialogOptions),
            _ => isAlways
                && !(Cursors.hideCursorWhenDraggingMoveables && KickStarter.playerInput.dragState == DragState.Moveable),
        };
    }

    private static CursorIconBase? ChooseIcon()
    {
        if (KickStarter.stateHandler.IsInCutscene())
            return Cursors.waitIcon;
        if (KickStarter.playerInput.dragState == DragState._Camera && Cursors.cameraDragIcon.texture.Alive())
            return Cursors.cameraDragIcon;
        if (!Cursors.allowMainCursor && Settings.inputMethod != InputMethod.KeyboardOrController)
            return null;
        return IsOverWalkableArea() ? Cursors.walkIcon : Cursors.pointerIcon;
    }

    private static bool IsOverWalkableArea()
    {
        bool canWalk =
            Cursors.allowWalkCursor
            && KickStarter.stateHandler.IsInGameplay()
            && KickStarter.Optional.playerMenus is { isMouseOverMenu: false, interactionMenuIsOn: false };
        return canWalk
            && (!Cursors.onlyWalkWhenOverNavMesh || KickStarter.playerMovement.IsWalkable(KickStarter.playerInput.mousePosition));
    }

    private static Rect GetPart(Sprite sprite)
    {
        (float width, float height) = (sprite.Texture.Width, sprite.Texture.Height);
        return new Rect(sprite.Area.X / width, sprite.Area.Y / height, sprite.Area.Width / width, sprite.Area.Height / height);
    }
}

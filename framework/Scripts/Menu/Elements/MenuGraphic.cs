/*
 * Picks one picture per frame for a menu and shows it by either of two routes. PreDisplay
 * refreshes the source that graphicType names, then SetUIGraphic pushes the result into a linked
 * canvas widget; in a framework-drawn menu Display draws the same sprite itself. GetSprite is the
 * common point of both routes and of AutoSize, so a new kind of picture has to be handled there as
 * well as in PreDisplay. Portraits come from a remembered speech, while document, objective and
 * page pictures share one cached texture and sprite.
 */
namespace TLW;

/// <summary>Shows a picture: a fixed graphic, the speaker's portrait, or that of a document, an objective or a journal page.</summary>
public class MenuGraphic : MenuElement
{
    public TLW_GraphicType graphicType;
    public CursorIconBase graphic = new();
    public UIImageType uiImageType;
    public string linkedJournalElementName = "";

    /// <summary>
    /// Changes together with _sprite, and only in SetLocalTexture, so the sprite covers exactly
    /// this texture and both are null at the same time.
    /// </summary>
    private Texture? _localTexture;
    private Sprite? _sprite;
    private Speech? _speech;
    /// <summary>
    /// Set once a speech is handed over through SetSpeech, and not reset afterwards. From then on
    /// the dialogue system is no longer asked for the latest speech, and ClearSpeech keeps the one
    /// it was given.
    /// </summary>
    private bool _isDuppingSpeech;
    private Char? _portraitCharacter;
    private Char? _portraitCharacterOverride;
    private MenuJournal? _linkedJournal;
    /// <summary>
    /// Limits the lookup by name to one attempt, so a missing journal is warned about once and not
    /// on each PreDisplay.
    /// </summary>
    private bool _hasLookedForJournal;

    public UiImage? uiImage { get; private set; }

    /// <summary>Shows this character's portrait whoever speaks; null returns to the speaker.</summary>
    public Char? PortraitCharacterOverride
    {
        set => _portraitCharacterOverride = value;
    }

    protected override Component? Widget => uiImage;

    public override void LoadFerrowUI(Menu menu, Canvas canvas, bool addEventListeners = true) =>
        uiImage = LinkUIElement(canvas, uiImage);

    public void SetNormalGraphicTexture(Texture? texture) => graphic.ReplaceTexture(texture);

    public override void SetSpeech(Speech speech)
    {
        _isDuppingSpeech = true;
        _speech = speech;
    }

    public override void ClearSpeech()
    {
        if (graphicType != TLW_GraphicType.DialoguePortrait)
            return;
        _portraitCharacter = null;
        // A speech that was handed over stays, so the next PreDisplay can find its speaker again.
        if (!_isDuppingSpeech)
            _speech = null;
    }

    public override void OnMenuTurnOn(Menu menu)
    {
        base.OnMenuTurnOn(menu);
        // Chooses the picture as the menu turns on, so the widget does not start with the one from
        // the last time it was open.
        PreDisplay(0, Options.GetLanguage(), false);
    }

    public override void RecalculateSize(MenuSource source)
    {
        // The animation is reset before the widget is filled, so the widget receives the graphic's
        // restarted state.
        graphic.Reset();
        SetUIGraphic();
        base.RecalculateSize(source);
    }

    public override void PreDisplay(int slot, int languageNumber, bool isActive)
    {
        switch (graphicType)
        {
            case TLW_GraphicType.DialoguePortrait:
                FindPortraitCharacter();
                break;

            // The last picture stays while the menu of a closed document fades out.
            case TLW_GraphicType.DocumentTexture when KickStarter.runtimeDocuments.ActiveDocument is { } document:
                SetLocalTexture(document.texture);
                break;
            case TLW_GraphicType.ObjectiveTexture:
                // Unlike the document case this one has no guard: with no objective selected the
                // texture is null and the picture is cleared.
                SetLocalTexture(KickStarter.runtimeObjectives.SelectedObjective?.linkedObjective?.texture);
                break;
            case TLW_GraphicType.PageTexture when FindLinkedJournal() is { } journal:
                SetLocalTexture(GetPageTexture(journal));
                break;
        }
        SetUIGraphic();
    }

    public override void Display(TextStyle style, int slot, float zoom, bool isActive)
    {
        base.Display(style, slot, zoom, isActive);
        if (GetSprite() is not { Texture: var texture, Area: var area })
            return;
        // Gui.Draw takes the part as fractions of the whole texture. For a 256 x 128 texture and a
        // 64 x 64 area at corner (64, 0), the corner becomes (0.25, 0) and the size (0.25, 0.5).
        Rect part = Rect.At(area.Corner / SizeOf(texture), area.Size / SizeOf(texture));
        Gui.Draw(texture, ZoomRect(relativeRect, zoom), Fit.Stretch, part);
    }

    protected override void AutoSize()
    {
        // Without a sprite the slot keeps the size it had.
        if (GetSprite() is { } sprite)
            slotSize = MenuSpace.PixelsToPercent(sprite.Area.Size);
    }

    private static Vector2 SizeOf(Texture texture) => new(texture.Width, texture.Height);

    /// <summary>
    /// A journal that follows the open document takes its picture from the document instance, where
    /// pages count from 0: showPage 3 asks for index 2. Other journals, or one whose document has
    /// closed, use the texture of their current page.
    /// </summary>
    private static Texture? GetPageTexture(MenuJournal journal) =>
        journal.journalType == JournalType.DisplayActiveDocument
        && KickStarter.runtimeDocuments.ActiveDocumentInstance is { } document
            ? document.GetPageTexture(journal.showPage - 1)
            : journal.GetCurrentPage()?.texture;

    private void FindPortraitCharacter()
    {
        // When the dialogue system has no speech for this menu, the last one is kept, so the
        // portrait remains after the line ends until ClearSpeech.
        if (!_isDuppingSpeech)
            _speech = KickStarter.dialog.GetLatestSpeech(parentMenu) ?? _speech;
        _portraitCharacter = _portraitCharacterOverride.OrNull() ?? _speech?.GetSpeakingCharacter();
    }

    private MenuJournal? FindLinkedJournal()
    {
        if (_hasLookedForJournal || parentMenu is null)
            return _linkedJournal;
        _hasLookedForJournal = true;
        _linkedJournal = parentMenu.GetElementWithName(linkedJournalElementName) as MenuJournal;
        if (_linkedJournal is null)
            TLWDebug.LogWarning($"Graphic element {title} cannot find the linked Journal element {linkedJournalElementName}");
        return _linkedJournal;
    }

    private void SetLocalTexture(Texture? texture)
    {
        texture = texture.OrNull();
        // PreDisplay comes here repeatedly with the same texture; returning early avoids building
        // a new sprite each time.
        if (texture == _localTexture)
            return;
        _localTexture = texture;
        _sprite = texture is null ? null : new Sprite(texture, Rect.At(Vector2.Zero, SizeOf(texture)));
    }

    /// <summary>This frame's picture; of an animated one, the current frame.</summary>
    private Sprite? GetSprite() =>
        graphicType switch
        {
            TLW_GraphicType.Normal => graphic.GetAnimatedSprite(true),
            TLW_GraphicType.DialoguePortrait => _portraitCharacter.OrNull()?.GetPortraitSprite(),
            _ => _sprite,
        };

    /// <summary>
    /// Falls back to the fixed graphic's texture when there is no portrait or local texture.
    /// GetSprite has no such fallback, so the two image types can differ when the source is empty.
    /// </summary>
    private Texture? GetRawTexture() =>
        (graphicType == TLW_GraphicType.DialoguePortrait ? _portraitCharacter.OrNull()?.GetPortrait().texture : _localTexture)
        ?? graphic.GetAnimatedTexture();

    private void SetUIGraphic()
    {
        if (!uiImage.Alive())
            return;

        // A fixed graphic without a texture leaves the widget's own picture in place.
        bool hasOwnPicture = graphicType == TLW_GraphicType.Normal && !graphic.texture.Alive();
        if (uiImageType == UIImageType.RawImage && !hasOwnPicture)
            uiImage.Texture = GetRawTexture();
        else if (!hasOwnPicture)
            uiImage.Sprite = GetSprite();
        UpdateUIElement(uiImage);
    }
}

public enum TLW_GraphicType
{
    Normal,
    DialoguePortrait,
    DocumentTexture,
    ObjectiveTexture,
    PageTexture,
}

/// <summary>Whether a graphic's widget is given a sprite or a texture.</summary>
public enum UIImageType
{
    Image,
    RawImage,
}

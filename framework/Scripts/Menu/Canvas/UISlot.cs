namespace TLW;

/// <summary>Links one slot of a list element to a button of a canvas menu, with the text and image inside that button.</summary>
public class UISlot
{
    /// <summary>The constant ID of the button under the menu's canvas.</summary>
    public int uiButtonID;

    private UiText? _text;
    private UiImage? _image;
    private ControlColors _originalColours;
    private Sprite? _originalSprite;
    private Sprite? _emptySprite;
    private bool _isCleared;

    public UiButton? uiButton { get; private set; }

    /// <summary>The sprite made from the texture last shown, kept until the texture changes.</summary>
    public Sprite? sprite { get; set; }

    private bool IsSelected => uiButton.Alive() && EventSystem.Current?.Selected == uiButton.GameObject;

    public void LinkUIElements(Canvas? canvas, LinkUIGraphic linkUIGraphic, Texture? emptySlotTexture = null)
    {
        _emptySprite = emptySlotTexture.Alive() ? WholeSprite(emptySlotTexture) : null;

        // Only active widgets are found, so a slot that is hidden while its canvas is linked again keeps its button.
        if (canvas.Alive() && uiButton.Alive() && uiButton.Transform.IsUnder(canvas.Transform))
            return;
        uiButton = Serializer.GetGameObjectComponent<UiButton>(uiButtonID, canvas.OrNull()?.GameObject);
        _text = uiButton?.GameObject.Get<UiText>(Scope.Children);
        _image = uiButton is null ? null : FindImage(uiButton, linkUIGraphic);
        _originalColours = uiButton?.Colors ?? default;
        _originalSprite = _image?.Sprite;
    }

    public void SetText(string text)
    {
        if (_text.Alive())
            _text.Text = text;
    }

    /// <summary>Shows a texture; without one, the empty-slot picture.</summary>
    public void SetImage(Texture? texture)
    {
        if (!_image.Alive())
            return;
        if (texture.Alive() && sprite?.Texture != texture)
            sprite = WholeSprite(texture);
        SetImageAsSprite(texture.Alive() ? sprite : null);
    }

    public void SetImageAsSprite(Sprite? newSprite)
    {
        if (!_image.Alive())
            return;
        _image.Texture = null;
        _image.Sprite = newSprite ?? _emptySprite;
        _isCleared = false;
    }

    public void ShowUIElement(UIHideStyle style)
    {
        if (!App.IsPlaying || !uiButton.Alive())
            return;
        if (style == UIHideStyle.DisableObject)
            uiButton.GameObject.IsActive = true;
        else if (_isCleared)
            SetImageAsSprite(_originalSprite);
    }

    public void ShowUIElement(UISelectableHideStyle style) => SetShown(style, true);

    /// <summary>Hides the slot. True when its button held the selection.</summary>
    public bool HideUIElement(UIHideStyle style, Texture? emptyTexture = null)
    {
        if (!App.IsPlaying || !uiButton.Alive())
            return false;
        if (style == UIHideStyle.DisableObject)
            return HideUIElement(UISelectableHideStyle.DisableObject);

        // A cleared button stays selected, and is hidden again in every frame: only the first time is news.
        bool wasSelected = IsSelected && !_isCleared;
        SetImage(emptyTexture);
        SetText("");
        _isCleared = true;
        return wasSelected;
    }

    /// <summary>Hides the slot. True when its button held the selection.</summary>
    public bool HideUIElement(UISelectableHideStyle style)
    {
        bool wasSelected = IsSelected;
        SetShown(style, false);
        return wasSelected;
    }

    /// <summary>Lets the button report its selection and its right clicks to the element.</summary>
    public void AddClickHandler(Menu menu, MenuElement element, int slot)
    {
        if (uiButton.Alive())
            UISlotClickRight.AddTo(uiButton.GameObject).Setup(menu, element, slot);
    }

    public void SetColours(Color normal, Color highlighted)
    {
        if (uiButton.Alive())
            uiButton.Colors = uiButton.Colors with { Normal = normal, Highlighted = highlighted, Selected = highlighted };
    }

    public void RestoreColour()
    {
        if (uiButton.Alive())
            uiButton.Colors = _originalColours;
    }

    private static Sprite WholeSprite(Texture texture) => new(texture, new Rect(0, 0, texture.Width, texture.Height));

    private static UiImage? FindImage(UiButton button, LinkUIGraphic linkUIGraphic)
    {
        if (linkUIGraphic == LinkUIGraphic.ImageComponent)
            return button.GameObject.Get<UiImage>(Scope.Children);
        if (button.Target is UiImage image)
            return image;

        string reason = button.Target is { } target
            ? $"as {target.GetType().Name} is not an Image component"
            : "because it has none";
        TLWDebug.LogWarning($"Cannot assign UI Image for {button.Name}'s target graphic {reason}.", button);
        return null;
    }

    private void SetShown(UISelectableHideStyle style, bool isShown)
    {
        if (!App.IsPlaying || !uiButton.Alive())
            return;
        if (style == UISelectableHideStyle.DisableObject)
            uiButton.GameObject.IsActive = isShown;
        else
            uiButton.IsInteractable = isShown;
    }
}

/// <summary>How a slot beyond the end of its list is hidden.</summary>
public enum UIHideStyle
{
    DisableObject,
    ClearContent,
}

/// <summary>Which image of a slot's button shows the slot's picture.</summary>
public enum LinkUIGraphic
{
    ImageComponent,
    ButtonTargetGraphic,
}

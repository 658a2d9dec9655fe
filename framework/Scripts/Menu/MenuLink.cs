namespace TLW;

/// <summary>Ties a scene object to a menu element: it can click the element and report its label and visibility.</summary>
public class MenuLink : Component
{
    public string menuName = "";
    public string elementName = "";
    public int slot;

    /// <summary>The text on this object mirrors the element's label.</summary>
    public bool setTextLabels;

    private Menu? _menu;
    private MenuElement? _element;
    private UiText? _text;

    public override void OnReady()
    {
        if (menuName.Length == 0 || elementName.Length == 0)
            return;

        // Not built yet: 3D text meshes. A text on a world-space canvas serves in their place.
        _text = GameObject.Get<UiText>();
        _menu = PlayerMenus.GetMenuWithName(menuName);
        _element = _menu?.GetElementWithName(elementName);
        if (_element is null)
            TLWDebug.LogWarning($"Cannot find Menu Element with name: {elementName} on Menu: {menuName}", this);
    }

    public override void OnStep()
    {
        if (setTextLabels && _element is not null && _text.Alive())
            _text.Text = GetLabel(Options.GetLanguage());
    }

    public string GetLabel(int languageNumber) => _element?.GetLabel(slot, languageNumber) ?? "";

    public bool IsVisible() => _element is { IsVisible: true } && _menu?.IsVisible() == true;

    public void Interact()
    {
        if (_element is { isClickable: true })
            PlayerMenus.SimulateClick(menuName, _element, slot);
        else if (_element is not null)
            TLWDebug.Log($"Cannot click on {elementName}", this);
    }
}

namespace TLW;

/// <summary>Ties a scene object to a menu element: it can click the element and report its label and visibility.</summary>
public class MenuLink : Component
{
    public string menuName = "";
    public string elementName = "";
    public int slot;

    /// <summary>The text mesh or canvas text on this object mirrors the element's label.</summary>
    public bool setTextLabels;

    private Menu? _menu;
    private MenuElement? _element;
    private WorldText? _textMesh;
    private UiText? _text;

    public override void OnReady()
    {
        if (menuName.Length == 0 || elementName.Length == 0)
            return;

        _textMesh = GameObject.Get<WorldText>();
        _text = GameObject.Get<UiText>();
        _menu = PlayerMenus.GetMenuWithName(menuName);
        _element = _menu?.GetElementWithName(elementName);
        if (_element is null)
            TLWDebug.LogWarning($"Cannot find Menu Element with name: {elementName} on Menu: {menuName}", this);
    }

    public override void OnStep()
    {
        if (!setTextLabels || _element is null)
            return;
        string label = GetLabel(Options.GetLanguage());
        _textMesh.OrNull()?.Text = label;
        _text.OrNull()?.Text = label;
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

namespace TLW;

/// <summary>A menu: a rectangle of elements that appears by its own rule. Not built yet: those that the framework draws itself.</summary>
public class Menu
{
    public string title = "";
    public MenuSource menuSource;
    public List<MenuElement> elements = [];
    public Canvas? runtimeCanvas { get; set; }
    public RectTransform? rectTransform { get; set; }

    public bool IsFerrowUI() => menuSource != MenuSource.Talewright;

    /// <summary>The place of a menu that the framework draws; until it can, there is none.</summary>
    public Rect GetRect() => default;
}

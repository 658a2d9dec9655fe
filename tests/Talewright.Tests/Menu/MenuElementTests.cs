/*
 * Checks how a menu element finds its canvas widget by constant ID and how it hides that widget.
 * The nested Element calls the inherited linking and hiding methods and keeps the linked button in
 * a field that the tests can read or preset. Each test builds its own canvas in a fresh run and
 * sets a parent menu, whose source decides how a missing widget is treated.
 */
namespace TLW.Tests;

public class MenuElementTests
{
    private sealed class Element : MenuElement
    {
        public UiButton? Button;

        public void Link(Canvas canvas) => Button = LinkUIElement(canvas, Button);

        public void Show(UISelectableHideStyle style) => UpdateUISelectable(Button, style);
    }

    [Fact]
    public void An_element_finds_its_widget_and_hides_it_as_its_style_says()
    {
        using var run = TestRun.Open("Yard");
        Canvas canvas = new GameObject("Canvas").Add<Canvas>();
        GameObject button = new("Button", canvas.Transform);
        // This ID equals the element's linkedUiID, which is how Link finds the button.
        button.Add<ConstantID>().constantID = 12;
        UiButton widget = button.Add<UiButton>();

        Element element = new()
        {
            title = "Quit",
            linkedUiID = 12,
            parentMenu = new Menu { menuSource = MenuSource.FerrowUiPrefab },
        };
        element.Link(canvas);
        Assert.Same(widget, element.Button);

        element.IsVisible = false;
        // The milder style comes first: it must leave the object active, which could not be seen
        // once DisableObject had switched it off.
        element.Show(UISelectableHideStyle.DisableInteractability);
        Assert.Equal((false, true), (widget.IsInteractable, button.IsActive));
        element.Show(UISelectableHideStyle.DisableObject);
        Assert.False(button.IsActive);
    }

    [Theory]
    [InlineData(MenuSource.FerrowUiInScene, true)]
    [InlineData(MenuSource.FerrowUiPrefab, false)]
    public void A_missing_widget_is_reported_unless_the_canvas_stands_in_the_scene(MenuSource source, bool keepsOldLink)
    {
        using var run = TestRun.Open("Yard");
        Canvas canvas = new GameObject("Canvas").Add<Canvas>();
        UiButton old = new GameObject("Old").Add<UiButton>();
        Element element = new()
        {
            title = "Quit",
            linkedUiID = 12,
            Button = old,
            parentMenu = new Menu { menuSource = source },
        };
        // No object carries ID 12 here. An in-scene canvas keeps the old link silently, whereas a
        // prefab canvas drops it and logs a warning.
        element.Link(canvas);
        Assert.Equal(keepsOldLink, element.Button == old);
        Assert.Equal(
            !keepsOldLink,
            run.Logged(LogKind.Warning)
                .Any(line => line.StartsWith("Cannot find UiButton for menu element Quit in Canvas Canvas"))
        );
    }
}

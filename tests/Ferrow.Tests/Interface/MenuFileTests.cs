/*
 * Builds a whole menu from one JSON template and checks its layout, navigation, styles and calls
 * on a copy of a copy. The template is inactive, so the copy is switched on and a frame is run
 * before anything is measured. The controls are then looked up by path inside that copy, which
 * shows that references such as "#Quit" lead to the copy's own objects.
 */
namespace Ferrow.Tests;

public class MenuFileTests : ContentTest
{
    /// <summary>
    /// Names after "#" refer to objects within the template, and ":UiButton" picks a component. The
    /// call passes false to the button's IsInteractable.
    /// </summary>
    private const string Menu = """
        { "name": "Menu", "active": false, "rect": {},
          "components": [ { "type": "Canvas", "order": 3 }, { "type": "CanvasScaler", "reference": [640, 360], "match": "Expand" } ],
          "children": [
            { "name": "Panel", "rect": { "anchorMin": [0, 0], "anchorMax": [1, 0], "low": [10, 10], "high": [-10, 60], "pivot": [0, 0] },
              "components": [ { "type": "UiLayout", "kind": "Row", "spacing": 10 } ],
              "children": [
                { "name": "Play", "rect": { "size": [80, 30] },
                  "components": [
                    { "type": "UiImage", "color": "#FF8000" },
                    { "type": "UiButton", "colors": { "pressed": "#000000" }, "neighbours": { "up": "#Quit" },
                      "calls": [ { "target": "#Quit:UiButton", "method": "IsInteractable", "argument": false } ] } ],
                  "children": [ { "name": "Text", "components": [ { "type": "UiText", "text": "Play", "style": { "size": 18, "align": "Middle" } } ] } ] },
                { "name": "Quit", "rect": { "size": [80, 30] }, "components": [ { "type": "UiImage" }, { "type": "UiButton" } ] } ] } ] }
        """;

    [Fact]
    public void A_menu_written_by_hand_lies_and_works_as_its_file_says_and_so_does_its_copy()
    {
        Write("Menu.template.json", Menu);
        GameRun run = Begin();
        run.Frame(Tick);
        new GameObject("Events").Add<EventSystem>();
        GameObject menu = Assets.Find<GameObject>("Menu")!.Copy().Copy();
        menu.IsActive = true;
        run.Frame(Tick);

        var panel = (RectTransform)menu.Transform.Find("Panel")!;
        UiButton play = menu.Transform.Find("Panel/Play")!.GameObject.Get<UiButton>()!,
            quit = menu.Transform.Find("Panel/Quit")!.GameObject.Get<UiButton>()!;
        // The window is twice the reference of 640 by 360. The panel is 640 - 10 - 10 = 620 wide
        // and 60 - 10 = 50 high, and its pivot at (10, 10) lies at (20, 20) on the screen.
        Assert.Equal(
            (2, new Vector2(620, 50), new Vector2(20, 20)),
            (menu.Get<Canvas>()!.ScaleFactor, panel.Size, panel.ScreenPoint)
        );
        // In the row Quit starts at 80 + 10 = 90, so its centre is at 130; upwards it is 20 + 2 *
        // 25 = 70.
        Assert.Equal(new Vector2(20 + 2 * 130, 70), ((RectTransform)quit.Transform).ScreenPoint);
        // Up is the neighbour given in the file, Right is found from the positions.
        Assert.Equal((quit, quit), (play.Next(MoveDirection.Up), play.Next(MoveDirection.Right)));
        // The file sets only the pressed colour, so the others keep their defaults.
        Assert.Equal((new Color(0, 0, 0), ControlColors.Default.Normal), (play.Colors.Pressed, play.Colors.Normal));
        TextStyle style = play.GameObject.Get<UiText>(Scope.Children)!.Style;
        Assert.Equal((18, TextAlign.Middle, new Color(1, 1, 1), true), (style.Size, style.Align, style.Color, style.Wraps));

        EventSystem.Current!.Click(play.GameObject);
        Assert.Equal(ControlState.Disabled, quit.State);
    }
}

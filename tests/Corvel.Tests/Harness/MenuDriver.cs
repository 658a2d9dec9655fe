using TLW;

namespace Corvel.Tests;

/// <summary>Uses the canvas menus as a player would, with the simulated mouse.</summary>
public static class MenuDriver
{
    public static void ClickOn(this StoryRun run, MenuElement element, int slot = 0) =>
        run.ClickOn(element.GetRectTransform(slot)!);

    public static void ClickOn(this StoryRun run, Component widget, int button = 0)
    {
        Input.Mouse.MoveTo(((RectTransform)widget.Transform).ScreenPoint);
        run.Frames(2);
        Input.Mouse.Press(button);
        run.Frames();
        Input.Mouse.Release(button);
        run.Frames(2);
    }

    /// <summary>The titles of the elements whose widgets are on screen.</summary>
    public static string[] ShownElements(this Menu menu) =>
        [.. menu.elements.Where(it => it.GetRectTransform(0) is { GameObject.IsActiveInScene: true }).Select(it => it.title)];

    /// <summary>Gives every menu a fade; the base game's have none. For the <c>configure</c> step.</summary>
    public static void UseFades(float seconds)
    {
        foreach (Menu menu in KickStarter.menuManager.menus)
        {
            menu.uiTransitionType = UITransition.CanvasGroupFade;
            menu.fadeSpeed = seconds;
        }
    }
}

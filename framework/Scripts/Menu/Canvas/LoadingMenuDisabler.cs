namespace TLW;

/// <summary>Placed in the loading scene: hides the canvases of all menus but the loading menus while that scene is up.</summary>
public class LoadingMenuDisabler : Component
{
    private readonly List<Menu> _menusToReEnable = [];

    public override void OnEnable()
    {
        _menusToReEnable.Clear();
        if (KickStarter.Optional.playerMenus is null)
            return;
        foreach (Menu menu in PlayerMenus.GetMenus(true))
        {
            if (menu.appearType == AppearType.WhileLoading || menu.runtimeCanvas is not { GameObject.IsActive: true } canvas)
                continue;
            canvas.GameObject.IsActive = false;
            _menusToReEnable.Add(menu);
        }
    }

    public override void OnDisable()
    {
        foreach (Menu menu in _menusToReEnable)
        {
            if (menu.IsEnabled())
                menu.runtimeCanvas?.GameObject.IsActive = true;
        }
    }
}

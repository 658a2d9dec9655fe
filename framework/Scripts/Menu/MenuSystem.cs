namespace TLW;

/// <summary>The game's hooks into its menus.</summary>
public class MenuSystem : Component
{
    /// <summary>Called when a menu turns on, before its elements are told.</summary>
    public static void OnMenuEnable(Menu menu)
    {
        if (menu.title != "Pause" || menu.GetElementWithName("SaveButton") is not { } saveButton)
            return;
        saveButton.IsVisible = !PlayerMenus.IsSavingLocked();
        menu.Recalculate();
    }

    /// <summary>Called when a custom-script element is clicked. The framework itself does nothing here.</summary>
    public static void OnElementClick(Menu menu, MenuElement element, int slot, int buttonPressed) { }
}

/*
 * Creates the root, the panel and the widgets in that order and gives each a number, which it also
 * writes into the menu, its elements and their slots. The running menu finds its widgets through
 * these numbers. The menu's ID, source and elements must be set before the call.
 */
using System.Reflection;

namespace TLW.Tests;

/// <summary>Builds the canvas of a test menu: a panel with one row for each widget, linked by constant IDs.</summary>
internal static class TestCanvas
{
    private const float RowHeight = 40;
    private const float Width = 300;

    public static void BuildFor(Menu menu)
    {
        // An inactive object that outlives the scene serves as a template.
        GameObject root = new("TestCanvas") { IsActive = menu.menuSource == MenuSource.FerrowUiInScene };
        if (!root.IsActive)
            root.MoveTo(Scenes.Kept);
        menu.canvas = root.Add<Canvas>();
        root.Add<CanvasGroup>();
        // Each menu gets a block of 1000 numbers so that canvases do not share any: menu 2 starts
        // at 902,001.
        int nextID = 900_000 + menu.id * 1000;
        menu.canvasID = Identify(root);
        GameObject panel = new("Panel", root.Transform);
        panel.Add<UiImage>();
        menu.rectTransformID = Identify(panel);

        foreach (MenuElement element in menu.elements)
        {
            element.linkedUiID = Identify(AddWidget(panel, element));
            // Lists are recognised by their uiSlots field. Other elements are finished with one
            // widget.
            if (element.GetType().GetField("uiSlots") is not { } slotsField)
                continue;
            UISlot[] slots = new UISlot[SlotCount(element)];
            // Slot 0 reuses the widget made above, so a list of three slots gets three widgets and
            // not four.
            for (int i = 0; i < slots.Length; i++)
                slots[i] = new UISlot { uiButtonID = i == 0 ? element.linkedUiID : Identify(AddWidget(panel, element)) };
            slotsField.SetValue(element, slots);
        }
        // The panel's height depends on the number of rows, so this waits until all of them exist.
        Stack((RectTransform)panel.Transform);

        int Identify(GameObject it) => it.Add<ConstantID>().constantID = ++nextID;
    }

    private static int SlotCount(MenuElement list) =>
        list.GetType().GetField("maxSlots") is FieldInfo field ? (int)field.GetValue(list)! : list.numSlots;

    private static GameObject AddWidget(GameObject panel, MenuElement element)
    {
        GameObject widget = new(element.title, panel.Transform);
        // The exact type name decides, so a type that is not named below, such as a cycle or a
        // list, gets a button.
        string kind = element.GetType().Name;
        if (kind is "MenuLabel" or "MenuJournal")
        {
            widget.Add<UiText>();
            return widget;
        }

        widget.Add<UiImage>();
        if (kind == "MenuGraphic")
            return widget;
        widget.Add(
            kind switch
            {
                "MenuTimer" or "MenuSlider" => typeof(UiSlider),
                "MenuToggle" => typeof(UiToggle),
                "MenuInput" => typeof(UiInputField),
                _ => typeof(UiButton),
            }
        );
        GameObject text = new("Text", widget.Transform);
        text.Add<UiText>();
        ((RectTransform)text.Transform).Size = new Vector2(Width, RowHeight);
        return widget;
    }

    private static void Stack(RectTransform panel)
    {
        panel.Size = new Vector2(Width, RowHeight * panel.Children.Count);
        for (int i = 0; i < panel.Children.Count; i++)
        {
            var row = (RectTransform)panel.Children[i];
            row.Size = new Vector2(Width, RowHeight);
            // Offsets count from the panel's centre, with the first row on top. Three rows of 40
            // lie at 40, 0 and -40.
            row.Offset = new Vector2(0, panel.Size.Y / 2 - RowHeight * (i + 0.5f));
        }
    }
}

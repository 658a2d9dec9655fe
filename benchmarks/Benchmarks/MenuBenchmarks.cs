/*
 * Measures a frame with twenty menus, either drawn by the framework or backed by canvases, with
 * the pointer on an inventory item. Open fills the inventory, defines the menus through Define,
 * rebuilds them and moves the pointer. For canvas menus, Define also builds a template whose
 * widgets are tied to the menu elements by the numbers that AddWidget hands out. Open throws if no
 * item is hovered, because the figure would then leave out that work.
 */
using TLW;

namespace Benchmarks;

/// <summary>What do twenty menus cost a frame, five of them open, with the pointer over a full 40-slot inventory?</summary>
[MemoryDiagnoser]
public class MenuBenchmarks
{
    private const int Slots = 40;

    private GameRun _run = null!;
    /// <summary>
    /// Counts up across all menus, so each widget gets a number of its own, starting at 1.
    /// </summary>
    private int _lastID;

    [Params(MenuSource.Talewright, MenuSource.FerrowUiPrefab)]
    public MenuSource Source { get; set; }

    [GlobalSetup]
    public void Open()
    {
        _run = FrameworkRun.Open(new PlainDisplay(1280, 720));
        // The item is defined before its id is added to the inventory, which refers to it by that
        // id.
        for (int id = 0; id < Slots; id++)
        {
            KickStarter.inventoryManager.items.Add(
                new InvItem
                {
                    id = id,
                    label = $"Item {id}",
                    tex = new Texture(32, 32),
                }
            );
            KickStarter.runtimeInventory.Add(id);
        }

        AppearType[] closed =
        [
            AppearType.Manual,
            AppearType.DuringCutscene,
            AppearType.WhenSpeechPlays,
            AppearType.DuringConversation,
            AppearType.OnContainer,
        ];
        // Four of these menus show during gameplay; the other 15 take the five closed types in
        // turn, three each. With the inventory below, that makes twenty menus, five of them open.
        for (int i = 0; i < 19; i++)
            Define(
                i < 4 ? AppearType.DuringGameplay : closed[i % closed.Length],
                new MenuLabel(),
                new MenuButton(),
                new MenuButton()
            );
        Define(
            AppearType.DuringGameplay,
            new MenuInventoryBox
            {
                maxSlots = Slots,
                orientation = ElementOrientation.Grid,
                gridWidth = 10,
            }
        );
        KickStarter.playerMenus.RebuildMenus();
        _run.Frame(FrameworkRun.Tick);

        // The inventory is the last menu defined, so it is the last in the list; a menu defined
        // after it would break this lookup.
        Menu inventory = PlayerMenus.GetMenus()[^1];
        Input.Mouse.MoveTo(MenuSpace.GuiToScreen(inventory.GetSlotCentre(inventory.elements[0], 1)));
        for (int i = 0; i < 30; i++)
            _run.Frame(FrameworkRun.Tick);
        if (KickStarter.runtimeInventory.HoverInstance is null)
            throw new InvalidOperationException("The pointer is not over an item, so the figure would mean nothing.");
    }

    [GlobalCleanup]
    public void Close() => _run.Dispose();

    [Benchmark(Description = "a whole frame with twenty menus, five open")]
    public void Frame() => _run.Frame(FrameworkRun.Tick);

    private void Define(AppearType appearType, params MenuElement[] elements)
    {
        Menu menu = new()
        {
            id = KickStarter.menuManager.menus.Count,
            menuSource = Source,
            appearType = appearType,
            elements = [.. elements],
        };
        KickStarter.menuManager.menus.Add(menu);
        // Menus that the framework draws itself are complete here; the rest of the method only
        // builds canvas widgets.
        if (!menu.IsFerrowUI())
            return;

        GameObject template = new("Canvas") { IsActive = false };
        menu.canvas = template.Add<Canvas>();
        menu.rectTransformID = AddWidget<UiImage>(template);
        foreach (MenuElement element in elements)
        {
            // An inventory box needs a button for each of its 40 slots, while any other element is
            // linked to a single widget.
            if (element is MenuInventoryBox box)
                box.uiSlots =
                [
                    .. Enumerable.Range(0, Slots).Select(_ => new UISlot { uiButtonID = AddWidget<UiButton>(template) }),
                ];
            else
                element.linkedUiID = element is MenuLabel ? AddWidget<UiText>(template) : AddWidget<UiButton>(template);
        }
    }

    private int AddWidget<T>(GameObject canvas)
        where T : Component, new()
    {
        GameObject widget = new("Widget", canvas.Transform);
        // A button also needs an image and a text child, but the number returned is that of the
        // button's own object.
        if (widget.Add<T>() is UiButton)
        {
            widget.Add<UiImage>();
            new GameObject("Text", widget.Transform).Add<UiText>();
        }
        // The count already includes the new widget, so the first one is cell 1. Cell 12 lands in
        // column 2, row 1: x = -280, y = -140.
        int cell = canvas.Transform.Children.Count;
        ((RectTransform)widget.Transform).Offset = new Vector2(cell % 10 * 110 - 500, cell / 10 * 110 - 250);
        return widget.Add<ConstantID>().constantID = ++_lastID;
    }
}

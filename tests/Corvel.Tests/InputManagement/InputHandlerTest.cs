/*
 * Opens a story for one input method, fills the inventory and shows the in-game menus, so that
 * derived tests can send device events and read what came of them. The constructor prepares the
 * run before each test and Dispose ends it afterwards, as the test framework makes a new instance
 * per test. Tests take screen points from At, Slot, Portrait or Verb, act on them through Press or
 * Hold, and then compare Played, Selected or InventoryOffset. Much of the state read here is
 * static, so the static helpers need an open run.
 */
namespace Corvel.Tests;

/// <summary>
/// The yard with a door (look, pick, talk; takes the key) and a gate (an exit), played through simulated devices.
/// Ann carries Key, Rope, Oil Can and Card in the four slots, and two more items behind them.
/// </summary>
public abstract class InputHandlerTest : IDisposable
{
    protected const int KeySlot = 0;
    protected const int RopeSlot = 1;
    protected const int OilSlot = 2;
    protected const int CardSlot = 3;

    protected InputHandlerTest(InputMethod inputMethod)
    {
        Run = StoryRun.Open("Input", configure: _ => Configure(inputMethod));
        // Configure has to have extended the item list by now. Its two extra items make six for
        // four slots, so the inventory can page as far as offset 2.
        KickStarter.inventoryManager.items.ForEach(item => Inventory.Add(item.id));
        RuntimeMenu.ShowInGameUI(doFade: false);
        Run.Seconds(1);
    }

    protected StoryRun Run { get; }
    protected static RuntimeInventory Inventory => KickStarter.runtimeInventory;
    /// <summary>
    /// Null while no item is selected, which the tests use to check that an item was used up or put
    /// back.
    /// </summary>
    protected static string? Selected => Inventory.SelectedItem?.label;
    protected static int InventoryOffset => RuntimeMenu.inventoryBox.GetOffset();
    protected static Hotspot Door => Find.Component<Hotspot>("Door");
    protected static Hotspot Gate => Find.Component<Hotspot>("Gate");
    /// <summary>
    /// Needs a selected item. The check works because Configure gives the no-combo cursor a texture
    /// to be found here.
    /// </summary>
    protected static bool ShowsNoCombo => Inventory.SelectedInstance!.CursorIcon.texture is not null;

    /// <summary>The sections that have run, without those that precede every interaction.</summary>
    protected string Played => string.Join(", ", Run.Notes.Where(note => !note.StartsWith("_onPre", StringComparison.Ordinal)));

    /// <summary>
    /// The list also holds entries that are not on show, so inactive containers are left out.
    /// </summary>
    protected static IEnumerable<HotspotInteractionTooltipLogic.InteractionUIInfo> TooltipEntries =>
        HotspotInteractionTooltipLogic.interactUIs.Where(entry => entry.Container.IsActive);

    public void Dispose()
    {
        Run.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static Vector2 At(UiButton? button) => ((RectTransform)button!.Transform).ScreenPoint;

    protected static Vector2 At(Hotspot hotspot) => hotspot.GetIconScreenPosition();

    /// <summary>
    /// Counts places on the visible page, not items: KeySlot leads to the Key only while
    /// InventoryOffset is 0.
    /// </summary>
    protected static Vector2 Slot(int slot) => At(RuntimeMenu.inventoryBox.uiSlots[slot].uiButton);

    protected static Vector2 Portrait(int playerId) => At(MenuUtils.GetSwitchPlayerButton(playerId).uiButton);

    protected static Vector2 Verb(string title) =>
        (
            (RectTransform)MenuUtils.GetMenuElementByName(title, nameof(MenuName.Interaction)).GetObjectToSelect()!.Transform
        ).ScreenPoint;

    protected static void DrawIconsInScene()
    {
        KickStarter.settingsManager.hotspotIconDisplay = HotspotIconDisplay.ViaScriptOnly;
        KickStarter.settingsManager.hotspotDrawing = ScreenWorld.WorldSpace;
    }

    /// <summary>
    /// Rounding makes a fading icon comparable: an alpha above one half reads as 1, and one half or
    /// less as 0.
    /// </summary>
    protected static float IconAlpha(string hotspot) => MathF.Round(Find.Component<SpriteRenderer>($"{hotspot} - icon").Color.A);

    protected void Press(Key key) => Hold(() => Input.Keyboard.Press(key), () => Input.Keyboard.Release(key));

    /// <summary>A short press, and then long enough that the next one is no double click.</summary>
    protected void Hold(System.Action press, System.Action release, float seconds = 0.05f)
    {
        // Frames have to run between press and release, or the game would have no frame in which
        // the button is down.
        press();
        Run.Seconds(seconds);
        release();
        Run.Seconds(0.4f);
    }

    private static void Configure(InputMethod inputMethod)
    {
        // The components go onto the template of the persistent logic, so this has to happen
        // before the game makes its own object from it.
        GameObject logic = Assets.Find<GameObject>("Templates/ExtendedPersistentLogic")!;
        logic.Add<ControlsReader>().Map = Assets.Find<InputMap>("Controls");
        logic.Add<RuntimeInput>();
        logic.Get<GameAssetReferences>()!.noComboCursorTexture = new Texture(1, 1);
        KickStarter.inventoryManager.items.AddRange([new() { id = 4, label = "Nail" }, new() { id = 5, label = "Peg" }]);

        bool isTouch = inputMethod == InputMethod.TouchScreen;
        bool isController = inputMethod == InputMethod.KeyboardOrController;
        SettingsManager settings = KickStarter.settingsManager;
        settings.inputMethod = inputMethod;
        // The input method decides the settings below: the controller leaves interactions to
        // script and hides the cursor, while touch drags items and lets clicks pass the UI.
        settings.interactionMethod = isController
            ? TLW_InteractionMethod.CustomScript
            : TLW_InteractionMethod.ChooseHotspotThenInteraction;
        settings.seeInteractions = SeeInteractions.ClickOnHotspot;
        settings.cancelInteractions = CancelInteractions.ClickOffMenu;
        settings.ferrowUIClicksAlwaysBlocks = !isTouch;
        settings.defaultMouseClicks = inputMethod == InputMethod.MouseAndKeyboard;
        settings.inventoryDragDrop = isTouch;
        settings.touchScreenHotspotInput = TouchScreenHotspotInput.TouchDown;
        settings.closeInteractionMenuIfTapHotspot = !isTouch;
        KickStarter.cursorManager.cursorDisplay = isController ? CursorDisplay.Never : CursorDisplay.Always;

        List<Menu> menus = KickStarter.menuManager.menus;
        menus.Single(menu => menu.title == "Hotspot").uiPositionType = UIPositionType.OnHotspot;
        // One slot per press makes the offsets countable: a single step takes the inventory from 0
        // to 1.
        foreach (MenuButton button in menus.SelectMany(menu => menu.elements).OfType<MenuButton>())
            button.shiftAmount = 1;
        // Single throws unless the menus hold exactly one inventory box, so a second one would
        // stop every input test here.
        MenuInventoryBox items = menus.SelectMany(menu => menu.elements).OfType<MenuInventoryBox>().Single();
        items.inventoryBoxType = isTouch ? TLW_InventoryBoxType.Default : TLW_InventoryBoxType.CustomScript;
        // A drag begins while the finger is still down, so touch reacts to the press and the other
        // methods to the completed click.
        items.uiPointerState = isTouch ? UIPointerState.PointerDown : UIPointerState.PointerClick;
    }
}

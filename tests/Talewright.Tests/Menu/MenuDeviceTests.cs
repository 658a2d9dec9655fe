/*
 * Runs one press against every combination of element kind, menu source and input device, and
 * expects exactly one click event. The test builds an element from _kinds, Show puts it in an open
 * menu with content to click, and the press then comes either from a finger on the slot or from a
 * gamepad button. The gamepad has no pointer, so it depends on Show having the first visible
 * element selected.
 */
namespace TLW.Tests;

/// <summary>Works each clickable element kind with a controller and with a finger; the other menu tests use the mouse.</summary>
public class MenuDeviceTests
{
    /// <summary>
    /// Holds factories rather than elements, so each case works on a fresh element that no earlier
    /// case has changed.
    /// </summary>
    private static readonly Dictionary<string, Func<MenuElement>> _kinds = new()
    {
        ["button"] = () => new MenuButton(),
        ["cycle"] = () => new MenuCycle { optionsArray = ["One", "Two"] },
        ["saves"] = () => new MenuSavesList { autoHandle = false },
        ["profiles"] = () => new MenuProfilesList { autoHandle = false },
        ["items"] = () => MenuInventoryBoxTests.NewBox(),
        ["crafting"] = () => new MenuCrafting { title = "Bench" },
        ["verb"] = () => new MenuInteraction { iconID = 0, displayType = TLW_DisplayType.TextOnly },
        ["options"] = () => new MenuDialogList(),
    };

    /// <summary>
    /// Eight kinds, two sources and two input methods make 32 cases; a new entry in _kinds adds
    /// four more.
    /// </summary>
    public static MatrixTheoryData<string, MenuSource, InputMethod> Cases =>
        new(
            _kinds.Keys,
            [MenuSource.Talewright, MenuSource.FerrowUiPrefab],
            [InputMethod.KeyboardOrController, InputMethod.TouchScreen]
        );

    [Theory]
    [MemberData(nameof(Cases))]
    public void One_press_clicks_an_element_once(string kind, MenuSource source, InputMethod method)
    {
        using TestRun run = TestItems.Open(set: settings =>
        {
            settings.inputMethod = method;
            settings.interactionMethod = TLW_InteractionMethod.ChooseInteractionThenHotspot;
        });
        KickStarter.cursorManager.cursorIcons = [new CursorIcon { label = "Use" }];
        TestItems.Carry("key");
        MenuElement element = Show(run, source, _kinds[kind]());
        int clicks = 0;
        EventManager.OnMenuElementClick += (_, _, _, _) => clicks++;

        if (method == InputMethod.TouchScreen)
            Input.Touchscreen.Press(0, MenuSpace.GuiToScreen(element.ParentMenu!.GetSlotCentre(element, 0)));
        else
            Input.Gamepad.Set("buttonSouth", 1);
        // Holds the press over a stretch of time, so an element that reacted again while the
        // button stayed down would count more than one click.
        run.Seconds(0.2f);
        // Both devices are released whichever was used, which spares a second branch on the
        // method.
        Input.Touchscreen.Release(0);
        Input.Gamepad.Set("buttonSouth", 0);
        run.Seconds(0.2f);

        Assert.Equal(1, clicks);
    }

    /// <summary>Shows the element in a menu that a controller navigates, with something in its first slot.</summary>
    private static MenuElement Show(TestRun run, MenuSource source, MenuElement element)
    {
        Menu definition = TestMenus.Define(source, element);
        definition.autoSelectFirstVisibleElement = true;
        // Controller navigation is enabled below for paused menus, so the menu has to pause the
        // game for it to apply.
        definition.pauseWhenEnabled = true;
        if (element is MenuDialogList)
            definition.appearType = AppearType.DuringConversation;
        Menu menu = TestMenus.Add(definition);
        // Reads the input method that the test set while opening the run. Touch cases switch
        // navigation off, so only the finger can cause the click.
        KickStarter.menuManager.keyboardControlWhenPaused = KickStarter.settingsManager.inputMethod != InputMethod.TouchScreen;
        KickStarter.menuManager.keyboardControlWhenDialogOptions = KickStarter.menuManager.keyboardControlWhenPaused;

        // Fills the bench of the element in the menu, since that is the one to be clicked, not
        // necessarily the definition passed in.
        if (menu.elements[0] is MenuCrafting crafting)
            TestItems.Fill(crafting.IngredientsInvCollection, "rope");
        // A dialogue list appears during a conversation, so starting one opens the menu and
        // supplies its options. Other kinds are turned on directly.
        if (element is MenuDialogList)
        {
            Conversation talk = new GameObject("Talk").Add<Conversation>();
            talk.options = [new ButtonDialog(0, "yes", true), new ButtonDialog(1, "no", true)];
            talk.Interact();
        }
        else
        {
            menu.TurnOn();
        }
        run.Seconds(0.3f);
        // Callers need the element that is on show, because its ParentMenu gives the slot position
        // to touch.
        return menu.elements[0];
    }
}

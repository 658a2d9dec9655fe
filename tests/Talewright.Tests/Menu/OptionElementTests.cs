/*
 * Works cycles, sliders, toggles and text boxes with simulated mouse, keyboard, gamepad and touch
 * input, then checks the option or variable behind them, the text drawn and the action lists that
 * ran. A test prepares variables, languages and settings first and shows the menu afterwards, so
 * that the running menu starts from them. From then on it works with the elements of the running
 * menu, lets frames pass and reads the results. Tests that take a source repeat the same steps on
 * framework-drawn and canvas menus, which must behave alike.
 */
namespace TLW.Tests;

public class OptionElementTests : ActionListTest
{
    public static TheoryData<MenuSource> Sources => TestMenus.Sources;

    [Theory]
    [MemberData(nameof(Sources))]
    public void A_cycle_follows_its_variable_and_wraps_both_ways(MenuSource source)
    {
        // The value 7 lies beyond the three options, so the cycle has to fall back on the last one
        // and show "c". The left click then wraps from index 2 to 0, and three right clicks lead
        // from 0 to 2, 1 and 0 again.
        GVar level = AddVariable(VariableType.Integer);
        level.IntegerValue = 7;
        MenuCycle cycle = Show(
            source,
            new MenuCycle
            {
                cycleType = TLW_CycleType.Variable,
                optionsArray = ["a", "b", "c"],
                rightClickGoesBack = true,
            }
        );
        Assert.Equal(["Cycle : c"], TestMenus.ShownTexts());
        Run.ClickSlot(cycle);
        Assert.Equal(0, level.IntegerValue);
        Assert.Equal(["Cycle : a"], TestMenus.ShownTexts());
        int[] goingBack = [2, 1, 0];
        foreach (int value in goingBack)
        {
            Run.ClickSlot(cycle, button: 1);
            Assert.Equal(value, level.IntegerValue);
        }
    }

    [Fact]
    public void A_dropdown_lists_the_enabled_languages_and_sets_the_true_index()
    {
        // The disabled entry makes list position and language index differ: Deutsch is the second
        // entry offered but has index 2. If the dropdown stored its own row number, the option
        // would become 1, which is the disabled Latin.
        List<Language> languages = KickStarter.runtimeLanguages.Languages;
        languages.Clear();
        languages.AddRange([new() { name = "English" }, new() { name = "Latin", isDisabled = true }, new() { name = "Deutsch" }]);
        Menu definition = TestMenus.Define(
            MenuSource.FerrowUiPrefab,
            new MenuCycle { cycleType = TLW_CycleType.Language, cycleUIBasis = CycleUIBasis.Dropdown }
        );
        // TestCanvas builds a button for a cycle, so the first row of the panel is turned into a
        // dropdown here. Its ConstantID stays in place and still links it to the element. This has
        // to happen before ShowMenu, which makes the running menu from the definition.
        GameObject widget = definition.canvas!.Transform.Children[0].Children[0].GameObject;
        widget.Get<UiButton>()!.DestroyNow();
        widget.Add<UiDropdown>();
        widget.Transform.Children[0].GameObject.Name = "Label";
        var cycle = (MenuCycle)Run.ShowMenu(definition).elements[0];
        Assert.Equal(["English"], TestMenus.ShownTexts());

        Run.ClickSlot(cycle);
        Assert.Equal(2, Options.GetLanguage());
        Assert.Equal(["Deutsch"], TestMenus.ShownTexts());
    }

    [Theory]
    [MemberData(nameof(Sources))]
    public void A_toggle_writes_the_option_and_follows_it_without_a_false_click(MenuSource source)
    {
        ActionListAsset list = NewAsset(new ActionNote("clicked"));
        MenuToggle toggle = Show(source, new MenuToggle { toggleType = TLW_ToggleType.Subtitles, actionListOnClick = list });
        Run.ClickSlot(toggle);
        // TakeNotes empties the notes as it returns them, which is why the later check expects an
        // empty string and not "clicked" again.
        Assert.Equal((true, "clicked"), (Options.AreSubtitlesOn(), TakeNotes()));
        Assert.Equal(["Toggle : On"], TestMenus.ShownTexts());

        // The option changes behind the menu's back. The toggle has to take over the new value
        // within two frames without treating that as a click, which would run the list and leave a
        // note.
        Options.SetSubtitles(false);
        Frames(2);
        Assert.Equal(["Toggle : Off"], TestMenus.ShownTexts());
        // A framework-drawn toggle has no uiToggle, so the fallback of false satisfies the first
        // half of the check there.
        Assert.Equal((false, ""), (toggle.uiToggle?.Value ?? false, TakeNotes()));
    }

    /// <summary>
    /// With 4 steps the value snaps to quarters: 0.6 * 4 = 2.4 rounds to 2, which is 0.5, and 0.9 *
    /// 4 = 3.6 rounds to 4, which is 1. With 0 steps the value follows the pointer without
    /// snapping, so 0.3 stays 0.3.
    /// </summary>
    [Theory]
    [InlineData(MenuSource.Talewright, 4, 0.6f, 0.5f)]
    [InlineData(MenuSource.Talewright, 4, 0.9f, 1)]
    [InlineData(MenuSource.Talewright, 0, 0.3f, 0.3f)]
    [InlineData(MenuSource.FerrowUiPrefab, 0, 0.3f, 0.3f)]
    public void A_slider_follows_the_held_pointer_and_does_not_restart_its_running_list(
        MenuSource source,
        int steps,
        float place,
        float volume
    )
    {
        // The list lasts 100 frames, far longer than the drag. It is therefore still running when
        // the volume changes again, and a restart would show as a second "changed" in the notes.
        ActionListAsset list = NewAsset(new ActionNote("changed", frames: 100));
        list.actionListType = ActionListType.RunInBackground;
        MenuSlider slider = Show(
            source,
            new MenuSlider
            {
                sliderType = TLW_SliderType.Music,
                numberOfSteps = steps,
                useFullWidth = true,
                actionListOnChange = list,
            }
        );
        // A canvas slider gives its width through its RectTransform. A framework-drawn one has
        // none and gives its own size instead.
        float width = slider.GetRectTransform(0)?.Size.X ?? slider.GetSize().X;
        Run.PointAtSlot(slider);
        Input.Mouse.Press(0);
        Frames(2);
        // The pointer starts at the centre of the slot, which is place 0.5, so the move is
        // measured from there. For a width of 300, place 0.6 means 30 to the right and 0.3 means
        // 60 to the left. The button stays down throughout.
        Input.Mouse.MoveTo(Input.Mouse.Position + new Vector2((place - 0.5f) * width, 0));
        Frames(3);
        Assert.Equal(volume, Options.GetMusicVolume(), 0.01f);
        Assert.Equal("changed", TakeNotes());
    }

    [Fact]
    public void A_held_key_steps_a_slider_in_a_pause_menu_at_a_steady_rate()
    {
        KickStarter.menuManager.keyboardControlWhenPaused = true;
        GVar speed = AddVariable(VariableType.Float);
        // Ten steps over a range of 10 make one step worth 1, so a result of 3 means that the held
        // key stepped three times in 0.4 seconds. Because the menu pauses the game, the repeat
        // rate must not depend on game time that stands still.
        Menu definition = TestMenus.Define(
            MenuSource.Talewright,
            new MenuSlider
            {
                sliderType = TLW_SliderType.FloatVariable,
                maxValue = 10,
                numberOfSteps = 10,
            }
        );
        definition.pauseWhenEnabled = true;
        Run.ShowMenu(definition);
        Input.Keyboard.Press(Key.RightArrow);
        Run.Seconds(0.4f);
        Assert.Equal(3, speed.FloatValue, 0.001f);
    }

    [Theory]
    [InlineData(MenuSource.Talewright, InputMethod.KeyboardOrController, true)]
    [InlineData(MenuSource.FerrowUiPrefab, InputMethod.KeyboardOrController, true)]
    [InlineData(MenuSource.Talewright, InputMethod.KeyboardOrController, false)]
    [InlineData(MenuSource.FerrowUiPrefab, InputMethod.KeyboardOrController, false)]
    [InlineData(MenuSource.Talewright, InputMethod.TouchScreen, false)]
    [InlineData(MenuSource.FerrowUiPrefab, InputMethod.TouchScreen, false)]
    public void A_controller_or_a_finger_switches_the_second_toggle_once(MenuSource source, InputMethod method, bool isNavigated)
    {
        // The menu pauses the game, so this setting decides whether the stick moves the selection
        // or the button acts at the simulated cursor.
        KickStarter.menuManager.keyboardControlWhenPaused = isNavigated;
        KickStarter.settingsManager.inputMethod = method;
        Menu definition = TestMenus.Define(source, new MenuToggle(), new MenuToggle());
        // With the first toggle selected from the start, a single push downwards reaches the
        // second.
        definition.pauseWhenEnabled = definition.autoSelectFirstVisibleElement = true;
        Menu menu = Run.ShowMenu(definition);
        Run.Seconds(0.2f);
        Vector2 second = MenuSpace.GuiToScreen(menu.GetSlotCentre(menu.elements[1], 0));
        if (method == InputMethod.TouchScreen)
        {
            Input.Touchscreen.Press(0, second);
            Frames(3);
            Input.Touchscreen.Release(0);
        }
        else
        {
            // For navigation the cursor is parked in a corner, away from both toggles, so that a
            // switch can come from the selection alone. Otherwise it is put on the second toggle,
            // and the button acts as a click there.
            KickStarter.playerInput.SetSimulatedCursorPosition(isNavigated ? Vector2.One : second);
            if (isNavigated)
                Push("leftStick/y", -1);
            Push("buttonSouth", 1);
        }
        Run.Seconds(0.2f);
        // A second switch from the same press would turn the toggle off again, so true here also
        // rules out a double click.
        Assert.Equal([false, true], menu.elements.Select(element => ((MenuToggle)element).isOn));

        void Push(string control, float value)
        {
            // The control is held for three frames and then rests for three, so that the next push
            // counts as a new one. Without the rest, the stick could still be tilted when the
            // button goes down.
            Input.Gamepad.Set(control, value);
            Frames(3);
            Input.Gamepad.Set(control, 0);
            Frames(3);
        }
    }

    [Theory]
    [MemberData(nameof(Sources))]
    public void Bad_data_is_reported_once_and_a_click_on_it_does_no_harm(MenuSource source)
    {
        Menu menu = Run.ShowMenu(
            source,
            new MenuCycle(),
            new MenuSlider { minValue = 1 },
            new MenuSlider { sliderType = TLW_SliderType.FloatVariable, varID = 9 },
            new MenuToggle { toggleType = TLW_ToggleType.Variable, varID = 9 }
        );
        // Showing the menu and clicking both touch the faulty data, yet the log may hold a message
        // just once. Assert.Single fails on a repeated message as well as on a missing one.
        foreach (MenuElement element in menu.elements)
            Run.ClickSlot(element);
        foreach (string message in (string[])["Could not gather options", "Gloval Variable 9", "Cannot link MenuToggle"])
            Assert.Single(Log.Lines, line => line.Text.Contains(message));
        // An amount worked out over a range of no width would be zero divided by zero, which gives
        // NaN, and NaN would pass into whatever is calculated from it.
        Assert.False(float.IsNaN(((MenuSlider)menu.elements[1]).amount));
    }

    /// <summary>
    /// In the first row Backspace on the empty box does nothing, the space and the period are
    /// refused, and the last Backspace removes "b", which leaves "a1". The numeric rows drop
    /// letters, the plus sign and a second decimal point. At the limit of 2 a further letter is
    /// dropped, but with a limit of 1 the new letter replaces the old, so A B C ends as "c".
    /// </summary>
    [Theory]
    [InlineData(TLW_InputType.AlphaNumeric, 10, "Backspace A Space Alpha1 Period B Backspace", "a1")]
    [InlineData(TLW_InputType.NumbericOnly, 10, "Alpha1 Period A Period Alpha5", "1.5")]
    [InlineData(TLW_InputType.NumbericOnly, 10, "Keypad1 KeypadPeriod KeypadPlus Keypad5", "1.5")]
    [InlineData(TLW_InputType.AlphaNumeric, 10, "A Keypad0", "a0")]
    [InlineData(TLW_InputType.AlphaNumeric, 2, "A B C", "ab")]
    [InlineData(TLW_InputType.AlphaNumeric, 1, "A B C", "c")]
    public void A_framework_text_box_accepts_what_its_type_allows(TLW_InputType type, int limit, string keys, string expected)
    {
        MenuInput box = Show(
            MenuSource.Talewright,
            new MenuInput
            {
                label = "",
                inputType = type,
                characterLimit = limit,
                allowDecimals = true,
                backgroundTexture = new Texture(200, 40),
            }
        );
        Run.ClickSlot(box);
        foreach (string key in keys.Split(' '))
        {
            Run.Press(Enum.Parse<Key>(key));
            // A frame after each key lets the box handle it before the next one arrives.
            Frames(1);
        }
        Assert.Equal(expected, box.GetContents());
        // The selected box draws a "|" after its contents. The label is empty, so nothing else
        // stands in the text.
        Assert.Equal([expected + "|"], TestMenus.ShownTexts());
    }

    [Theory]
    [MemberData(nameof(Sources))]
    public void Typed_text_continues_the_text_that_an_action_has_set(MenuSource source)
    {
        MenuInput box = Show(source, new MenuInput { title = "Name", inputType = TLW_InputType.AllowSpecialCharacters });
        // The action finds the box by name: "Test" is the title that Define gives to the menu, and
        // "Name" is the title of the element.
        NewList(ActionMenuSetInputBox.CreateNew_SetDirectly("Test", "Name", "Zo")).Interact();
        Run.ClickSlot(box);
        // The typed text has a letter outside ASCII, a space and something that looks like a
        // markup tag, and all of it has to come through as plain text.
        Input.Keyboard.Type("ë <b>");
        Frames(2);
        Assert.Equal("Zoë <b>", box.GetContents());
        // The drawn text may end with a caret, so just its beginning is compared.
        Assert.StartsWith("Zoë <b>", TestMenus.ShownTexts().Single());
    }

    [Theory]
    [MemberData(nameof(Sources))]
    public void A_letter_that_is_typed_into_a_text_box_is_no_command(MenuSource source)
    {
        // Makes the key M count as the input button "M", which three commands listen to: an active
        // input with an action list, the toggle key of the map menu and the alternative button of
        // the toggle.
        KickStarter.playerInput.InputGetButtonDownDelegate = name => name == "M" && Input.Keyboard.WasPressed(Key.M);
        ActiveInput input = new(1)
        {
            inputName = "M",
            actionListAsset = NewAsset(new ActionNote("given")),
            isEnabled = true,
        };
        KickStarter.settingsManager.activeInputs.Add(input);
        Menu map = TestMenus.Define(source, new MenuLabel());
        map.appearType = AppearType.OnInputKey;
        map.toggleKey = "M";
        TestMenus.Add(map);
        MenuInput box = new() { label = "", inputType = TLW_InputType.AllowSpecialCharacters };
        Menu form = Run.ShowMenu(source, box, new MenuToggle { alternativeInputButton = "M" });

        Run.ClickSlot(form.elements[0]);
        Assert.Equal((false, false, ""), Type());
        Assert.Equal("m", ((MenuInput)form.elements[0]).GetContents());
        form.TurnOff();
        // Leaves time for the closed form to give up the keyboard before the letter is typed
        // again.
        Frames(2);
        // With the form closed, the same key opens the map and runs the list. The toggle stays
        // off, because its menu is no longer on.
        Assert.Equal((true, false, "given"), Type());

        (bool HasMap, bool IsToggled, string Ran) Type()
        {
            // A real keyboard delivers both a character and a key press, so both are simulated.
            // The box must still end up with a single "m".
            Input.Keyboard.Type("m");
            Run.Press(Key.M);
            Frames(2);
            // The map is looked up afresh as the first menu, since adding the form rebuilt the
            // menus and the object returned for the map earlier is out of date.
            return (PlayerMenus.GetMenus()[0].IsOn(), ((MenuToggle)form.elements[1]).isOn, TakeNotes());
        }
    }

    [Fact]
    public void Return_in_a_text_box_clicks_its_linked_button()
    {
        // The linked button is found by its title, "OK". A toggle stands in that place because its
        // isOn shows afterwards whether it was clicked.
        Menu menu = Run.ShowMenu(MenuSource.Talewright, new MenuInput { linkedButton = "OK" }, new MenuToggle { title = "OK" });
        Run.ClickSlot(menu.elements[0]);
        Run.Press(Key.Return);
        Assert.True(((MenuToggle)menu.elements[1]).isOn);
    }

    [Theory]
    [MemberData(nameof(Sources))]
    public void An_open_options_menu_allocates_nothing_in_a_steady_frame(MenuSource source)
    {
        AddVariable(VariableType.Integer);
        Run.ShowMenu(
            source,
            new MenuCycle { cycleType = TLW_CycleType.Variable, optionsArray = ["a"] },
            new MenuSlider(),
            new MenuToggle(),
            new MenuInput(),
            new MenuJournal(),
            new MenuGraphic(),
            new MenuSavesList()
        );
        // The first frames may still build and cache things, so they pass before the measurement
        // starts.
        Frames(10);
        Assert.Equal(0, Allocated.By(() => Frames(10)));
    }

    /// <summary>
    /// The variable keeps its default ID, and the elements that use it leave varID at the default
    /// too, which is how they find each other. Call this before showing the menu.
    /// </summary>
    private static GVar AddVariable(VariableType type)
    {
        GVar variable = new() { type = type };
        KickStarter.runtimeVariables.globalVars.Add(variable);
        return variable;
    }

    /// <summary>
    /// Returns the running menu's copy. The element that was passed in is not the one on screen, so
    /// its state says nothing about clicks.
    /// </summary>
    private T Show<T>(MenuSource source, T element)
        where T : MenuElement => (T)Run.ShowMenu(source, element).elements[0];
}

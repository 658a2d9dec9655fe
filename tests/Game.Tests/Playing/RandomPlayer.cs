/*
 * Throws random input at the running game for a while, then backs out until the player has control
 * again. PlayFor repeats a turn: at the title it regains control, elsewhere Act saves, loads or
 * makes one gesture for the device, and a random number of frames follows. Each gesture releases
 * what it has pressed before it returns, so turns never overlap. RegainControl checks the game
 * once a second and calls BackOut, which takes a single step out of whatever is open, until the
 * game stays calm.
 */
namespace Veskar.Tests;

/// <summary>Clicks, drags, presses keys, saves and loads without waiting for anything. It never quits.</summary>
public sealed class RandomPlayer(Play play, InputMethod device, int seed)
{
    private static readonly Key[] _keys =
    [
        Key.Escape,
        Key.Space,
        Key.Return,
        Key.Tab,
        Key.J,
        Key.H,
        Key.B,
        Key.Alpha1,
        Key.Alpha2,
        Key.Alpha3,
        Key.LeftArrow,
        Key.RightArrow,
        Key.DownArrow,
        Key.Backspace,
    ];

    /// <summary>
    /// Pick gives each entry the same chance, so the entry listed twice comes up in 2 of 15 draws.
    /// </summary>
    private static readonly string[] _padControls =
    [
        "buttonEast",
        "buttonEast",
        "buttonSouth",
        "buttonWest",
        "buttonNorth",
        "start",
        "select",
        "dpad/up",
        "dpad/down",
        "dpad/left",
        "dpad/right",
        "leftShoulder",
        "rightShoulder",
        "rightStick/x",
        "rightTrigger",
    ];

    /// <summary>
    /// One generator serves every choice, so an added or removed draw changes all that follows for
    /// the same seed.
    /// </summary>
    private readonly Random _random = new(seed);

    /// <summary>Ends with the game waiting for the player, whatever was open.</summary>
    public void PlayFor(float seconds)
    {
        // The end is set on the clock and not in frames, so the number of turns depends on how
        // fast the frames run.
        for (float end = Time.RealNow + seconds; Time.RealNow < end && !Play.IsCompleted; )
        {
            if (Play.IsAtTitle)
                RegainControl();
            else
                Act();
            // One turn in four waits 0 to 89 frames, the others 0 to 7, because the upper bound is
            // excluded. With 0 the next act falls in the same frame.
            play.Frames(_random.Next(_random.Next(4) == 0 ? 90 : 8));
        }
        RegainControl();
    }

    private void Act()
    {
        // All branches share this roll. With the mouse, 0 and 1 save, 2 loads, up to 17 presses a
        // key, 18 to 24 clicks the right button and the rest the left. A roll whose save or load
        // is not possible falls through to input, so a 2 without a save in slot 5 presses a key.
        int roll = _random.Next(100);
        bool canReachMenus = !RuntimeGameState.IsInTextInputMode && KickStarter.saveSystem.loadingGame == LoadingGame.No;
        if (roll < 2 && canReachMenus)
            SaveUtils.Save(5);
        else if (roll < 3 && canReachMenus && Play.IsFree && SaveSystem.DoesSaveExist(5))
            SaveSystem.LoadGame(5);
        else if (device == InputMethod.TouchScreen)
            Touch();
        else if (device == InputMethod.KeyboardOrController)
            UsePad();
        else if (roll < 18)
            Press(Pick(_keys));
        else
            Click(button: roll < 25 ? 1 : 0);
    }

    private void Click(int button)
    {
        Input.Mouse.MoveTo(ChoosePoint(_random));
        play.Frames(_random.Next(3));
        Input.Mouse.Press(button);
        // At least one frame has to pass between press and release, or no frame would run with the
        // button down.
        play.Frames(_random.Next(1, 3));
        Input.Mouse.Release(button);
    }

    private void Press(Key key)
    {
        Input.Keyboard.Press(key);
        play.Frames(2);
        Input.Keyboard.Release(key);
    }

    private void Touch()
    {
        Input.Touchscreen.Press(0, ChoosePoint(_random));
        play.Frames(_random.Next(1, 6));
        // One touch in four becomes a drag to a second point, chosen anew because the screen may
        // have changed since the press.
        if (_random.Next(4) == 0)
        {
            Input.Touchscreen.MoveTo(0, ChoosePoint(_random));
            play.Frames(4);
        }
        Input.Touchscreen.Release(0);
        play.Frames();
    }

    private void UsePad()
    {
        KickStarter.playerInput.SetSimulatedCursorPosition(ChoosePoint(_random));
        play.Frames(3);
        string control = Pick(_padControls);
        Input.Gamepad.Set(control, 1);
        // Controls with a slash, the pad's directions and the stick, are held for 1 to 29 frames
        // and the others for 1 to 3.
        play.Frames(_random.Next(1, control.Contains('/') ? 30 : 4));
        Input.Gamepad.Set(control, 0);
    }

    /// <summary>Usually a hotspot or a button, otherwise a random point.</summary>
    public static Vector2 ChoosePoint(Random random)
    {
        List<Hotspot> hotspots = [];
        List<UiButton> buttons = [];
        Scenes.FindAll(hotspots);
        Scenes.FindAll(buttons);
        // Two draws in five aim at hotspots and two at buttons. The fifth gives an empty list,
        // which leads to a random point below, as does a screen without any candidates.
        Vector2[] points = random.Next(5) switch
        {
            0 => [],
            1 or 2 => [.. hotspots.Where(it => it.IsOn()).Select(it => it.GetIconScreenPosition())],
            _ => [.. buttons.Where(it => it.IsActiveAndEnabled).Select(it => Hands.PointOf(it.GameObject))],
        };
        // A hotspot's icon can lie outside the view, so its point is clamped to stay at least one
        // pixel inside the screen's edges.
        Vector2 screen = new(Screen.Width - 1, Screen.Height - 1);
        return points.Length > 0
            ? Vector2.Clamp(points[random.Next(points.Length)], Vector2.One, screen)
            : new Vector2(random.NextSingle(), random.NextSingle()) * screen;
    }

    /// <summary>Backs out of menus, conversations and a selected item by the means that a player has.</summary>
    public void RegainControl()
    {
        // Three good checks in a row are needed, since a single one may fall between two events;
        // any bad check sets the count back to 0. A completed game with its main menu showing also
        // counts as done, because the title never passes the check for free play.
        for (int calm = 0, tries = 0; calm < 3 && !(Play.IsCompleted && Play.IsShown(MenuName.Main)); tries++)
        {
            Assert.True(tries < 150, $"Control does not return. {play.Describe()}");
            play.Seconds(1);
            calm =
                Play.IsFree
                && !Play.IsAtTitle
                && !Play.IsShown(MenuName.Interaction)
                && KickStarter.runtimeInventory.SelectedInstance is null
                    ? calm + 1
                    : 0;
            if (calm == 0)
                BackOut();
        }
        play.Settle();
    }

    public void BackOut()
    {
        // Only the first match acts, so nested layers come off over several calls. A conversation
        // is left by its last option. If nothing matches, as during a load, the call does nothing
        // and RegainControl looks again a second later.
        if (Find.Component<FeedbackForm>("FeedbackForm") is { IsOpen: true } form)
            play.Hands.Activate(form.closeButton.GameObject);
        else if (CustomGameLogic.Instance.debugLogManager is { IsWindowVisible: true })
            Press(Key.F3);
        else if (Play.IsShown(MenuName.Main))
            play.Hands.Activate(MenuName.Main, RuntimeMenu.mainMenuContinueButton.IsVisible ? "Continue" : "NewGame");
        else if (Play.IsShown(MenuName.Pause))
            play.Hands.Activate(MenuName.Pause, "ResumeButton");
        else if (Play.IsShown(MenuName.Language))
            play.Hands.Activate(LanguageSelectorUILogic.buttons[0].GameObject);
        else if (MenuUtils.ModalMenus.Where(Play.IsShown).ToArray() is [var menu, ..])
            play.Hands.CloseMenu(menu);
        else if (Play.IsChoosing)
            play.Hands.Choose(KickStarter.playerInput.activeConversation!.options.Count - 1);
        else if (Play.IsFree)
            play.Hands.Click(new Vector2(Screen.Width * _random.NextSingle(), Screen.Height * 0.75f));
    }

    private T Pick<T>(T[] options) => options[_random.Next(options.Length)];
}

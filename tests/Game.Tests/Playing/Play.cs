namespace Veskar.Tests;

/// <summary>The shipped game, run frame by frame without a window. A warning or an error in its log fails the test.</summary>
public sealed class Play : IDisposable
{
    public const float FrameTime = 1 / 30f;

    private readonly string _storage = Directory.CreateTempSubdirectory("veskar").FullName;
    private InputMethod _inputMethod;
    private readonly string _content;
    private readonly List<string> _complaints = [];
    private GameRun _run;
    private int _savesUnderWay;

    /// <param name="savedGame">A folder from <see cref="CopySavedGame"/> to begin with.</param>
    public Play(InputMethod inputMethod = InputMethod.MouseAndKeyboard, string? content = null, string? savedGame = null)
    {
        if (savedGame is not null)
            CopyFiles(savedGame, _storage);
        _content = content ?? ShippedContent;
        _inputMethod = inputMethod;
        Hands = HandsFor(inputMethod);
        _run = Launch();
    }

    public static string ShippedContent => Path.Combine(AppContext.BaseDirectory, "Content");

    public Hands Hands { get; private set; }

    public PlainDisplay Display { get; } = new(1280, 720);

    /// <summary>Every line spoken so far.</summary>
    public List<string> Spoken { get; } = [];

    /// <summary>Whether the game is back at its title after reporting the last achievement.</summary>
    public static bool IsCompleted =>
        IsAtTitle && RuntimeGameState.CumulativeActionLog.ToString().Contains("Achievement \"GameCompleted\"");

    /// <summary>Whether the last frame ended the program, by a button or a key.</summary>
    public static bool HasQuit => RuntimeGameState.IsQuitting;

    public bool IsSaving => _savesUnderWay > 0;

    public static string[] SaveFiles => Directory.GetFiles(Storage.Folder, "*.save", SearchOption.AllDirectories);

    /// <summary>Selects the warnings that a test expects.</summary>
    public Predicate<string> Tolerates { get; set; } = _ => false;

    public System.Action AfterFrame { get; set; } = () => { };

    public static Player Player => PlayerUtils.CurrentPlayer;
    public static string Place => Scenes.Active.Name;
    public static string CalloutText =>
        RuntimeMenu.CalloutMenu.runtimeCanvas!.GameObject.Get<CalloutUILogic>(Scope.Children)!.calloutText.Text;

    public static bool IsAtTitle => Place == LibraryConstants.TitleScreenSceneName;
    public static bool IsChoosing => KickStarter.playerInput.activeConversation is not null && IsShown(MenuName.Conversation);

    public static bool IsFree =>
        !KickStarter.sceneChanger.IsLoading() && KickStarter.stateHandler.IsInGameplay() && !RuntimeGameState.IsRunningInk;

    public static bool IsShown(MenuName name) =>
        KickStarter.Optional.playerMenus is not null
        && PlayerMenus.GetMenuWithName(name.ToString()) is { } menu
        && menu.IsOn()
        && !menu.IsFading();

    /// <summary>From the first frame to the title's menu, choosing a language when the game asks for one.</summary>
    public void ReachTitle(int language = 0)
    {
        Until(() => IsShown(MenuName.Language) || IsShown(MenuName.Main), "the title");
        if (IsShown(MenuName.Language))
            Hands.Activate(LanguageSelectorUILogic.buttons[language].GameObject);
        Until(() => IsShown(MenuName.Main) && !RuntimeGameState.IsRunningInk, "the main menu");
    }

    /// <summary>From the first frame to the title's menu, or to the place that an author has put first in the project.</summary>
    public void ReachStart()
    {
        Until(
            () => IsShown(MenuName.Language) || IsShown(MenuName.Main) || (!IsAtTitle && KickStarter.player is { ID: > 0 }),
            "the title or the first place"
        );
        if (IsAtTitle)
            ReachTitle();
        else
            Settle();
    }

    /// <summary>Starts a new game and plays its opening.</summary>
    public void StartNewGame()
    {
        ReachTitle();
        Hands.Activate(MenuName.Main, "NewGame");
        Until(() => IsChoosing, "the first choice");
        Hands.Choose(0);
    }

    /// <summary>Quits, and starts the program again with what it has stored.</summary>
    /// <param name="inputMethod">Another device to play with.</param>
    public void Relaunch(InputMethod? inputMethod = null)
    {
        _run.Dispose();
        if (inputMethod is { } other)
        {
            _inputMethod = other;
            Hands = HandsFor(other);
        }
        _run = Launch();
    }

    /// <summary>Copies all that the program has stored to a new folder.</summary>
    public string CopySavedGame()
    {
        Until(() => !IsSaving, "the autosave");
        Preferences.Flush();
        string copy = Directory.CreateTempSubdirectory("veskar").FullName;
        CopyFiles(_storage, copy);
        return copy;
    }

    /// <summary>Waits until the game asks something of the player, closing the documents that it shows on the way.</summary>
    public void Settle()
    {
        for (int calmFrames = 0; calmFrames < 12; calmFrames++)
        {
            if (!IsWaiting())
                calmFrames = 0;
            Until(IsWaiting, "the player's turn");
            if (IsShown(MenuName.Document))
                Hands.CloseMenu(MenuName.Document);
            Frames();
        }

        static bool IsWaiting() =>
            IsChoosing
            || IsShown(MenuName.Document)
            || (IsAtTitle ? IsShown(MenuName.Main) : IsFree && Player.charState == CharState.Idle);
    }

    public void Frames(int count = 1)
    {
        for (int i = 0; i < count; i++)
        {
            _run.Frame(FrameTime);
            AfterFrame();
            if (_complaints.Count > 0)
                Assert.Fail($"The game has logged: {string.Join('\n', _complaints)}\n{Describe()}");
            // The thread that writes a save needs real time, so until it has ended a frame lasts as long as in the window.
            if (IsSaving)
                Thread.Sleep(TimeSpan.FromSeconds(FrameTime));
        }
    }

    public void Seconds(float seconds) => Frames((int)MathF.Ceiling(seconds / FrameTime));

    public void Until(Func<bool> isSo, string what, float atMostSeconds = 240)
    {
        for (int frame = 0; !isSo(); frame++)
        {
            if (frame * FrameTime > atMostSeconds)
                Assert.Fail($"Waited {atMostSeconds} s of game time for {what}.\n{Describe()}");
            Frames();
            // A frame takes no time here, but the worker that reads scenes does.
            if (KickStarter.Optional.sceneChanger?.IsLoading() ?? true)
                Thread.Sleep(1);
        }
    }

    /// <summary>Fails if the panel with the choices covers a friend's face.</summary>
    public void AssertChoicesLeaveFaceVisible(Friend friend)
    {
        const float FaceHeight = 0.7f; // from the figure's middle to its top
        Seconds(1); // The camera moves while the panel opens.
        Bounds figure = Find.Component<Hotspot>($"{friend}Hotspot").GameObject.Get<BoxCollider2D>()!.Bounds;
        Vector3 face = figure.Center + new Vector3(0, figure.Extents.Y * FaceHeight, 0);
        Vector3 point = Camera.Main!.WorldToScreen(face);
        var panel = (RectTransform)ConversationUILogic.Instance!.container;
        Assert.False(panel.Contains(new Vector2(point.X, point.Y)), $"The choices cover {friend}'s face. {Describe()}");
    }

    public string Describe() =>
        KickStarter.Optional.runtimeInventory is null
            ? "The framework has not started."
            : $"{KickStarter.player?.Name} at {KickStarter.player?.Transform.Position} in {Place}, seen by {KickStarter.mainCamera?.attachedCamera?.Name} at {Camera.Main?.Transform.Position}, {KickStarter.Optional.stateHandler?.gameState}. Last lines: {string.Join(" | ", Spoken.TakeLast(3))}\n"
                + $"Menus: {string.Join(", ", PlayerMenus.GetMenus().Where(menu => !menu.IsOff()).Select(menu => menu.title))}. Selected: {EventSystem.Current?.Selected?.Name}. Items: {string.Join(", ", KickStarter.runtimeInventory.PlayerInvCollection.InvItems.Select(item => item?.label))}\n"
                + string.Join('\n', RuntimeGameState.CumulativeActionLog.ToString().Split('\n').TakeLast(8));

    public void Dispose()
    {
        _run.Dispose();
        Directory.Delete(_storage, recursive: true);
    }

    private static void CopyFiles(string from, string to)
    {
        foreach (string file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    private Hands HandsFor(InputMethod inputMethod) =>
        inputMethod switch
        {
            InputMethod.TouchScreen => new TouchHands(this),
            InputMethod.KeyboardOrController => new ControllerHands(this),
            _ => new MouseHands(this),
        };

    private GameRun Launch() =>
        new(
            new RunOptions
            {
                Content = _content,
                Storage = _storage,
                Display = Display,
                Seed = 1,
                Prepare = Prepare,
            }
        );

    private void Prepare()
    {
        InputSetup.Apply(_inputMethod);
        Input.Touchscreen.FollowsMouse = false;
        EventManager.OnStartSpeech += (_, text, _) => Spoken.Add(text);
        _savesUnderWay = 0;
        EventManager.OnBeforeSaving += _ => _savesUnderWay++;
        EventManager.OnFinishSaving += _ => _savesUnderWay--;
        // A refused save fails without having begun.
        EventManager.OnFailSaving += _ => _savesUnderWay = Math.Max(_savesUnderWay - 1, 0);
        Ferrow.Log.Written += line =>
        {
            if (line.Kind != LogKind.Info && !Tolerates(line.Text))
                _complaints.Add(line.Text);
        };
    }
}

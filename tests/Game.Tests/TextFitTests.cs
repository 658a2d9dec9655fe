/*
 * Plays the shipped game with each input method in each of three languages and looks for texts
 * that overrun their box or the screen. The test walks from the language menu to the first choice,
 * then through pause menus, documents, callouts, speech and, with a mouse, labels. Helper methods
 * take line IDs from the shipped ink files and translation table, put those texts on screen
 * through _play and let _check look at them. Mistakes gather in _check and are asserted together
 * at the end. The helpers share the running game, so their order matters.
 */
using System.Text.RegularExpressions;

namespace Veskar.Tests;

public class TextFitTests
{
    /// <summary>
    /// The number of choices put on one page by ShowChoices.
    /// </summary>
    private const int ChoicesInView = 4;

    /// <summary>
    /// Both fields are set at the start of the test, before any helper runs. The test method
    /// disposes the Play through its own variable.
    /// </summary>
    private Play _play = null!;
    private TextFitCheck _check = null!;

    // A controller and a touch screen enlarge the subtitles, the choices and the buttons.
    public static MatrixTheoryData<InputMethod, int> DevicesAndLanguages => new(Enum.GetValues<InputMethod>(), [0, 1, 2]);

    [Theory]
    [MemberData(nameof(DevicesAndLanguages))]
    public void Every_text_fits_its_box_and_the_screen(InputMethod device, int language)
    {
        using Play play = _play = new(device);
        _check = new TextFitCheck(play);

        play.Until(() => Play.IsShown(MenuName.Language), "the languages");
        _check.Look("Language");
        play.ReachTitle(language);
        _check.Look("Main");
        play.Hands.Activate(MenuName.Main, "NewGame");
        play.Until(() => Play.IsChoosing, "the first choice");
        // Must run while the first choice is open and before option 0 is taken, since it swaps the
        // conversation's options and puts them back.
        ShowChoices();
        play.Hands.Choose(0);

        ShowPauseMenus();
        ShowDocuments();
        ShowCallouts();
        ShowSpeech();
        // Labels are shown by moving a pointer over things, so they are checked with the mouse
        // alone. This comes last because it leaves through the exit to the lighthouse.
        if (device == InputMethod.MouseAndKeyboard)
            ShowLabels();

        // Lists all collected mistakes at once, so one run shows each text that has to be
        // shortened.
        Assert.True(_check.Mistakes.Count == 0, string.Join('\n', _check.Mistakes));
    }

    /// <summary>The IDs of the story's lines that begin like this.</summary>
    private static IEnumerable<int> StoryLines(string start) =>
        Directory
            .GetFiles(Path.Combine(Play.ShippedContent, "Stories"), "*.ink")
            .SelectMany(file => IdsIn(file, $@"^[\s-]*(?:{start}).*#id (\d+)"));

    /// <summary>The IDs of the translations whose note begins like this.</summary>
    private static IEnumerable<int> Rows(string note) =>
        IdsIn(Path.Combine(Play.ShippedContent, "Stories", "Translations.csv"), $@"^(\d+),.*,(?:{note})[^,]*$");

    /// <summary>
    /// Yields at most one ID per line of the file, taken from the pattern's first group. With the
    /// choice pattern, "+ Hello. #id 12" gives 12; with the note pattern, "7,Hello.,Hallo.,Callout"
    /// gives 7.
    /// </summary>
    private static IEnumerable<int> IdsIn(string file, string pattern) =>
        File.ReadLines(file)
            .Select(line => Regex.Match(line, pattern))
            .Where(it => it.Success)
            .Select(it => int.Parse(it.Groups[1].Value));

    /// <summary>
    /// An empty result is an error: if a note or a way of writing ink changed, the loops would
    /// otherwise have nothing to show and the test would pass without checking.
    /// </summary>
    private static int[] Some(IEnumerable<int> ids) =>
        ids.ToArray() is [_, ..] found ? found : throw new InvalidOperationException("No lines were found.");

    /// <summary>
    /// The line must exist in the speech manager; an ID without one fails here with a null
    /// reference.
    /// </summary>
    private static string Original(int id) => KickStarter.speechManager.GetLine(id)!.text;

    private static string Translated(int id) => TranslationUtils.GetTranslationInGame(id, Original(id));

    /// <summary>The longest choices stand together, for the highest panel. The hints offer objectives as choices.</summary>
    private void ShowChoices()
    {
        Conversation conversation = KickStarter.playerInput.activeConversation!;
        ButtonDialog[] offered = [.. conversation.options];
        // Objectives come from the table's notes, as they are no choices in the ink files.
        IEnumerable<int> ids = [.. Some(StoryLines("[+*]")), .. Some(Rows("Objective"))];
        // Sorting by translated length puts the four longest texts on the first page, the worst
        // case for the panel's height. Ten texts would make pages of 4, 4 and 2.
        foreach (int[] page in ids.OrderByDescending(id => Translated(id).Length).Chunk(ChoicesInView))
        {
            Offer(page.Select(id => new ButtonDialog(id, Original(id), isOn: true) { lineID = id }));
            _check.Look("Conversation");
        }
        // The caller picks option 0 next, and that has to be the story's own.
        Offer(offered);

        void Offer(IEnumerable<ButtonDialog> options)
        {
            // The menu has to be recalculated and a frame drawn before the new options can be
            // looked at.
            conversation.options = [.. options];
            RuntimeMenu.ConversationMenu.Recalculate();
            _play.Frames();
        }
    }

    private void ShowPauseMenus()
    {
        _play.Hands.Pause();
        // Shown by force, so that its text is measured along with the rest of the menu.
        RuntimeMenu.pauseMenuSaveFirstLabel.IsVisible = true;
        _check.Look("Pause");
        // Save stands before Load so that the load menu has a saved game to list. The buttons in
        // the pause menu are named after the enum, as in "OptionsButton".
        foreach (MenuName menu in (MenuName[])[MenuName.Options, MenuName.Save, MenuName.Load])
        {
            _play.Hands.Activate(MenuName.Pause, $"{menu}Button");
            _play.Seconds(1);
            _check.Look(menu.ToString());
            if (menu == MenuName.Save)
            {
                _play.Hands.Activate(MenuName.Save, "SavesList", SaveSystem.GetNumSlots());
                // Wait for the confirmation to come and to go again, or it would lie over the next
                // menu.
                _play.Until(() => Play.IsShown(MenuName.Callout), "the confirmation");
                _play.Until(() => !Play.IsShown(MenuName.Callout), "the confirmation to go");
                _play.Settle();
                // After saving, the pause menu has to be opened afresh: the next round and the
                // resume button below both need it.
                _play.Hands.Pause();
            }
            else
                _play.Hands.CloseMenu(menu);
        }
        _play.Hands.Activate(MenuName.Pause, "ResumeButton");

        CustomGameLogic.Instance.feedbackForm!.Show();
        _check.Look("FeedbackForm");
        CustomGameLogic.Instance.feedbackForm.Hide();
        _play.Settle();
    }

    private void ShowDocuments()
    {
        foreach (Document document in KickStarter.inventoryManager.documents)
        {
            RuntimeMenu.NavigateToDocument(document);
            _play.Seconds(0.5f);
            // Uses the document's own name, so a mistake points to the document and not just to
            // the menu.
            _check.Look(RuntimeGameState.CurrentDocument!.Name);
            if (RuntimeGameState.CurrentDocument is CreditsDocument credits)
                CheckCloseButtonIsClear(credits);
            RuntimeMenu.NavigateBack();
            _play.Seconds(0.5f);
        }
    }

    /// <summary>The credits roll past at the button's right.</summary>
    private static void CheckCloseButtonIsClear(CreditsDocument credits)
    {
        // Just the drawn items that come from the credits label. Min below throws if there are
        // none, so the credits must be on screen by now.
        DrawItem[] text = [.. GameRun.Current.Picture.Items.ToArray().Where(item => item.Source == credits.textLabel)];
        var button = (RectTransform)credits.DefaultSelectionObject!.Transform;
        // Combines the text's leftmost edge with the button's height on the screen. If that point
        // lies in the button, text rolling past would run behind it.
        var firstLetter = new Vector2(text.Min(item => item.Area.X), button.ScreenPoint.Y);
        Assert.False(button.Contains(firstLetter), $"\"{credits.textLabel.Text}\" runs behind the close button");
    }

    private void ShowCallouts()
    {
        foreach (int id in Some(Rows("Callout")))
        {
            CalloutUILogic.QueueMessage(Translated(id));
            _play.Seconds(1);
            _check.Look("Callout");
            // Wait until this callout is gone, so that the next one is looked at by itself.
            _play.Until(RuntimeMenu.CalloutMenu.IsOff, "the callout to go");
        }
    }

    private void ShowSpeech()
    {
        // Twice, since narration alternates between two layouts.
        KickStarter.stateHandler.EnforceCutsceneMode = true;
        // Repeats an ID directly after itself, so IDs 5 and 9 become 5, 5, 9, 9.
        foreach (int id in Some(StoryLines("Narration:")).SelectMany(id => (int[])[id, id]))
            _check.InEachWindow(() => Say("Narration", null, id));
        foreach (int id in Some(StoryLines("Title:")))
            _check.InEachWindow(() => Say("Title", null, id));

        // The speaker's head is beyond one corner of the screen or the other.
        _check.InEachWindow(() =>
        {
            // Takes the lines of all other speakers. The lookahead rejects names that begin with
            // Narration or Title, and the braces admit a name that comes from an ink variable.
            foreach (int id in Some(StoryLines(@"(?!Narration|Title)[\w{}]+:")))
            {
                // Even IDs move the subtitles' anchor by (40, 40), odd ones by (-40, -40), which
                // is far off the screen to either side.
                Play.Player.speechMenuPlacement!.LocalPosition = new Vector3(40, 40, 0) * (id % 2 == 0 ? 1 : -1);
                Say("Subtitles", Play.Player, id);
            }
        });
        KickStarter.stateHandler.EnforceCutsceneMode = false;
    }

    private void Say(string menu, Player? speaker, int id)
    {
        KickStarter.dialog.StartDialog(speaker, Translated(id), isBackground: menu == "Title");
        _play.Frames(2);
        _check.LookAtFrame(menu);
        // Ends the speech and closes its menu at once, so that the next text starts from an empty
        // screen.
        KickStarter.dialog.KillDialog(stopCharacter: true, forceMenusOff: true);
    }

    /// <summary>Every name is shown on the hotspot nearest to the screen's edge; then come the verbs and the knobs' captions.</summary>
    private void ShowLabels()
    {
        // This hotspot keeps the last name it is given; the steps below use other hotspots.
        Hotspot hotspot = Find.Component<Hotspot>("ToOffice");
        foreach (int id in Some(Rows("Hotspot|Item")))
        {
            hotspot.SetName(Original(id), id);
            _check.Look("Hotspot", () => PointAt(hotspot.GetIconScreenPosition()));
        }

        GameObject journal = RuntimeMenu.InGameMenu.runtimeCanvas!.GameObject.Get<JournalButton>(Scope.Children)!.GameObject;
        _check.Look("InGame", () => PointAt(Hands.PointOf(journal)));
        _check.Look("Feedback", () => PointAt(Hands.PointOf(RuntimeMenu.feedbackButton.uiButton!.GameObject)));

        _check.Look("Interaction", () => OpenVerbs("Rope"));
        _check.Look("Interaction", () => OpenVerbs("Nets"));
        // The verbs must be closed before the exit is used, and Keeper is approached after it.
        KickStarter.playerMenus.CloseInteractionMenus();
        _play.Hands.Do("Exit", "ToLighthouse");
        _check.Look("Interaction", () => OpenVerbs("Keeper"));

        void OpenVerbs(string name)
        {
            KickStarter.playerMenus.CloseInteractionMenus();
            _play.Hands.Click(_play.Hands.Approach(name).GetIconScreenPosition());
        }

        void PointAt(Vector2 point)
        {
            // Moving the mouse has no effect until the game has run some frames, so the label is
            // given six to appear.
            Input.Mouse.MoveTo(point);
            _play.Frames(6);
        }
    }
}

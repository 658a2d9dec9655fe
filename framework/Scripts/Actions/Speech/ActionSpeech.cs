/*
 * Speaks a text through KickStarter.dialog as a small state machine that is driven by repeated
 * calls of Run. AssignParentList and AssignValues first supply the variables, parameters and
 * speaker. Run then loads voice files if needed, starts a piece, polls it until it ends, and goes
 * on to the next piece or to a last delay; _phase and _splitIndex carry the position from call to
 * call. The value Run returns is the time until its next call, and StopWaiting ends the action.
 * Skip bypasses the phases and writes to the speech log itself.
 */
namespace TLW;

/// <summary>
/// Has a character, or the narrator, say a text. With the speech manager's <c>separateLines</c>, each line of the text is a
/// piece that is spoken by itself.
/// </summary>
public class ActionSpeech : Action, ITranslatable
{
    /// <summary>
    /// Covers both a real line break and a typed backslash followed by n, because the raw text is
    /// split before Translate turns the typed form into a break.
    /// </summary>
    public static readonly string[] stringSeparators = ["\n", "\\n"];

    public int constantID;

    /// <summary>The speaker's parameter; with <see cref="isPlayer"/>, that of the player's ID.</summary>
    public int parameterID = -1;
    public int messageParameterID = -1;
    public bool isPlayer;
    public int playerID = -1;

    /// <summary>None for narration.</summary>
    public Char? speaker;
    public string messageText = "";
    /// <summary>
    /// The ID of the first piece, or of the whole text if it is not split; a negative value means
    /// there is no ID, and then no voice file is loaded by address.
    /// </summary>
    public int lineID = -1;

    /// <summary>The line IDs of the second and later pieces.</summary>
    public int[] multiLineIDs = [];
    public bool isBackground;
    public bool noAnimation;
    public Clip? headClip;
    public Clip? mouthClip;
    public bool play2DHeadAnim;
    public string headClip2D = "";
    public int headLayer;
    public bool play2DMouthAnim;
    public string mouthClip2D = "";
    public int mouthLayer;
    public float waitTimeOffset;

    protected Char? runtimeSpeaker;
    protected Speech? speech;
    protected LocalVariables? localVariables;
    /// <summary>
    /// Makes the line a background line for the dialog, as isBackground does, but the action still
    /// waits for it and goes through its pieces.
    /// </summary>
    protected bool runActionListInBackground;
    protected List<ActionParameter>? ownParameters;

    private Phase _phase;
    private int _splitIndex;
    private AssetLoad<AudioClip>? _addressableAudio;
    private AssetLoad<TextAsset>? _addressableLipSync;

    /// <summary>
    /// Names what the next call of Run has to deal with.
    /// </summary>
    private enum Phase
    {
        LoadingVoice,
        Speaking,
        PausingBetweenPieces,
        WaitingAfterwards,
    }

    public override ActionCategory Category => ActionCategory.Dialogue;
    public override string Title => "Play speech";
    public override string Description => "Has a character, or the narrator, say a text.";

    public Char? Speaker => runtimeSpeaker.OrNull();

    private static SpeechManager Manager => KickStarter.speechManager;

    public static ActionSpeech CreateNew(
        Char? charToSpeak,
        string subtitleText,
        int translationID = -1,
        bool waitUntilFinish = true
    ) =>
        new()
        {
            speaker = charToSpeak,
            messageText = subtitleText,
            lineID = translationID,
            isBackground = !waitUntilFinish,
        };

    public static ActionSpeech CreateNew(
        Char? characterToSpeak,
        string subtitleText,
        int[]? translationIDs,
        bool waitUntilFinish = true
    )
    {
        // The IDs [5, 6, 7] give lineID 5 and multiLineIDs [6, 7]. A null or empty array does not
        // match the pattern and leaves the line without an ID.
        if (translationIDs is not [int first, .. int[] others])
            return CreateNew(characterToSpeak, subtitleText, -1, waitUntilFinish);
        ActionSpeech action = CreateNew(characterToSpeak, subtitleText, first, waitUntilFinish);
        action.multiLineIDs = others;
        return action;
    }

    public override void AssignParentList(ActionList? actionList)
    {
        // Tokens in the text are resolved against the variables found for the list's own object,
        // with the current ones as fallback.
        localVariables = FerrowVersionHandler.GetLocalVariablesOfGameObject(actionList.OrNull()?.GameObject)
            ?? KickStarter.localVariables;
        runActionListInBackground = actionList is { actionListType: ActionListType.RunInBackground };
        base.AssignParentList(actionList);
    }

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        ownParameters = parameters;
        messageText = AssignString(parameters, messageParameterID, messageText);
        runtimeSpeaker = isPlayer
            ? AssignPlayer(playerID, parameters, parameterID)
            : AssignFile(parameters, parameterID, constantID, speaker).OrNull();
        // Narration also has no speaker, so the warning is limited to a speaker that was asked for
        // by a constant ID and not through a parameter.
        if (runtimeSpeaker is null && !isPlayer && constantID != 0 && parameterID < 0)
            LogWarning($"Cannot find speaker with Constant ID = {constantID}");

        // A character that has never been active has not initialised its display line ID yet.
        if (runtimeSpeaker is { GameObject.IsActiveInScene: false, displayLineID: -1, lineID: >= 0 })
            runtimeSpeaker.displayLineID = runtimeSpeaker.lineID;
    }

    public override float Run()
    {
        // The first call sets up the state and falls through to the switch, so a line with nothing
        // to load starts speaking within that same call.
        if (!isRunning)
        {
            isRunning = true;
            _splitIndex = 0;
            _phase = Phase.LoadingVoice;
            LoadAddressables();
        }

        switch (_phase)
        {
            case Phase.LoadingVoice:
                // A load that was never begun is null and does not match, so it does not hold up
                // the speech.
                bool isLoading = _addressableAudio is { IsDone: false } || _addressableLipSync is { IsDone: false };
                return isLoading ? defaultPauseTime : StartFirstPiece();

            case Phase.Speaking:
                // Polls until the speech has died or its continue point is pending. A piece with
                // empty text has no speech, so it is passed over on this call.
                return speech is { isAlive: true, continueState: not ContinueState.Pending } ? defaultPauseTime : AfterPiece();

            case Phase.PausingBetweenPieces:
                // No clip or lip-sync file is handed over here; the loaded ones go with the first
                // piece.
                StartPiece();
                return defaultPauseTime;

            default:
                speech?.continueState = ContinueState.Continued;
                return StopWaiting();
        }
    }

    public override void Skip()
    {
        // Live speech is ended first, so that it does not run on beside the skipped line's
        // animation and log entry.
        KickStarter.dialog.KillDialog(stopCharacter: true, forceMenusOff: true);
        Speaker?.GetAnimEngine()?.ActionSpeechSkip(this);

        string text = ConvertTokens(Translate(messageText, lineID));
        SpeechLog log =
            text.Length > 0
                ? Speech.CreateSkippedSpeech(Speaker, text, lineID).log
                : new SpeechLog("", Speaker?.Name ?? "Narrator", lineID, "");
        // The log recognises a line by its ID; without one, a line that has been spoken would be entered twice.
        if (!HasPlayed || lineID >= 0)
            KickStarter.runtimeVariables.AddToSpeechLog(log);
    }

    public string GetTranslatableString(int index) => GetPieces()[index];

    public int GetTranslationID(int index)
    {
        // With lineID 10 and multiLineIDs [11, 12], index 1 gives 11, index 2 gives 12 and index 3
        // gives -1. The array starts at the second piece, hence the shift by one.
        if (index == 0)
            return lineID;
        return index <= multiLineIDs.Length ? multiLineIDs[index - 1] : -1;
    }

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.Speech;

    private static string Translate(string text, int id) =>
        KickStarter.runtimeLanguages.GetTranslation(text, id, Options.GetLanguage(), TLW_TextType.Speech).Replace("\\n", "\n");

    private string ConvertTokens(string text) =>
        TaleGame.ConvertTokens(text, Options.GetLanguage(), localVariables, ownParameters);

    /// <summary>
    /// Empty pieces are kept so that positions stay in step with the line IDs: a text of A, an
    /// empty line and B gives three pieces, and B keeps index 2.
    /// </summary>
    private string[] GetPieces() =>
        Manager.separateLines ? messageText.Split(stringSeparators, StringSplitOptions.None) : [messageText];

    private void LoadAddressables()
    {
        // Clears what an earlier run has loaded, since the early returns below would otherwise
        // leave an old voice in place for this line.
        _addressableAudio = null;
        _addressableLipSync = null;
        if (Manager.referenceSpeechFiles != ReferenceSpeechFiles.ByAddressable || lineID < 0)
            return;
        if (Manager.GetLine(lineID) is not { } line)
        {
            LogWarning($"Could not find speech line with ID = {lineID}");
            return;
        }

        // The player's name is passed along because the file name can depend on it; other speakers
        // pass an empty name.
        string filename = line.GetFilename(Speaker is { IsPlayer: true } player ? player.Name : "");
        _addressableAudio = Assets.Load<AudioClip>(Manager.speechAddressablesPrefix + filename);
        if (Manager.UseFileBasedLipSyncing())
            _addressableLipSync = Assets.Load<TextAsset>(Manager.lipSyncAddressablesPrefix + filename);
    }

    private float StartFirstPiece()
    {
        StartPiece(_addressableAudio?.Result, _addressableLipSync?.Result);
        if (!isBackground)
            return defaultPauseTime;
        // The list pattern matches from two pieces up. A background action ends right here, so Run
        // is not called again to start the second piece.
        if (GetPieces() is [string first, _, ..])
            LogWarning($"Cannot separate multiple speech lines when 'Play in background?' is checked - will only play '{first}'");
        return StopWaiting();
    }

    private void StartPiece(AudioClip? audioClip = null, TextAsset? lipsyncFile = null)
    {
        // The phase is set even if nothing is spoken, so that the next Run reaches AfterPiece.
        // Clearing speech keeps that call from judging the previous piece instead.
        _phase = Phase.Speaking;
        speech = null;
        int pieceLineID = GetTranslationID(_splitIndex);
        // An index beyond the pieces counts as empty text. Emptiness is tested after translation
        // but before tokens are converted.
        string text = Translate(GetPieces().ElementAtOrDefault(_splitIndex) ?? "", pieceLineID);
        if (text.Length == 0)
            return;

        speech = KickStarter.dialog.StartDialog(
            Speaker,
            ConvertTokens(text),
            isBackground || runActionListInBackground,
            pieceLineID,
            noAnimation,
            preventSkipping: false,
            audioClip,
            lipsyncFile
        );
        if (speech is not null && !noAnimation)
            Speaker?.GetAnimEngine()?.ActionSpeechRun(this);
    }

    /// <summary>The piece has ended, or has reached its continue point.</summary>
    private float AfterPiece()
    {
        // A speech that is still alive here has stopped at its continue point; marking it as
        // continued lets the list move on while the line goes on.
        bool isContinuing = speech is { isAlive: true };
        if (isContinuing)
            speech?.continueState = ContinueState.Continued;
        // With two pieces, the first call raises the index to 1 and pauses; the second raises it
        // to 2 and goes on to the end.
        if (++_splitIndex < GetPieces().Length)
        {
            _phase = Phase.PausingBetweenPieces;
            // Without a pause, Run is entered again directly; it finds the new phase, starts the
            // next piece and returns.
            return Manager.separateLinePause > 0 ? Manager.separateLinePause : Run();
        }

        // The two offsets add up, so -0.5 here and 0.3 in the manager give -0.2 and no delay. A
        // line that continues in the background gets no delay either.
        float offset = waitTimeOffset + Manager.waitTimeOffset;
        if (isContinuing || offset <= 0)
            return StopWaiting();
        _phase = Phase.WaitingAfterwards;
        return offset;
    }
}

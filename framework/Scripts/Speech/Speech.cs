namespace TLW;

/// <summary>Whether the action list that started a line may go on while the line is still shown.</summary>
public enum ContinueState
{
    None,
    Pending,
    Continued,
}

/// <summary>
/// One live line of speech or narration: its subtitle, voice and timing. <see cref="Dialog"/> calls <see cref="UpdateInput"/>
/// in the update and <see cref="UpdateDisplay"/> in the late update, and removes the line once <see cref="isAlive"/> is false.
/// A line scrolls in (<see cref="SpeechReveal"/>), then stays until its display time and its voice (<see cref="SpeechVoice"/>) are
/// over, or until the player skips it (<see cref="SpeechSkipping"/>).
/// </summary>
public class Speech
{
    private const float ShortestTime = 0.1f;

    public SpeechLog log;
    public bool isAlive;
    public ContinueState continueState;
    public bool noAnimation;

    private readonly SpeechVoice _voice;
    private readonly SpeechReveal _reveal;
    private readonly SpeechSkipping _skipping;
    private readonly bool _isRightToLeft;
    private string _realName = "";
    private float _minDisplayTime;

    /// <summary>Starts a line. Use <see cref="Dialog.StartDialog(Char, string, bool, int, bool, bool, AudioClip, TextAsset)"/>.</summary>
    public Speech(
        Char? speaker,
        string text,
        int lineID,
        bool isBackground,
        bool noAnimation,
        bool preventSkipping = false,
        AudioClip? audioClip = null,
        TextAsset? lipsyncFile = null
    )
        : this(speaker, text, lineID, preventSkipping)
    {
        this.isBackground = isBackground;
        this.noAnimation = noAnimation && this.speaker is not null;
        _isRightToLeft = KickStarter.runtimeLanguages.LanguageReadsRightToLeft(Options.GetLanguage());
        if (Manager.resetExpressionsEachLine)
            this.speaker?.ClearExpression();
        if (IsSetToScroll && Manager.textScrollSpeed <= 0)
            TLWDebug.LogWarning("Text Scroll Speed must be greater than zero - please amend your Speech Manager");

        _voice.Start(audioClip);
        InitSpeech(text, resetScroll: true);
        if (this.speaker is not null && !noAnimation)
            _voice.StartLipSync(this.speaker, lipsyncFile);

        EventManager.Call_OnStartSpeech(this, this.speaker, FullText, lineID);
        if (_reveal.CanScroll)
            EventManager.Call_OnStartSpeechScroll(this, this.speaker, FullText, lineID);
    }

    /// <summary>A line that is only a record: it is neither shown nor heard.</summary>
    private Speech(Char? speaker, string text, int lineID, bool preventSkipping)
    {
        this.speaker = speaker.OrNull();
        _voice = new SpeechVoice(this);
        _reveal = new SpeechReveal(this, new SpeechText(text));
        _skipping = new SpeechSkipping(this, _reveal, preventSkipping);
        log = new SpeechLog(text, "", lineID, text);
        NameSpeaker();
    }

    /// <summary>What the subtitle shows now.</summary>
    public string displayText => _reveal.DisplayText;

    /// <summary>Background speech does not block gameplay.</summary>
    public bool isBackground { get; }
    public bool hasAudio => _voice.HasAudio;

    /// <summary>None for narration.</summary>
    public Char? speaker { get; }

    /// <summary>The text as first given, tokens included.</summary>
    public string OriginalText { get; private set; } = "";
    public int CurrentCharIndex => _reveal.CharIndex;

    /// <summary>Seconds of display left. They only run once the text has scrolled in and the voice has ended.</summary>
    public float TimeRemaining { get; private set; }
    public string FullText => log.fullText;
    public int LineID => log.lineID;
    public string SpeakerName => log.speakerName;
    public SpeechLine? SpeechLine => Manager.GetLine(LineID);

    internal bool IsDisplayedForever => Manager.displayForever || (speaker is null && Manager.displayNarrationForever);

    private static SpeechManager Manager => KickStarter.speechManager;
    private bool IsSetToScroll => speaker is null ? Manager.scrollNarration : Manager.scrollSubtitles;

    /// <summary>Announces a line that was skipped without being shown, and returns its record.</summary>
    public static Speech CreateSkippedSpeech(Char? speaker, string text, int lineID)
    {
        Speech speech = new(speaker, text, lineID, preventSkipping: true);
        EventManager.Call_OnSkipSpeech(speech, justCompletingScroll: false);
        return speech;
    }

    public Char? GetSpeakingCharacter() => speaker.OrNull();

    public string GetSpeaker(int languageNumber = 0) => speaker?.GetName(languageNumber) ?? "";

    public Color GetColour() => speaker?.speechColor ?? new Color(1, 1, 1);

    public Texture? GetPortrait() => speaker?.GetPortrait().texture;

    public Sprite? GetPortraitSprite() => speaker?.GetPortraitSprite();

    public bool IsBackgroundSpeech() => isBackground;

    public bool IsPaused() => _reveal.IsPaused;

    public bool IsScrolling() => _reveal.IsScrolling;

    public bool IsPlayingAudio() => _voice.IsPlaying;

    public bool HasPassedIndex(int index) => _reveal.HasPassed(index);

    /// <summary>Whether the speaker should be shown talking.</summary>
    public bool IsAnimating()
    {
        if (noAnimation || (IsPaused() && displayText.Length == 0))
            return false;
        return !_reveal.CanScroll || Manager.LipSyncingIsAudioBased() || !IsPaused();
    }

    public bool MenuCanShow(Menu? menu)
    {
        if (!isAlive || FullText.Length == 0 || menu is null)
            return false;
        if (continueState == ContinueState.Continued && !_reveal.IsHeld && !menu.GetsDuplicated())
            return false;
        return HasConditions(
            menu.speechMenuLimit,
            menu.speechMenuType,
            menu.limitToCharacters,
            menu.speechProximityLimit,
            menu.speechProximityDistance
        );
    }

    /// <summary>Tests the line against a filter; the character names are separated by ";".</summary>
    public bool HasConditions(
        SpeechMenuLimit limit,
        SpeechMenuType type,
        string limitToCharacters,
        SpeechProximityLimit proximityLimit = SpeechProximityLimit.NoLimit,
        float proximityDistance = 0
    ) =>
        SpeechFilter.Accepts(proximityLimit, proximityDistance, speaker)
        && SpeechFilter.Accepts(limit, isBackground)
        && SpeechFilter.Accepts(type, limitToCharacters, speaker);

    /// <summary>Moves the scrolling to a position of the full text.</summary>
    public void SetCharIndex(int index) => _reveal.SetCharIndex(index);

    public void ReplaceDisplayText(string text, bool resetScroll = true)
    {
        if (!string.IsNullOrEmpty(text))
            InitSpeech(text, resetScroll);
    }

    public void UpdateVolume() => speaker.OrNull()?.SetSpeechVolume(Options.GetSpeechVolume());

    public void EndSpeechAudio() => _voice.Stop();

    /// <summary>Silences a character's background line, so that a newer line can be heard.</summary>
    public void EndBackgroundSpeechAudio(Char? except)
    {
        if (isBackground && hasAudio && speaker.Alive() && speaker != except)
            speaker.speechAudioSource.OrNull()?.Stop();
    }

    /// <summary>Ends the line, unless it is held. Without <paramref name="forceOff"/> it passes one remaining gap instead.</summary>
    public void EndMessage(bool forceOff = false)
    {
        if (_reveal.IsHeld)
        {
            _reveal.ReachContinuePoint();
            if (!Manager.playAnimationForever)
                StopTalking();
            return;
        }

        TimeRemaining = 0;
        _skipping.End();
        speaker.OrNull()?.StopSpeaking();
        EndSpeechAudio();
        if (!forceOff && _reveal.PassGap())
            return;
        isAlive = false;
        KickStarter.stateHandler.UpdateAllMaxVolumes();
    }

    /// <summary>Reacts to the skip input.</summary>
    public void UpdateInput() => _skipping.ReadInput();

    /// <summary>Runs the countdowns, moves the subtitle on, and ends the line when its time is up.</summary>
    public void UpdateDisplay()
    {
        _skipping.CountDown();
        _minDisplayTime = CountDown(_minDisplayTime);
        if (_reveal.WaitAtGap())
            return;

        _voice.ReportMissingSource();
        if (hasAudio ? !_voice.IsPlaying : !IsScrolling())
            TimeRemaining = CountDown(TimeRemaining);
        if (hasAudio && !_voice.IsPlaying && Time.Scale > 0)
            StopTalking();

        bool wasScrolling = IsScrolling();
        _reveal.Advance();
        if (!wasScrolling && !IsPaused() && TimeRemaining <= 0 && _minDisplayTime <= 0)
            OnTimeIsUp();
    }

    public override string ToString() => LineID >= 0 ? $"{LineID}; \"{FullText}\"" : $"\"{FullText}\"";

    internal static float CountDown(float seconds) => seconds > 0 ? seconds - Time.Delta : seconds;

    /// <summary>Grants reading time for the part of the text that a skip reveals at once.</summary>
    internal void ExtendTime(float skippedLength)
    {
        if (!Manager.scrollingTextFactorsLength && !hasAudio)
            TimeRemaining = MathF.Max(TimeRemaining, skippedLength * Manager.screenTimeFactor);
    }

    private void NameSpeaker()
    {
        _realName = speaker?.Name ?? "Narrator";
        log.speakerName = _realName;
        if (speaker is null)
            return;
        if (speaker.IsActivePlayer() && !Manager.usePlayerRealName)
            log.speakerName = "Player";
        if (speaker.GameObject.Get<Hotspot>() is { hotspotName.Length: > 0 } hotspot)
        {
            _realName = hotspot.hotspotName;
            log.speakerName = _realName;
        }
    }

    private void InitSpeech(string text, bool resetScroll)
    {
        if (OriginalText.Length == 0)
            OriginalText = text;

        bool canScroll = IsSetToScroll && Manager.textScrollSpeed > 0;
        Dialog dialog = KickStarter.dialog;
        SpeechText parsed = new(
            text.Replace("[speaker]", _realName),
            new SpeechTokenReader(this, dialog.SpeechEventTokenKeys),
            canScroll ? dialog.richTextTags : [],
            _isRightToLeft
        );
        log.textWithRichTextTags = parsed.WithTags;
        log.fullText = parsed.Full;

        isAlive = true;
        TimeRemaining = MathF.Max(ShortestTime, GetReadingLength(parsed, canScroll) * Manager.screenTimeFactor);
        _minDisplayTime = MathF.Max(0, Manager.minimumDisplayTime);
        _reveal.Begin(parsed, canScroll, resetScroll, TimeRemaining);
        _skipping.Begin();

        if (hasAudio && Manager.syncSubtitlesToAudio && !IsDisplayedForever)
        {
            _minDisplayTime = 0;
            TimeRemaining = ShortestTime;
        }
    }

    /// <summary>The text length that the display time is based on. A voiced or scrolled line counts as five letters.</summary>
    private float GetReadingLength(SpeechText text, bool canScroll)
    {
        if (hasAudio || (canScroll && !Manager.scrollingTextFactorsLength))
            return 5;
        float length = text.GetLengthWithoutRichText() - text.GetTotalWaitTokenDuration();
        return length < 0 ? 0.1f : length;
    }

    private void OnTimeIsUp()
    {
        if (!IsDisplayedForever || (Manager.displayForever && isBackground))
            EndMessage();
        else if (Manager.displayForever && !Manager.playAnimationForever && !_voice.IsPlaying)
            StopTalking();
    }

    private void StopTalking()
    {
        if (!speaker.Alive() || !speaker.isTalking)
            return;
        speaker.StopSpeaking();
        noAnimation = true;
    }
}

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
/// A line scrolls in, pausing at its gaps, then stays until its display time and its voice are over.
/// </summary>
public class Speech
{
    private const float ShortestTime = 0.1f;

    public SpeechLog log;
    public bool isAlive;
    public ContinueState continueState;
    public bool noAnimation;

    private readonly SpeechVoice _voice;
    private readonly bool _preventSkipping;
    private readonly bool _isRightToLeft;
    private string _realName = "";
    private SpeechText _text;
    private bool _canScroll;
    private bool _isSkippable;
    private float _scrollAmount;
    private int _gapIndex; // the gap being paused at, or else the next one
    private int _continueIndex = -1;
    private bool _isPaused;
    private bool _pauseIsIndefinite;

    // Countdowns, in seconds
    private float _pauseEndTime;
    private float _continueTime;
    private float _minSkipTime;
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
        : this(speaker, text, lineID)
    {
        this.isBackground = isBackground;
        this.noAnimation = noAnimation && this.speaker is not null;
        _preventSkipping = preventSkipping;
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
        if (_canScroll)
            EventManager.Call_OnStartSpeechScroll(this, this.speaker, FullText, lineID);
    }

    /// <summary>A line that is only a record: it is neither shown nor heard.</summary>
    private Speech(Char? speaker, string text, int lineID)
    {
        this.speaker = speaker.OrNull();
        _voice = new SpeechVoice(this);
        _text = new SpeechText(text);
        log = new SpeechLog(text, "", lineID, text);
        NameSpeaker();
    }

    /// <summary>What the subtitle shows now.</summary>
    public string displayText { get; private set; } = "";

    /// <summary>Background speech does not block gameplay.</summary>
    public bool isBackground { get; }
    public bool hasAudio => _voice.HasAudio;

    /// <summary>None for narration.</summary>
    public Char? speaker { get; }

    /// <summary>The text as first given, tokens included.</summary>
    public string OriginalText { get; private set; } = "";
    public int CurrentCharIndex { get; private set; }

    /// <summary>Seconds of display left. They only run once the text has scrolled in and the voice has ended.</summary>
    public float TimeRemaining { get; private set; }
    public string FullText => log.fullText;
    public int LineID => log.lineID;
    public string SpeakerName => log.speakerName;
    public SpeechLine? SpeechLine => Manager.GetLine(LineID);

    private static SpeechManager Manager => KickStarter.speechManager;
    private bool IsSetToScroll => speaker is null ? Manager.scrollNarration : Manager.scrollSubtitles;
    private bool IsDisplayedForever => Manager.displayForever || (speaker is null && Manager.displayNarrationForever);
    private bool HasGapLeft => _gapIndex < _text.Gaps.Length;
    private SpeechGap NextGap => _text.Gaps[_gapIndex];

    /// <summary>Announces a line that was skipped without being shown, and returns its record.</summary>
    public static Speech CreateSkippedSpeech(Char? speaker, string text, int lineID)
    {
        Speech speech = new(speaker, text, lineID);
        EventManager.Call_OnSkipSpeech(speech, justCompletingScroll: false);
        return speech;
    }

    public Char? GetSpeakingCharacter() => speaker.OrNull();

    public string GetSpeaker(int languageNumber = 0) => speaker?.GetName(languageNumber) ?? "";

    public Color GetColour() => speaker?.speechColor ?? new Color(1, 1, 1);

    public Texture? GetPortrait() => speaker?.GetPortrait().texture;

    public Sprite? GetPortraitSprite() => speaker?.GetPortraitSprite();

    public bool IsBackgroundSpeech() => isBackground;

    public bool IsPaused() => _isPaused;

    public bool IsScrolling() => _canScroll && _scrollAmount < 1;

    public bool IsPlayingAudio() => _voice.IsPlaying;

    public bool HasPassedIndex(int index) => _isRightToLeft ? CurrentCharIndex <= index : CurrentCharIndex >= index;

    /// <summary>Whether the speaker should be shown talking.</summary>
    public bool IsAnimating()
    {
        if (noAnimation || (_isPaused && displayText.Length == 0))
            return false;
        return !_canScroll || Manager.LipSyncingIsAudioBased() || !_isPaused;
    }

    public bool MenuCanShow(Menu? menu)
    {
        if (!isAlive || FullText.Length == 0 || menu is null)
            return false;
        if (continueState == ContinueState.Continued && !_text.HoldForever && !menu.GetsDuplicated())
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
    public void SetCharIndex(int index)
    {
        if (FullText.Length == 0)
        {
            _scrollAmount = 1;
            return;
        }
        float share = Math.Clamp((float)index / FullText.Length, 0, 1);
        _scrollAmount = _isRightToLeft ? 1 - share : share;
    }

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
        if (_text.HoldForever)
        {
            ReachContinuePoint();
            if (!Manager.playAnimationForever)
                StopTalking();
            return;
        }

        TimeRemaining = 0;
        _isSkippable = false;
        speaker.OrNull()?.StopSpeaking();
        EndSpeechAudio();
        if (!forceOff && HasGapLeft)
        {
            _gapIndex++;
            return;
        }
        isAlive = false;
        KickStarter.stateHandler.UpdateAllMaxVolumes();
    }

    /// <summary>Reacts to the skip input.</summary>
    public void UpdateInput()
    {
        if (!_isSkippable || !SkipSpeechInput())
            return;
        if (_isPaused && !isBackground)
        {
            SkipPause();
            return;
        }

        bool mustBeSkippedByHand = !isBackground && IsDisplayedForever;
        if (mustBeSkippedByHand ? AcceptRequiredSkip() : AcceptOptionalSkip())
            Skip(mustBeSkippedByHand);
    }

    /// <summary>Runs the countdowns, moves the subtitle on, and ends the line when its time is up.</summary>
    public void UpdateDisplay()
    {
        _minSkipTime = CountDown(_minSkipTime);
        _minDisplayTime = CountDown(_minDisplayTime);
        _pauseEndTime = CountDown(_pauseEndTime);
        if (_isPaused)
        {
            if (_pauseIsIndefinite || _pauseEndTime > 0)
                return;
            EndPause();
        }

        _voice.ReportMissingSource();
        if (hasAudio ? !_voice.IsPlaying : !IsScrolling())
            TimeRemaining = CountDown(TimeRemaining);
        if (hasAudio && !_voice.IsPlaying && Time.Scale > 0)
            StopTalking();

        if (IsScrolling())
        {
            Scroll();
            return;
        }
        if (_canScroll)
            ShowScrolledText();
        else
            ShowUnscrolledText();
        if (!_isPaused && TimeRemaining <= 0 && _minDisplayTime <= 0)
            OnTimeIsUp();
    }

    public override string ToString() => LineID >= 0 ? $"{LineID}; \"{FullText}\"" : $"\"{FullText}\"";

    private static float CountDown(float seconds) => seconds > 0 ? seconds - Time.Delta : seconds;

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
        _canScroll = IsSetToScroll && Manager.textScrollSpeed > 0;

        Dialog dialog = KickStarter.dialog;
        SpeechTokenReader tokens = new(this, dialog.SpeechEventTokenKeys);
        _text = new SpeechText(
            text.Replace("[speaker]", _realName),
            tokens,
            _canScroll ? dialog.richTextTags : [],
            _isRightToLeft
        );
        log.textWithRichTextTags = _text.WithTags;
        log.fullText = _text.Full;

        if (resetScroll)
            _scrollAmount = 0;
        _gapIndex = 0;
        _continueIndex = _text.ContinueIndex;
        CurrentCharIndex = 0;
        ClearPause();
        isAlive = true;
        _isSkippable = true;
        InitTimes();

        if (_canScroll)
            displayText = " ";
        else
            displayText = HasGapLeft ? _text.GetTextPortion(NextGap.characterIndex) : FullText;
    }

    private void InitTimes()
    {
        TimeRemaining = MathF.Max(ShortestTime, GetReadingLength() * Manager.screenTimeFactor);
        _continueTime = _continueIndex > 0 ? TimeRemaining * _continueIndex / FullText.Length : 0;
        _minSkipTime = Manager.skipThresholdTime;
        _minDisplayTime = MathF.Max(0, Manager.minimumDisplayTime);
        if (hasAudio && Manager.syncSubtitlesToAudio && !IsDisplayedForever)
        {
            _minDisplayTime = 0;
            TimeRemaining = ShortestTime;
        }
    }

    /// <summary>The number of characters that the display time pays for. Voiced and scrolled lines only linger briefly.</summary>
    private float GetReadingLength()
    {
        if (hasAudio || (_canScroll && !Manager.scrollingTextFactorsLength))
            return 5;
        float length = _text.GetLengthWithoutRichText() - _text.GetTotalWaitTokenDuration();
        return length < 0 ? 0.1f : length;
    }

    private bool SkipSpeechInput()
    {
        bool isHeldInFull = _text.HoldForever && !IsScrolling() && !HasGapLeft;
        if (_minSkipTime > 0 || _preventSkipping || isHeldInFull)
            return false;
        PlayerInput input = KickStarter.playerInput;
        if (Manager.canSkipWithMouseClicks && input.GetMouseState() is MouseState.SingleClick or MouseState.RightClick)
            return true;
        return input.InputGetButtonDown("SkipSpeech");
    }

    private void SkipPause()
    {
        if (!_pauseIsIndefinite && !Manager.allowSpeechSkipping)
            return;
        KickStarter.playerInput.ResetMouseClick();
        EndPause();
    }

    private bool AcceptRequiredSkip()
    {
        KickStarter.playerInput.ResetMouseClick();
        if (KickStarter.stateHandler.IsInCutscene())
            return true;
        TLWDebug.LogWarning(
            $"Cannot skip the line {FullText} because it is not background speech but the gameState is not a Cutscene! Either mark it as background speech, or initiate a scripted cutscene with TLW.KickStarter.stateHandler.StartCutscene ();"
        );
        return false;
    }

    private bool AcceptOptionalSkip()
    {
        bool isAllowed = isBackground
            ? Manager.allowGameplaySpeechSkipping && (Manager.allowSpeechSkipping || IsDisplayedForever)
            : Manager.allowSpeechSkipping;
        if (!isAllowed)
            return false;
        KickStarter.playerInput.ResetMouseClick();
        StateHandler state = KickStarter.stateHandler;
        return state.IsInCutscene() || (Manager.allowGameplaySpeechSkipping && state.IsInGameplay());
    }

    private void Skip(bool mustBeSkippedByHand)
    {
        IfSkipWhileScrolling mode = IsScrolling() ? Manager.ifSkipWhileScrolling : IfSkipWhileScrolling.EndLine;
        if (mode == IfSkipWhileScrolling.DoNothing)
            return;
        if (mode == IfSkipWhileScrolling.EndLine)
        {
            EndMessage(forceOff: true);
            EventManager.Call_OnSkipSpeech(this, justCompletingScroll: false);
            return;
        }

        // Only a background line gets here while paused; its current gap has been dealt with already.
        if (_isPaused)
            EndPause();
        if (mode == IfSkipWhileScrolling.DisplayFullText && mustBeSkippedByHand)
            SkipAllGaps();
        else
            SkipToGap(passTimedGaps: mode == IfSkipWhileScrolling.DisplayFullText);
    }

    private void SkipAllGaps()
    {
        StopScrolling();
        int expressionID = -1;
        while (HasGapLeft)
        {
            SpeechGap gap = _text.Gaps[_gapIndex++];
            gap.CallEvent(this);
            if (gap.expressionID >= 0)
                expressionID = gap.expressionID;
        }
        SetExpression(expressionID);
        if (_continueIndex >= 0)
            ReachContinuePoint();
        EventManager.Call_OnSkipSpeech(this, justCompletingScroll: true);
    }

    private void SkipToGap(bool passTimedGaps)
    {
        while (passTimedGaps && HasGapLeft && NextGap.IsTimedOrCustom)
            _text.Gaps[_gapIndex++].CallEvent(this);
        if (HasGapLeft)
        {
            SetPauseGap();
            return;
        }
        ExtendTime();
        StopScrolling();
    }

    /// <summary>Grants reading time for the part of the text that was skipped in.</summary>
    private void ExtendTime()
    {
        if (Manager.scrollingTextFactorsLength || hasAudio)
            return;
        float readingTime = (1 - _scrollAmount) * Manager.screenTimeFactor * _text.GetLengthWithoutRichText();
        TimeRemaining = MathF.Max(TimeRemaining, readingTime);
    }

    private void Scroll()
    {
        int length = FullText.Length;
        _scrollAmount += length == 0 ? 1 : Manager.textScrollSpeed * Time.Delta * 0.5f / length;
        if (_scrollAmount >= 1)
            StopScrolling();

        int index = (int)((_isRightToLeft ? 1 - _scrollAmount : _scrollAmount) * length);
        if (index == 0 || index != CurrentCharIndex)
        {
            int shownLength = displayText.Length;
            ShowUpTo(index);
            if (!hasAudio && displayText.Length > shownLength)
                KickStarter.dialog.PlayScrollAudio(speaker);
        }

        if (HasGapLeft && HasPassedIndex(NextGap.characterIndex))
            SetPauseGap();
        else if (_continueIndex >= 0 && HasPassedIndex(_continueIndex))
            ReachContinuePoint();
    }

    private void StopScrolling()
    {
        _scrollAmount = 1;
        displayText = log.textWithRichTextTags;
        CurrentCharIndex = FullText.Length;
        if (_text.HoldForever)
            ReachContinuePoint();
        EventManager.Call_OnEndSpeechScroll(this, speaker, FullText, LineID);
        EventManager.Call_OnCompleteSpeechScroll(this, speaker, FullText, LineID);
    }

    /// <summary>Several tokens can stand behind the last letter; scrolling itself only reaches the first of them.</summary>
    private void ShowScrolledText()
    {
        displayText = log.textWithRichTextTags;
        if (HasGapLeft && NextGap.characterIndex == (_isRightToLeft ? 0 : FullText.Length))
            SetPauseGap();
        else if (_continueIndex >= 0)
            ReachContinuePoint();
    }

    private void ShowUnscrolledText()
    {
        while (HasGapLeft)
        {
            SpeechGap gap = NextGap;
            ShowUpTo(gap.characterIndex);
            if (gap.IsTimedOrCustom || gap.pauseIsIndefinite)
            {
                BeginPause(gap);
                return;
            }
            _gapIndex++;
            SetExpression(gap.expressionID);
        }

        displayText = FullText;
        _continueTime = CountDown(_continueTime);
        if (_continueIndex >= 0 && _continueTime <= 0)
            ReachContinuePoint();
    }

    private void ShowUpTo(int index)
    {
        CurrentCharIndex = index;
        displayText = _text.GetTextPortion(index);
    }

    /// <summary>Halts the scrolling at the next gap.</summary>
    private void SetPauseGap()
    {
        SpeechGap gap = NextGap;
        ShowUpTo(gap.characterIndex);
        SetCharIndex(gap.characterIndex);
        BeginPause(gap);
        SetExpression(gap.expressionID);
        if (_pauseEndTime > 0 || _pauseIsIndefinite)
            EventManager.Call_OnEndSpeechScroll(this, speaker, FullText, LineID);
    }

    private void BeginPause(SpeechGap gap)
    {
        _isPaused = true;
        _pauseIsIndefinite = gap.pauseIsIndefinite;
        _pauseEndTime = MathF.Max(0, gap.waitTime);
        gap.CallEvent(this);
    }

    private void EndPause()
    {
        ClearPause();
        _gapIndex++;
        if (_canScroll)
            EventManager.Call_OnStartSpeechScroll(this, speaker, FullText, LineID);
    }

    private void ClearPause()
    {
        _isPaused = false;
        _pauseIsIndefinite = false;
        _pauseEndTime = 0;
    }

    private void SetExpression(int expressionID)
    {
        if (expressionID >= 0)
            speaker.OrNull()?.SetExpression(expressionID);
    }

    private void ReachContinuePoint()
    {
        _continueIndex = -1;
        if (continueState == ContinueState.None)
            continueState = ContinueState.Pending;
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

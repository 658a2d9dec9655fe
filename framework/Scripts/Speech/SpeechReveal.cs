namespace TLW;

/// <summary>
/// Reveals the subtitle of a <see cref="Speech"/>: letter by letter when it scrolls (a typewriter effect), otherwise from gap to
/// gap. It pauses at the gaps, raises their events, and notes when the continue point is reached.
/// </summary>
internal sealed class SpeechReveal(Speech speech, SpeechText text)
{
    private SpeechText _text = text;
    private float _scrollAmount;
    private int _gapIndex; // the gap being paused at, or else the next one
    private int _continueIndex = -1;

    // Countdowns, in seconds
    private float _pauseTime;
    private float _continueTime;

    public string DisplayText { get; private set; } = "";
    public int CharIndex { get; private set; }
    public bool CanScroll { get; private set; }
    public bool IsPaused { get; private set; }
    public bool PauseIsIndefinite { get; private set; }

    public bool IsScrolling => CanScroll && _scrollAmount < 1;
    public bool IsComplete => !IsScrolling && !HasGapLeft;

    /// <summary>The text has a "[hold]" token.</summary>
    public bool IsHeld => _text.HoldForever;

    private string FullText => speech.FullText;
    private bool HasGapLeft => _gapIndex < _text.Gaps.Length;
    private SpeechGap NextGap => _text.Gaps[_gapIndex];

    /// <param name="displayTime">A text that does not scroll reaches its continue point after a share of these seconds.</param>
    public void Begin(SpeechText newText, bool canScroll, bool resetScroll, float displayTime)
    {
        _text = newText;
        CanScroll = canScroll;
        if (resetScroll)
            _scrollAmount = 0;
        _gapIndex = 0;
        _continueIndex = _text.ContinueIndex;
        _continueTime = _continueIndex > 0 ? displayTime * _continueIndex / FullText.Length : 0;
        CharIndex = 0;
        ClearPause();

        if (canScroll)
            DisplayText = " ";
        else
            DisplayText = HasGapLeft ? _text.GetTextPortion(NextGap.characterIndex) : FullText;
    }

    /// <summary>Counts a pause down and ends it when its time is up. Returns whether the pause goes on.</summary>
    public bool WaitAtGap()
    {
        if (!IsPaused)
            return false;
        _pauseTime = Speech.CountDown(_pauseTime);
        if (PauseIsIndefinite || _pauseTime > 0)
            return true;
        EndPause();
        return false;
    }

    public void Advance()
    {
        if (IsScrolling)
            Scroll();
        else if (CanScroll)
            ShowScrolledText();
        else
            ShowUnscrolledText();
    }

    public bool HasPassed(int index) => _text.IsRightToLeft ? CharIndex <= index : CharIndex >= index;

    public void SetCharIndex(int index)
    {
        if (FullText.Length == 0)
        {
            _scrollAmount = 1;
            return;
        }
        float share = Math.Clamp((float)index / FullText.Length, 0, 1);
        _scrollAmount = _text.IsRightToLeft ? 1 - share : share;
    }

    public void EndPause()
    {
        ClearPause();
        _gapIndex++;
        if (CanScroll)
            EventManager.Call_OnStartSpeechScroll(speech, speech.speaker, FullText, speech.LineID);
    }

    public void ReachContinuePoint()
    {
        _continueIndex = -1;
        if (speech.continueState == ContinueState.None)
            speech.continueState = ContinueState.Pending;
    }

    /// <summary>Drops the next gap without its effects. False when there is none left.</summary>
    public bool PassGap()
    {
        if (!HasGapLeft)
            return false;
        _gapIndex++;
        return true;
    }

    /// <summary>Shows the whole text, raises the events of the remaining gaps and applies the last of their expressions.</summary>
    public void SkipAllGaps()
    {
        StopScrolling();
        int expressionID = -1;
        while (HasGapLeft)
        {
            SpeechGap gap = _text.Gaps[_gapIndex++];
            gap.CallEvent(speech);
            if (gap.expressionID >= 0)
                expressionID = gap.expressionID;
        }
        SetExpression(expressionID);
        if (_continueIndex >= 0)
            ReachContinuePoint();
    }

    /// <summary>Shows the text up to the next gap or, when none is left, all of it.</summary>
    public void SkipToGap(bool passTimedGaps)
    {
        while (passTimedGaps && HasGapLeft && NextGap.IsTimedOrCustom)
            _text.Gaps[_gapIndex++].CallEvent(speech);

        if (HasGapLeft)
        {
            PauseAtNextGap();
            return;
        }
        speech.ExtendTime((1 - _scrollAmount) * _text.GetLengthWithoutRichText());
        StopScrolling();
    }

    private void Scroll()
    {
        int length = FullText.Length;
        _scrollAmount += length == 0 ? 1 : KickStarter.speechManager.textScrollSpeed * Time.Delta * 0.5f / length;
        if (_scrollAmount >= 1)
            StopScrolling();

        int index = (int)((_text.IsRightToLeft ? 1 - _scrollAmount : _scrollAmount) * length);
        if (index == 0 || index != CharIndex)
        {
            int shownLength = DisplayText.Length;
            ShowUpTo(index);
            if (!speech.hasAudio && DisplayText.Length > shownLength)
                KickStarter.dialog.PlayScrollAudio(speech.speaker);
        }

        if (HasGapLeft && HasPassed(NextGap.characterIndex))
            PauseAtNextGap();
        else if (_continueIndex >= 0 && HasPassed(_continueIndex))
            ReachContinuePoint();
    }

    private void StopScrolling()
    {
        _scrollAmount = 1;
        DisplayText = speech.log.textWithRichTextTags;
        CharIndex = FullText.Length;
        if (_text.HoldForever)
            ReachContinuePoint();
        EventManager.Call_OnEndSpeechScroll(speech, speech.speaker, FullText, speech.LineID);
        EventManager.Call_OnCompleteSpeechScroll(speech, speech.speaker, FullText, speech.LineID);
    }

    /// <summary>Several tokens can stand behind the last letter; scrolling itself only reaches the first of them.</summary>
    private void ShowScrolledText()
    {
        DisplayText = speech.log.textWithRichTextTags;
        if (HasGapLeft && NextGap.characterIndex == (_text.IsRightToLeft ? 0 : FullText.Length))
            PauseAtNextGap();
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

        DisplayText = FullText;
        _continueTime = Speech.CountDown(_continueTime);
        if (_continueIndex >= 0 && _continueTime <= 0)
            ReachContinuePoint();
    }

    private void ShowUpTo(int index)
    {
        CharIndex = index;
        DisplayText = _text.GetTextPortion(index);
    }

    private void PauseAtNextGap()
    {
        SpeechGap gap = NextGap;
        ShowUpTo(gap.characterIndex);
        SetCharIndex(gap.characterIndex);
        BeginPause(gap);
        SetExpression(gap.expressionID);
        if (_pauseTime > 0 || PauseIsIndefinite)
            EventManager.Call_OnEndSpeechScroll(speech, speech.speaker, FullText, speech.LineID);
    }

    private void BeginPause(SpeechGap gap)
    {
        IsPaused = true;
        PauseIsIndefinite = gap.pauseIsIndefinite;
        _pauseTime = MathF.Max(0, gap.waitTime);
        gap.CallEvent(speech);
    }

    private void ClearPause()
    {
        IsPaused = false;
        PauseIsIndefinite = false;
        _pauseTime = 0;
    }

    private void SetExpression(int expressionID)
    {
        if (expressionID >= 0)
            speech.speaker.OrNull()?.SetExpression(expressionID);
    }
}

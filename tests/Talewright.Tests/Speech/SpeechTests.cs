/*
 * Plays lines of speech in the studio scene and checks their text, timing, tokens, sound and
 * reaction to clicks. Most tests set options on the shared manager first, start a line through the
 * dialog or an action, then advance the game and look at the line or its speaker. Settings come
 * before the start because a line is prepared from them. Cue tokens that fire are gathered in one
 * list by a handler from the constructor, and Watch records the successive texts of a line.
 */
namespace TLW.Tests;

public sealed class SpeechTests : StudioTest
{
    /// <summary>
    /// xUnit creates a new instance for each test case, so the list starts empty.
    /// </summary>
    private readonly List<string> _tokens = [];

    public SpeechTests()
    {
        // Makes "cue" a token key of the game's own, whose values reach the handler below.
        Dialog.SpeechEventTokenKeys = ["cue"];
        EventManager.OnSpeechToken += (_, _, _, value) => _tokens.Add(value);
    }

    /// <summary>
    /// Unclosed tokens and the unknown tag &lt;q&gt; remain as text. In the last case the
    /// replacement is "([cue:x][wait:1])": its wait is taken out as a token, but its cue is not
    /// replaced again, which would never end.
    /// </summary>
    [Theory]
    [InlineData("A[wait:1]B[wait]C[continue][hold]", "ABC")]
    [InlineData("I am [speaker][expression:Sad]", "I am Ann")]
    [InlineData("<b>A</b> <q>B", "A <q>B")]
    [InlineData("A[wait:2", "A[wait:2")]
    [InlineData("A[cue:x <color=red", "A[cue:x <color=red")]
    [InlineData("A[cue:x]B", "A([cue:x])B")]
    public void Tokens_and_tags_leave_the_text_and_broken_or_recursive_ones_stay(string text, string expected)
    {
        EventManager.OnRequestSpeechTokenReplacement += (_, key, value) => $"([{key}:{value}][wait:1])";
        Assert.Equal(expected, Dialog.StartDialog(Ann, text)!.FullText);
    }

    /// <summary>
    /// Tags that are open at the cut are closed, and right-to-left text grows from its end. The
    /// leading bar stands for the empty text shown before the first letter.
    /// </summary>
    [Theory]
    [InlineData(false, "|a<b></b>|a<b>b<i></i></b>|a<b>b<i>c</i></b>|a<b>b<i>c</i></b>d")]
    [InlineData(true, "d|<b><i>c</i></b>d|<b>b<i>c</i></b>d|a<b>b<i>c</i></b>d")]
    public void Text_scrolls_in_with_balanced_tags(bool isRightToLeft, string expected)
    {
        KickStarter.runtimeLanguages.Languages[0].isRightToLeft = isRightToLeft;
        Speech speech = Dialog.StartDialog(Ann, "a<b>b<i>c</i></b>d")!;
        Assert.Equal(expected, Watch(speech));
    }

    /// <summary>
    /// Seconds of pause are taken off the letter count before the factor applies. "Hi[wait:3]" has
    /// 2 - 3 letters left, so just 0.1 s follows its pause. NaN and Infinity add no pause: 11 × 0.5
    /// = 5.5. A scroll speed of 0 gives 10 × 0.5 = 5, as for text that does not scroll, and a lone
    /// blank still gets 1 s.
    /// </summary>
    [Theory]
    [InlineData("Hello[wait:2] world", false, 50, 6.5f)] // 2 s of pause, then (11 - 2) × 0.5
    [InlineData("Hi[wait:3]", false, 50, 3.1f)]
    [InlineData("[wait:NaN]Hello world[wait:Infinity]", false, 50, 5.5f)]
    [InlineData("0123456789", true, 10, 4.5f)] // 5 letters a second, then 5 × 0.5
    [InlineData("0123456789", true, 0, 5)]
    [InlineData(" ", false, 50, 1)]
    public void A_silent_line_lasts_by_its_text(string text, bool scrolls, float speed, float seconds)
    {
        Manager.scrollSubtitles = scrolls;
        Manager.textScrollSpeed = speed;
        Manager.screenTimeFactor = 0.5f;
        Dialog.StartDialog(Ann, text);
        Assert.Equal(seconds, SecondsUntil(() => !Dialog.IsAnySpeechPlaying()), 0.06f);
    }

    [Theory]
    [InlineData(true, 2.1f)]
    [InlineData(false, 2.5f)]
    public void A_voiced_line_lasts_by_its_voice_and_ducks_the_music(bool isSynced, float seconds)
    {
        Manager.syncSubtitlesToAudio = isSynced;
        Manager.musicDucking = 0.6f;
        Options.SetMusicVolume(0.5f);
        Music music = KickStarter.stateHandler.GetMusicEngine();
        Dialog.StartDialog(null, "Once upon a time", audioClip: Clip("Two"));
        // Ducking by 0.6 leaves 0.4 of the chosen volume: 0.5 × 0.4 = 0.2. The end of the line
        // must bring the 0.5 back.
        Assert.Equal(0.2f, music.maxVolume, 0.001f);
        Assert.Equal(seconds, SecondsUntil(() => !Dialog.NarrationIsPlaying()), 0.06f);
        Assert.Equal(0.5f, music.maxVolume, 0.001f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Every_token_fires_once_in_order_also_behind_the_last_letter(bool scrolls)
    {
        Manager.scrollSubtitles = scrolls;
        // Watching to the end matters, because cues 3 and 4 stand behind the last letter and could
        // otherwise still be due.
        Watch(Dialog.StartDialog(Ann, "[cue:1]<b>One[cue:2]</b>[expression:Sad] two[cue:3][cue:4]")!);
        Assert.Equal(["1", "2", "3", "4"], _tokens);
        Assert.Equal(4, Ann.GetExpressionID());
    }

    /// <summary>
    /// The full text stops at [wait] unless lines are displayed forever, in which case the second
    /// cue fires too. Skipping to the next token stops at the cue, ahead of [wait], and fires it. A
    /// null text means that the line has ended.
    /// </summary>
    [Theory]
    [InlineData(IfSkipWhileScrolling.DisplayFullText, false, "One two three", "1")]
    [InlineData(IfSkipWhileScrolling.DisplayFullText, true, "One two three four", "1 2")]
    [InlineData(IfSkipWhileScrolling.SkipToNextWaitToken, false, "One two", "1")]
    [InlineData(IfSkipWhileScrolling.DoNothing, false, "", "")]
    [InlineData(IfSkipWhileScrolling.EndLine, false, null, "")]
    public void A_click_on_scrolling_text_follows_the_setting(
        IfSkipWhileScrolling mode,
        bool forever,
        string? shown,
        string tokens
    )
    {
        Manager.allowSpeechSkipping = true;
        Manager.ifSkipWhileScrolling = mode;
        Manager.displayForever = forever;
        // So slow that no letter has appeared after half a second; what is shown later comes from
        // the click.
        Manager.textScrollSpeed = 1;
        KickStarter.stateHandler.EnforceCutsceneMode = true;
        Speech speech = Dialog.StartDialog(Ann, "One two[cue:1] three[wait] four[cue:2]")!;
        Run.Seconds(0.5f);
        Run.Click(default);
        Assert.Equal(shown, speech.isAlive ? speech.displayText : null);
        Assert.Equal(tokens, string.Join(' ', _tokens));
    }

    /// <summary>
    /// The click comes after 1 s: a threshold of 0 lets it through, one of 2 s ignores it. Line and
    /// voice must agree in either case, whether the voice comes from the speaker's source or the
    /// narrator's.
    /// </summary>
    [Theory]
    [InlineData(true, 0, false)]
    [InlineData(false, 0, false)]
    [InlineData(true, 2, true)] // the click that started the line must not end it
    public void A_click_ends_a_line_with_its_voice(bool hasSpeaker, float threshold, bool isSpokenOn)
    {
        Manager.allowSpeechSkipping = true;
        Manager.skipThresholdTime = threshold;
        KickStarter.stateHandler.EnforceCutsceneMode = true;
        Ann.speechAudioSource = Ann.GameObject.Get<AudioSource>() ?? Ann.GameObject.Add<AudioSource>();
        // The clip has to outlast the second before the click, or a silent source would prove
        // nothing.
        Speech speech = Dialog.StartDialog(hasSpeaker ? Ann : null, "Once upon a time", audioClip: Clip("Long"))!;
        Run.Seconds(1);
        Run.Click(default);
        AudioSource voice = (hasSpeaker ? Ann.speechAudioSource : Dialog.GetNarratorAudioSource())!;
        Assert.Equal((isSpokenOn, isSpokenOn), (speech.isAlive, voice.IsPlaying));
    }

    [Fact]
    public void An_indefinite_wait_yields_to_a_click_even_when_skipping_is_off()
    {
        KickStarter.stateHandler.EnforceCutsceneMode = true;
        Speech speech = Dialog.StartDialog(Ann, "A[wait]B")!;
        Run.Seconds(5);
        // While the line waits, the speaker counts as not talking.
        Assert.Equal(("A", false), (speech.displayText, Ann.isTalking));
        Run.Click(default);
        Run.Seconds(0.3f);
        Run.Click(default);
        // The first click released the wait; the second finds ordinary text and must not end the
        // line.
        Assert.Equal(("AB", true), (speech.displayText, speech.isAlive));
    }

    [Fact]
    public void A_speaker_has_one_line_and_a_filter_ends_all_that_match()
    {
        Speech first = Dialog.StartDialog(Ann, "One")!;
        Speech second = Dialog.StartDialog(Ann, "Two")!;
        Speech narration = Dialog.StartDialog(null, "[expression:Sad]")!;
        Assert.Equal([second, narration], Dialog.speechList);
        Assert.Equal((false, true), (first.isAlive, second.isBackground));
        // A narrator has no expressions, so the token stays as plain text.
        Assert.Equal("[expression:Sad]", narration.displayText);

        // These three calls must end nothing. Ann is on the list of exceptions, "Anna" is not
        // matched by the shorter "Ann", and both lines are background speech. The narration has no
        // speaker and escapes both character filters.
        Dialog.KillDialog(true, true, SpeechMenuLimit.All, SpeechMenuType.AllExceptSpecificCharacters, "Ben;Ann");
        Dialog.KillDialog(true, true, SpeechMenuLimit.All, SpeechMenuType.SpecificCharactersOnly, "Anna");
        Dialog.KillDialog(true, true, SpeechMenuLimit.BlockingOnly);
        Assert.Equal(2, Dialog.speechList.Count);
        Dialog.KillDialog(true, true, SpeechMenuLimit.BackgroundOnly);
        Assert.Empty(Dialog.speechList);
        Assert.False(Ann.isTalking);
    }

    [Fact]
    public void A_standing_line_allocates_nothing()
    {
        Dialog.StartDialog(Ann, "<b>Still</b> here[hold]");
        // Gives the start of the line time to allocate what it needs; [hold] then keeps it
        // standing through the measured second.
        Run.Seconds(2);
        Assert.Equal(0, Allocated.By(() => Run.Seconds(1)));
    }

    /// <summary>
    /// A line feed and a typed backslash-n both split the text: 3 × 1 s + 2 × 0.5 s = 4 s. The
    /// offset is added to the wait (1 + 1.5 = 2.5) but not where [continue] lets the action go
    /// early. [hold] also frees the action while the line stays, and empty text takes no time.
    /// </summary>
    [Theory]
    [InlineData("A", 0, 1, false)]
    [InlineData("A", 1.5f, 2.5f, false)]
    [InlineData("A\nB\\nC", 0, 4, false)] // three pieces of 1 s, 0.5 s apart
    [InlineData("<b>01234</b>[continue]0123456789", 1.5f, 0.2f, true)]
    [InlineData("01234[hold]", 0, 0.2f, true)]
    [InlineData("", 0, 0, false)]
    public void The_action_waits_for_its_pieces_or_their_continue_point(
        string text,
        float offset,
        float seconds,
        bool isStillShown
    )
    {
        Manager.separateLines = true;
        Manager.separateLinePause = 0.5f;
        Manager.waitTimeOffset = offset;
        Assert.Equal(seconds, SecondsToRun(ActionSpeech.CreateNew(Ann, text)), 0.12f);
        Assert.Equal(isStillShown, Dialog.CharacterIsSpeaking(Ann));
    }

    /// <summary>
    /// The speech action lets the list go on at once, so the second that passes is spent in the
    /// wait action.
    /// </summary>
    [Fact]
    public void Another_action_waits_for_background_speech() =>
        Assert.Equal(1, SecondsToRun(ActionSpeech.CreateNew(Ann, "A", -1, false), new ActionSpeechWait { speaker = Ann }), 0.1f);

    [Fact]
    public void A_skipped_cutscene_shows_no_more_lines_but_logs_them()
    {
        Start(ActionSpeech.CreateNew(Ann, "One"), ActionSpeech.CreateNew(null, "Two"));
        // Enough for the first line to start but not to end, so the second is reached only by
        // skipping.
        Run.Frames(5);
        KickStarter.actionListManager.EndCutscene();
        Run.Frames(5);
        Assert.Empty(Dialog.speechList);
        Assert.Equal(
            ("Narrator", "Two"),
            KickStarter.runtimeVariables.GetSpeechLog().Select(it => (it.speakerName, it.fullText)).Last()
        );
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void Scrolling_letters_are_heard_unless_the_line_has_a_voice(bool hasVoice, bool isHeard)
    {
        Manager.scrollSubtitles = true;
        Manager.textScrollCLip = Clip("Long");
        AudioSource source = Get<AudioSource>("Radio");
        // The source may already be playing in the scene; once stopped, it can sound only because
        // of the scrolling.
        source.Stop();
        KickStarter.sceneSettings.defaultSound = source.GameObject.Get<Sound>();
        Manager.speechScrollAudioSource = SpeechScrollAudioSource.SFX;

        Dialog.StartDialog(Ann, "A line that takes a while", audioClip: hasVoice ? Clip("Long") : null);
        Run.Seconds(0.3f);

        Assert.Equal(isHeard, source.IsSounding);
    }

    /// <summary>Each text that the line shows until it ends.</summary>
    private string Watch(Speech speech)
    {
        List<string> shown = [];
        Run.Frames();
        Run.Until(
            () =>
            {
                // Polled repeatedly, so a text is noted only when it differs from the last one.
                // The list starts without entries, and an empty first text differs from null and
                // is kept.
                if (shown.LastOrDefault() != speech.displayText)
                    shown.Add(speech.displayText);
                return !speech.isAlive;
            },
            atMostSeconds: 10
        );
        return string.Join('|', shown);
    }
}

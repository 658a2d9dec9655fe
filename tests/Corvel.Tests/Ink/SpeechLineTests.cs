/*
 * Checks what becomes of a written line: who says it, how long the story pauses before it, which
 * translation and recording it gets, and how choices are offered and remembered. Each test plays
 * lines in its own StoryRun on "Lines" and compares Run.Spoken, where an entry reads "Name: text"
 * and narration has no name. Language and speech settings are set before the lines that depend on
 * them.
 */
namespace Corvel.Tests;

public sealed class SpeechLineTests : IDisposable
{
    private readonly StoryRun _run = StoryRun.Open("Lines");

    public void Dispose() => _run.Dispose();

    [Theory]
    [InlineData("Hello.", "Ann: Hello.")]
    [InlineData("Bo: At ten: sharp.", "Bo: At ten: sharp.")]
    [InlineData("A: Hello.", "Ann: Hello.")]
    [InlineData("Warden: Hello.", "Keeper: Hello.")]
    [InlineData("Yard.Keeper: Hello.", "Keeper: Hello.")]
    [InlineData("_Bo: Hello.", "Bo: _Bo: Hello.")]
    [InlineData("Narration: It rains.", "It rains.")]
    [InlineData("[@no_text]", "Ann:  ")]
    [InlineData("Mute: ...")]
    public void A_line_is_said_by_its_speaker(string line, params string[] spoken)
    {
        _run.Play(line);
        Assert.Equal(spoken, _run.Spoken);
    }

    [Theory]
    [InlineData(1, "Ann: One.", "Bo: Two.")]
    [InlineData(2, "Narration: One.", "Bo: Two.")]
    [InlineData(3, "Narration: One.", "Narration: Two.")]
    [InlineData(4, "Mute: One.", "Bo: Two.")]
    public void The_pause_before_a_line_depends_on_who_speaks_after_whom(float delay, params string[] lines)
    {
        // Measured with the settings as they are, so that the second measurement differs only by
        // the pauses set below.
        float undelayed = _run.SecondsToPlay(lines);
        SpeechSettings settings = SettingsResolver.Settings.SpeechSettings;
        settings.PreDelayBetween = 1;
        settings.PreDelayFirstNarration = 2;
        settings.PreDelayNarration = 1;
        settings.PreDelayMute = 4;
        RuntimeInk.SetVar(KnownInkVar._shouldDelayBeforeNextNarration, true);
        // Two narrations give 2 for the first and 1 for the next, 3 in all. Bo gets no pause after
        // Narration or Mute, so those cases add just 2 and 4.
        Assert.Equal(undelayed + delay, _run.SecondsToPlay(lines), 0.15f);
    }

    [Fact]
    public void The_last_id_tag_picks_the_translation_of_its_line_only()
    {
        TranslationUtils.SetLanguage(1);
        RuntimeInk.RunStitch("Yard.twoTags");
        // The untagged line stays in its original wording, so the tag of the line before does not
        // linger. "#ID" works like "#id".
        _run.Play("Ann: Untagged.", "Bo: Yes. #ID 2");
        Assert.Equal(["Ann: Gute Nacht.", "Ann: Untagged.", "Bo: Ja."], _run.Spoken);
    }

    [Theory]
    [InlineData(true, 1f, 0, true, true)]
    [InlineData(true, 1f, 1, true, false)]
    [InlineData(true, 1.1f, 0, false, false)]
    [InlineData(false, 1f, 0, false, false)]
    public void A_recorded_line_is_voiced_at_normal_speed_and_times_only_English_subtitles(
        bool isVoiceEnabled,
        float timeScale,
        int language,
        bool isVoiced,
        bool isSynced
    )
    {
        // Starts at 0, which is neither the voiced result 1 nor the unvoiced -1, so the test also
        // fails if no speech starts.
        int spokenLineId = 0;
        EventManager.OnStartSpeech += (_, _, lineID) => spokenLineId = lineID;
        KickStarter.speechManager.GetAutoAssetPathAndNameOverride = (_, _, _) => "Sounds/Bell";
        // Starts as the opposite of what is expected, so the final check passes only if playing
        // the line has set it.
        KickStarter.speechManager.syncSubtitlesToAudio = !isSynced;
        SettingsResolver.Settings.IsVoiceActingEnabled = isVoiceEnabled;
        TranslationUtils.SetLanguage(language);
        TimeCommand.TryUpdateTimeScale(timeScale);

        _run.Play("Ann: Good night. #id 1");
        Assert.Equal(isVoiced ? 1 : -1, spokenLineId);
        Assert.Equal(isSynced, KickStarter.speechManager.syncSubtitlesToAudio);
    }

    [Fact]
    public void Choices_are_offered_in_order_and_each_pick_is_remembered_once()
    {
        TranslationUtils.SetLanguage(1);
        _run.ClearLog();
        _run.PlayStitch("Yard.ask");
        // The second choice has no translation and keeps its original wording, but its place in
        // the order does not change.
        Assert.Equal(["Ja.", "Once more."], _run.Choices);
        _run.Frames(3);
        Assert.Equal(GameState.DialogOptions, KickStarter.stateHandler.gameState);

        // Picking "Once more." offers the choices again, so it can be picked twice, yet it may be
        // stored only once.
        _run.Choose(1);
        _run.Choose(1);
        Assert.Single(RuntimeGameState.ExtendedSaveState.SelectedChoices);
        _run.Choose(0);
        Assert.Equal(["yes"], _run.Messages);
        Assert.True(KickStarter.stateHandler.IsInGameplay());
    }

    [Theory]
    [InlineData(0, 1, "Ja.")]
    [InlineData(1, 0, "Yes.")]
    public void Open_choices_follow_a_change_of_language(int before, int after, string choice)
    {
        TranslationUtils.SetLanguage(before);
        _run.PlayStitch("Yard.ask");
        // The list needs a few frames to show its entries; the language must change while they are
        // already on screen.
        _run.Frames(3);
        TranslationUtils.SetLanguage(after);
        _run.Frames();
        Assert.Equal(
            choice,
            Find.ComponentsInChildren<UiText>(RuntimeMenu.conversationList.GetRectTransform(0)!.GameObject)[0].Text
        );
    }
}

/*
 * Checks the voice of a speaking character: looping gibberish, recorded lines, and the change
 * between talking and idling as the voice sounds or falls silent. GiveGibberish equips the player
 * before any line is spoken and returns the audio source that the tests watch or pause. Lines are
 * either played as a story or started directly through the dialog when a test has to act in the
 * middle of one.
 */
namespace Corvel.Tests;

public sealed class SpeechSoundTests
{
    [Fact]
    public void Gibberish_loops_during_a_line_and_changes_only_with_the_text()
    {
        using var run = StoryRun.Open();
        AudioSource voice = GiveGibberish(run, "Bell", "Wind", "Theme");
        List<AudioClip?> heard = [];
        // Notes the clip at the start of each line, or null if the voice is not both playing and
        // looping, which the count of 16 below would reveal.
        EventManager.OnStartSpeech_Alt += _ => heard.Add(voice is { IsPlaying: true, IsLooping: true } ? voice.Clip : null);

        // Dividing by 2 gives the texts 0, 0, 1, 1 up to 7, 7, so every text is spoken twice in a
        // row.
        run.Play([.. Enumerable.Range(0, 16).Select(line => $"Ann: Line {line / 2}.")]);

        Assert.Equal(16, heard.OfType<AudioClip>().Count());
        for (int line = 1; line < heard.Count; line++)
            Assert.Equal(line % 2 == 1, heard[line] == heard[line - 1]);
        Assert.False(voice.IsPlaying);

        run.Play("Bo: And I?");
        Assert.Contains("No CharacterSpeechJibberish component found on character 'Bo'", run.Warnings);
    }

    [Fact]
    public void A_recorded_line_after_gibberish_keeps_its_voice_and_ends()
    {
        using var run = StoryRun.Open();
        AudioSource voice = GiveGibberish(run, "Wind");
        run.Play("Ann: Hm.");

        Speech speech = KickStarter.dialog.StartDialog(run.Player, "Hello.", audioClip: Assets.Find<AudioClip>("Sounds/Bell"))!;
        Assert.Equal("Bell", voice.Clip!.Name);
        // The gibberish before was looping, so this also shows that the recorded line is not kept
        // alive by a voice that goes on for ever.
        run.Until(() => !speech.isAlive);
    }

    [Fact]
    public void A_speaker_idles_while_the_voice_is_silent_but_not_during_the_first_checks()
    {
        using var run = StoryRun.Open(configure: settings => settings.IsAudioPauseListenerEnabled = true);
        AudioSource voice = GiveGibberish(run, "Wind");
        SpineReAnimator reAnimator = CharacterUtils.GetSpineReAnimator(run.Player, shouldInitialize: false);
        // The wait of 9 seconds outlasts the test, so a change between talking and idling can only
        // come from the voice.
        KickStarter.dialog.StartDialog(run.Player, "Well[wait:9] yes.");
        voice.Pause();

        // After half a second of silence the speaker still talks, and only 0.2 seconds later does
        // it idle.
        run.Seconds(0.5f);
        Assert.StartsWith("talk", reAnimator.lastAnimationName);
        run.Seconds(0.2f);
        Assert.StartsWith("idle", reAnimator.lastAnimationName);
        voice.Play();
        run.Seconds(0.25f);
        Assert.StartsWith("talk", reAnimator.lastAnimationName);
    }

    [Fact]
    public void A_character_who_is_a_plain_picture_speaks_without_errors()
    {
        using var run = StoryRun.Open(configure: settings => settings.IsAudioPauseListenerEnabled = true);
        // This character has only a renderer and an audio source, with no skeleton or gibberish
        // for the speech code to rely on.
        GameObject picture = new("Portrait");
        picture.Add<SpriteRenderer>();
        picture.Add<AudioSource>();
        NPC portrait = picture.Add<NPC>();
        run.Frames();

        KickStarter.dialog.StartDialog(portrait, "Well[wait:2] yes.");
        run.Seconds(1);
        Assert.True(portrait.isTalking);
    }

    /// <summary>
    /// Adds both parts that gibberish needs, the global RuntimeSpeechJibberish and the clips on the
    /// player.
    /// </summary>
    private static AudioSource GiveGibberish(StoryRun run, params string[] clips)
    {
        new GameObject().Add<RuntimeSpeechJibberish>();
        run.Player.GameObject.Add<CharacterSpeechJibberish>().audioClips =
        [
            .. clips.Select(clip => Assets.Find<AudioClip>($"Sounds/{clip}")!),
        ];
        return run.Player.speechAudioSource!;
    }
}

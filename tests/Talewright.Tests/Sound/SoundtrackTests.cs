/*
 * Tests the music engine: its queue, fades and crossfades, overlapping loops, its saved data and
 * the action that plays tracks. The constructor registers three clips under known IDs and sets
 * full volume. Play and Crossfade return the seconds their transition takes, and the tests compare
 * that or the measured time with sums made from clip lengths and fade times.
 */
namespace TLW.Tests;

public sealed class SoundtrackTests : StudioTest
{
    /// <summary>
    /// For Two and Three the ID is also the clip's length in seconds, on which the expected times
    /// rest. The 7 of Long is only an ID; its clip runs for minutes.
    /// </summary>
    private const int Two = 2;
    private const int Three = 3;
    private const int Long = 7;

    public SoundtrackTests()
    {
        // At full volume the source's volume equals the share that a fade lets through.
        Options.SetMusicVolume(1);
        KickStarter.settingsManager.musicStorages =
        [
            new() { ID = Two, audioClip = Clip("Two") },
            new() { ID = Three, audioClip = Clip("Three") },
            new() { ID = Long, audioClip = Clip("Long") },
        ];
    }

    private static Music Music => KickStarter.stateHandler.GetMusicEngine();
    private static AudioSource Source => Music.audioSource!;

    /// <summary>
    /// The first track lasts three seconds. A queued crossfade of one second has to begin before
    /// its end, at 3 - 1 = 2, whereas a plain fade changes the clip at 3.
    /// </summary>
    [Theory]
    [InlineData(0, false, 3)]
    [InlineData(1, true, 2)]
    [InlineData(1, false, 3)]
    public void A_queued_track_follows_by_its_transition(float fade, bool crossfades, float startsAfter)
    {
        Music.Play(Three, false, false, 0);
        // A queued track starts no transition yet, hence 0.
        Assert.Equal(0, crossfades ? Music.Crossfade(Two, false, true, fade) : Music.Play(Two, false, true, fade));
        Assert.Equal(startsAfter, SecondsUntil(() => Source.Clip == Clip("Two")), 0.06f);
        Assert.Equal(crossfades, Music.IsCrossfading());
        // Two plays out its two seconds, and with nothing left in the queue the track ID becomes
        // -1.
        Assert.Equal(2, SecondsUntil(() => Music.GetCurrentTrackID() == -1), 0.06f);
    }

    [Fact]
    public void A_crossfade_plays_both_tracks_and_the_old_one_resumes_where_it_was()
    {
        Music.Play(Long, true, false, 0, newTrackTimeSamples: 44100 * 170);
        Run.Seconds(1);
        // Asking for the track that already plays changes nothing: no transition, in spite of the
        // five seconds given.
        Assert.Equal(0, Music.Play(Long, true, false, 5));
        Assert.Equal(2, Music.Crossfade(Three, true, false, 2));
        Run.Seconds(1);
        // During a crossfade the old track goes on in a source of its own, while the main source
        // plays the new one. After one of two seconds both stand at half volume, and the old one
        // is at 170 + 2 = 172.
        AudioSource copy = Get<AudioSource>("Music crossfade");
        Assert.Equal(172, copy.Time, 0.05f);
        Assert.Equal(0.5f, copy.Volume, 0.02f);
        Assert.Equal(0.5f, Source.Volume, 0.02f);

        Music.Play(Long, true, false, 0, resumeIfPlayedBefore: true);
        // The track resumes where the crossfade took over, at 171, and not at the 172 that its
        // fading copy has reached.
        Assert.Equal(171, Source.Time, 0.05f);
    }

    [Fact]
    public void An_overlapping_loop_restarts_early_under_a_crossfade()
    {
        Music.Play(Three, true, false, 0, loopingOverlapTime: 1);
        // The loop starts over one second before the clip's end: 3 - 1 = 2.
        Assert.Equal(2, SecondsUntil(Music.IsCrossfading), 0.05f);
        Assert.Equal(0, Source.Time, 0.05f);
    }

    [Theory]
    [InlineData(0, false, 0)]
    [InlineData(0.5f, false, 0.5f)]
    [InlineData(0.5f, true, 0.5f)]
    public void The_end_of_an_overlapping_loop_is_heard_no_longer_than_the_change_to_another_track(
        float fade,
        bool crossfades,
        float seconds
    )
    {
        // The overlap begins after one second and would last two. Another track cuts it down to
        // the length of its own fade, at once if that is 0.
        Music.Play(Three, true, false, 0, loopingOverlapTime: 2);
        Run.Until(Music.IsCrossfading, atMostSeconds: 2);
        _ = crossfades ? Music.Crossfade(Long, true, false, fade) : Music.Play(Long, true, false, fade);
        Assert.Equal(seconds, SecondsUntil(() => !Music.IsCrossfading()), 0.06f);
    }

    [Fact]
    public void A_track_asked_for_during_a_fade_replaces_the_waiting_one()
    {
        Music.Play(Long, true, false, 0);
        // One second to fade out and one to fade in make 2. Two is still waiting for the first
        // half when Three is asked for, and must not appear later.
        Assert.Equal(2, Music.Play(Two, true, false, 1));
        Music.Play(Three, true, false, 0);
        Run.Seconds(2);
        Assert.Same(Clip("Three"), Source.Clip);
    }

    [Fact]
    public void The_stopped_queue_resumes_also_after_being_stopped_twice()
    {
        Music.Play(Long, true, false, 0);
        Run.Seconds(1);
        Music.StopAll(1);
        // The second stop finds the music already stopping and must not replace the remembered
        // queue with an empty one.
        Music.StopAll(0);
        Music.ResumeLastQueue(0, playFromStart: false);
        Assert.Equal(Long, Music.GetCurrentTrackID());
        Assert.Equal(1, Source.Time, 0.05f);
    }

    [Fact]
    public void A_queue_is_loaded_in_either_decimal_style_and_saved_in_one()
    {
        // Entries are split by | and their fields by a colon. The first has a decimal comma and
        // one field too few; it is saved with a point and a 0 added. "broken" is dropped without
        // harming its neighbours.
        Music.LoadMainData(
            new MainData
            {
                musicQueueData = "3:1:1,5:1|broken|7:0:0:0:0",
                musicTimeSamples = 8000,
                oldMusicTimeSamples = "2:50",
            }
        );
        // The clip has 8000 samples a second, so 8000 samples are one second.
        Assert.Equal((1, true), (Source.Time, Source.IsLooping));
        MainData saved = Music.SaveMainData(new MainData());
        Assert.Equal(
            ("3:1:1.5:1:0|7:0:0:0:0", 8000, "2:50"),
            (saved.musicQueueData, saved.musicTimeSamples, saved.oldMusicTimeSamples)
        );
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void Loading_a_silent_game_leaves_nothing_of_the_old_music(bool crossfades, float seconds)
    {
        KickStarter.settingsManager.crossfadeMusicWhenLoading = crossfades;
        KickStarter.settingsManager.loadMusicFadeTime = 1;
        // Playing Two first gives the engine an earlier track to remember, which the load has to
        // forget as well.
        Music.Play(Two, true, false, 0);
        Music.Play(Long, true, false, 0);
        Music.LoadMainData(new MainData());
        MainData saved = Music.SaveMainData(new MainData());
        // The joined text is empty only if all three parts are, even while the old music is still
        // fading out.
        Assert.Equal("", saved.musicQueueData + saved.lastMusicQueueData + saved.oldMusicTimeSamples);
        Assert.Equal(seconds, SecondsUntil(() => !Music.IsPlaying()), 0.05f);
    }

    /// <summary>
    /// Two takes 0.5 seconds to fade out the old track and 0.5 to fade in, so 1; waiting for its
    /// end takes 0.5 + 2 = 2.5. A queued track, or the looping one that already plays, is not
    /// waited for.
    /// </summary>
    [Theory]
    [InlineData(Two, false, false, 1)]
    [InlineData(Two, false, true, 2.5f)]
    [InlineData(Two, true, true, 0)]
    [InlineData(Long, false, true, 0)]
    public void The_action_waits_for_the_transition_or_the_track_but_not_for_a_queued_or_looping_one(
        int trackID,
        bool isQueued,
        bool waitsToEnd,
        float seconds
    )
    {
        Music.Play(Long, true, false, 0);
        ActionMusic action = ActionMusic.CreateNew_Play(
            trackID,
            loop: false,
            isQueued,
            transitionTime: 0.5f,
            waitUntilFinish: true
        );
        action.willWaitComplete = waitsToEnd;
        Assert.Equal(seconds, SecondsToRun(action), 0.08f);
    }

    [Fact]
    public void The_action_waits_for_a_looping_track_that_a_queued_one_ends()
    {
        // Alone, this loop would give the action no end to wait for; the queued track provides
        // one.
        Music.Play(Three, true, false, 0);
        Music.Play(Two, false, isQueued: true, fadeTime: 1);
        ActionMusic action = ActionMusic.CreateNew_Play(Three, loop: false);
        action.willWaitComplete = true;
        Assert.Equal(2, SecondsToRun(action), 0.08f);
    }
}

/*
 * Checks how story lines start, pause and stop the timelines of the "Staging" scene, how the story
 * waits for timeline markers, and how TimelineUtils.ProcessDirector binds and checks a director.
 * The marker tests depend on when the markers of "Show" fire: "Early" comes within the first 0.6
 * seconds and "Late" after about 1.5. A firing that nobody awaits is remembered and satisfies one
 * later pause line. Durations are compared with some slack, because the story advances in frames.
 */
namespace Corvel.Tests;

public sealed class TimelineTests : IDisposable
{
    private readonly StoryRun _run = StoryRun.Open("Staging");

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// A plain line holds the story for the two seconds of "Show" and then idles Ann, and "noidle"
    /// leaves her last animation on. With "async" the story goes on at once, so Ann is still waving
    /// in the running timeline.
    /// </summary>
    [Theory]
    [InlineData("$timeline(Show)", 2, "idle")]
    [InlineData("$timeline(Show, Restart, noidle)", 2, "wave")]
    [InlineData("$timeline(Show, async)", 0, "wave")]
    public void The_story_waits_for_a_timeline_and_then_idles_its_characters(string line, float seconds, string animationAfter)
    {
        Assert.InRange(_run.SecondsToPlay(line), seconds, seconds + 0.4f);
        _run.Frames(2);
        Assert.StartsWith(animationAfter, EntryOf("Ann").Clip.Name);
    }

    [Fact]
    public void A_looping_timeline_can_be_paused_and_stopped()
    {
        Director loop = Find.Component<Director>("Loop");
        // The loop has no end to wait for, hence "async". The pause after it lets the time move
        // off zero, which the check after Pause relies on.
        _run.Play("$timeline(Loop, Play, async)", "<< 1.3");
        Assert.True(loop.IsPlaying);

        _run.Play("$timeline(Loop, Pause, noidle)");
        Assert.False(loop.IsPlaying);
        Assert.True(loop.Time > 0);

        // Pause kept the time, whereas Stop rewinds it to 0. With "nomix" the idle animation cuts
        // in at once, so its mix is 0.
        _run.Play("$timeline(Loop, Stop, nomix)");
        Assert.Equal(0, loop.Time);
        Assert.StartsWith("idle", EntryOf("Bo").Clip.Name);
        Assert.Equal(0, EntryOf("Bo").Mix);
    }

    [Fact]
    public void The_timeline_of_a_character_starts_later_than_another_but_plays_even_as_the_last_line()
    {
        Assert.True(FramesUntilPlaying("Greet") > FramesUntilPlaying("Show"));

        int FramesUntilPlaying(string director)
        {
            long start = Time.Frame;
            // Start is used because Play would only return after the story had rested, too late to
            // count frames. The timeline is also the only line, so a run that ended before the
            // delayed start would leave the next wait unfulfilled.
            _run.Start($"$timeline({director})");
            _run.Until(() => Find.Component<Director>(director).IsPlaying);
            int frames = (int)(Time.Frame - start);
            // The story must rest before the second director is measured, or the first run would
            // add to its frames.
            _run.UntilStoryRests();
            return frames;
        }
    }

    [Fact]
    public void A_pause_line_waits_for_its_marker_unless_it_uses_up_an_earlier_firing()
    {
        // "Early" fires during the 0.6-second pause, when nothing is awaited, and is remembered.
        // The wait for "Late" then ends when that marker fires.
        Assert.InRange(_run.SecondsToPlay("$timeline(Show, async)", "<< 0.6", "<< marker Show:Late"), 1.5f, 1.8f);
        Assert.True(_run.SecondsToPlay("<< marker Show:Early") < 0.2f);

        // The line before has used up the remembered firing, so the same line now really waits and
        // the story is still running a second later.
        _run.Start("<< marker Show:Early");
        _run.Seconds(1);
        Assert.True(RuntimeGameState.IsRunningInk);
    }

    [Fact]
    public void A_marker_of_a_scene_that_was_left_is_not_awaited_any_more()
    {
        _run.AllowsErrors = true;
        _run.Start("$timeline(Show, async)", "<< marker Show:Late", "$log(next)");
        // The scene may be left only once the story is waiting for the marker, otherwise the test
        // would pass without touching that case.
        _run.Until(() => RuntimeGameState.InkAwaitingNotificationName is not null);
        KickStarter.sceneChanger.ChangeScene("Cellar", saveRoomData: false);
        _run.UntilStoryRests();
        Assert.Contains("\"Late\"", Assert.Single(_run.Errors));
        Assert.Contains("next", _run.Messages);
    }

    /// <summary>
    /// In the first row the timeline never starts. In the second the first wait uses up "Late", and
    /// the timeline ends without firing it again. Both waits must be given up with an error so that
    /// "next" is reached.
    /// </summary>
    [Theory]
    [InlineData("<< marker Show:Late")]
    [InlineData("$timeline(Show, async)", "<< marker Show:Late", "<< marker Show:Late")]
    public void A_marker_whose_timeline_stands_still_is_given_up(params string[] lines)
    {
        _run.AllowsErrors = true;
        _run.Play([.. lines, "$log(next)"]);
        Assert.Contains("\"Show:Late\" does not come", _run.Errors[^1]);
        Assert.Contains("next", _run.Messages);
    }

    /// <summary>
    /// With no pause before the wait, "Early" fires while "Late" is awaited. It is reported instead
    /// of remembered, so no later pause line can use it up.
    /// </summary>
    [Fact]
    public void A_marker_that_fires_while_another_is_awaited_is_reported_and_forgotten()
    {
        _run.AllowsErrors = true;
        _run.Play("$timeline(Show, async)", "<< marker Show:Late");
        Assert.Equal(["Ink marker notification \"Early\" recieved while awaiting \"Late\""], _run.Errors);
        Assert.Empty(RuntimeGameState.AlreadyNotifiedTimelineNotifications);
    }

    [Fact]
    public void A_state_marker_flips_hotspots_after_it_has_turned_them_off()
    {
        Assert.True(Find.Component<Hotspot>("Door").IsOn());
        _run.Play("$timeline(Show)");
        Assert.False(Find.Component<Hotspot>("Door").IsOn());
        // The order matters for a hotspot that is both turned off and flipped: off and then
        // flipped it ends on, while the reverse order would leave it off.
        Assert.True(Find.Component<Hotspot>("Gate").IsOn());
    }

    [Fact]
    public void Every_mistake_in_a_directors_setup_is_reported()
    {
        _run.AllowsErrors = true;
        Director muddle = Find.Component<Director>("Muddle");
        // The missing receiver throws, but the other findings on "Muddle" are logged before that,
        // so one pass shows them all.
        Assert.Contains(
            "TimelineMarkerReciever",
            Assert.Throws<InkException>(() => TimelineUtils.ProcessDirector(muddle)).Message
        );
        TimelineUtils.ProcessDirector(Find.Component<Director>("Empty"));

        // Texts and order are compared exactly, so rewording a message or moving a check in
        // ProcessDirector needs a change here too.
        Assert.Equal(
            [
                "Director \"Muddle\" has extrapolationMode set to Hold",
                "Director \"Muddle\" is bound to a TimelineAsset with a name that's not intuitivily a matches for the Director:\"Mess\"",
                "Timeline binding \"Bind:Ann:2\" in scene \"Yard\" need to look like the following: \"Bind:[PlayerName]\"",
                "Timeline binding \"Bind:Cy\" failed - player not found \"Cy\"",
                "Unassigned SpineAnimationStateTrack \"Dancer\" on timeline \"Muddle\"",
                "Unassigned timeline track \"Horn\" on director \"Muddle\"",
                "Duplicate Ink marker title (\"Twice\") found on director \"Muddle\"",
                "Director \"Empty\" isn't bound to a TimelineAsset",
            ],
            _run.Errors
        );
        // The faults don't undo the good bindings: the first track still gets the player's object.
        Assert.Same(_run.Player.GameObject, muddle.GetBinding(muddle.Timeline!.Tracks[0]));
    }

    [Fact]
    public void Outside_play_the_clips_of_a_player_track_are_checked_against_the_players_template()
    {
        _run.AllowsErrors = true;
        Director loop = Find.Component<Director>("Loop");
        Track track = loop.Timeline!.Tracks[0];
        track.Clips.Add(new TrackClip { Name = "dance" });
        // Outside play the clip names are checked against the player's template, and a failed
        // check leaves the track unbound. The flag is static and is set back before the asserts,
        // so a failing assert can't leave it off for other tests.
        App.IsPlaying = false;
        TimelineUtils.ProcessDirector(loop);
        App.IsPlaying = true;

        Assert.EndsWith("Failed to bind \"Bo\" on director \"Loop\" - clip \"dance\" not found", Assert.Single(_run.Errors));
        Assert.Null(loop.GetBinding(track));
    }

    private static SkeletonEntry EntryOf(string character) => Find.ComponentInChildren<SkeletonAnimation>(character)!.Entry!;
}

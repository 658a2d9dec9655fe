/*
 * Checks how videos behave as actions, as camera backgrounds and in save data, with real clips
 * played in a running game. The constructor sets up a projector with the "Count" clip, and most
 * tests start a list with a movie action, wait until playback reaches a given time, then press a
 * key, pause the game or let the clip end. What is on screen is judged by whether the last frame
 * shows the player's texture. Time limits are chosen around the clip length of one second, so
 * changing the clips means changing the limits.
 */
namespace TLW.Tests;

/// <summary>The clips "Count" and "Green" last a second; "Broken" breaks off before its first frame.</summary>
public class MovieTests : WorkshopTest
{
    private readonly VideoPlayer _player;

    public MovieTests()
    {
        _player = new GameObject("Projector").Add<VideoPlayer>();
        _player.Clip = Video("Count");
    }

    /// <summary>
    /// The Escape key stands for the EndCutscene input. With holdLastFrame the video ends on frame
    /// 9 and stays visible, even when a key cut it short; without it, it goes back to frame 0 and
    /// disappears.
    /// </summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void The_list_waits_until_the_video_ends_or_is_skipped_by_its_key(bool presses, bool holdLastFrame)
    {
        ActionMovie play = ActionMovie.CreateNew_Play(_player, inputButtonToSkip: "EndCutscene");
        play.holdLastFrame = holdLastFrame;
        Cutscene list = Start(play);
        Run.Await(() => _player.Time > 0.5);
        Assert.True(list.AreActionsRunning());

        if (presses)
            Run.Press(Key.Escape);
        // About half a second is left at this point. The limit of 0.1 can be met just by the key
        // press, while 0.6 leaves room for the clip to end by itself.
        Run.Until(() => !list.AreActionsRunning(), presses ? 0.1f : 0.6f);

        Assert.Equal(
            (false, holdLastFrame ? 9 : 0, holdLastFrame),
            (_player.IsPlaying, _player.Frame, LastFrame.Shows(_player.Texture))
        );
        // The key must be released at the end, or it would go on being treated as the one that
        // skips a movie.
        Assert.Equal("", KickStarter.playerInput.skipMovieKey);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_video_pauses_with_the_game_only_when_asked(bool pauseWithGame)
    {
        Cutscene list = Start(ActionMovie.CreateNew_Play(_player, pauseWhenGameDoes: pauseWithGame));
        Run.Await(() => _player.Time > 0.2);
        KickStarter.stateHandler.EnforcePauseMode = true;
        Run.Seconds(0.5f);
        // If the video pauses too, its time stays near 0.2; if not, it has moved on to about 0.7.
        // The limit of 0.3 separates the two.
        Assert.Equal(pauseWithGame, _player.Time < 0.3);

        KickStarter.stateHandler.EnforcePauseMode = false;
        Run.Seconds(0.1f);
        Assert.True(_player.IsPlaying);
        Run.Until(() => !list.AreActionsRunning(), 1);
    }

    /// <summary>
    /// Waiting would block the list forever in these cases, so the action must give up with a
    /// warning, even when it was just meant to prepare the video. "Missing" names no clip, so the
    /// player has none.
    /// </summary>
    [Theory]
    [InlineData("Broken", false, false, "its video cannot be played")]
    [InlineData("Broken", true, false, "its video cannot be played")]
    [InlineData("Missing", false, false, "its video cannot be played")]
    [InlineData("Count", false, true, "it is looping")]
    public void A_video_that_would_never_end_is_not_waited_for(string clip, bool prepareOnly, bool loops, string warning)
    {
        _player.Clip = Video(clip);
        _player.IsLooping = loops;
        Cutscene list = Start(
            new ActionMovie
            {
                videoPlayer = _player,
                prepareOnly = prepareOnly,
                willWait = true,
            }
        );
        Run.Await(() => !list.AreActionsRunning());
        Assert.Contains(Run.Logged(LogKind.Warning), line => line.Contains(warning));
    }

    /// <summary>
    /// With waits set to false the list has already moved on to its last pause when the skip comes,
    /// so the video must also be stopped when its own action is no longer the current one.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Skipping_the_cutscene_stops_the_video_and_frees_its_key(bool waits)
    {
        // A background list of five seconds is still running when the cutscene is skipped, and
        // must not keep the video from being stopped.
        Cutscene patrol = new GameObject("Patrol").Add<Cutscene>();
        patrol.actionListType = ActionListType.RunInBackground;
        patrol.actions = [ActionPause.CreateNew(5)];
        // The movie has a skip input of its own, while Escape ends the cutscene, so it is the
        // cutscene's skip that has to clear the movie's key.
        Start(
            ActionRunActionList.CreateNew(patrol),
            ActionMovie.CreateNew_Play(_player, waits, inputButtonToSkip: "SkipMovie"),
            ActionPause.CreateNew(5)
        );
        Run.Await(() => _player.Time > 0.2);
        Run.Press(Key.Escape);
        Run.Frames(2);
        Assert.Equal((false, ""), (LastFrame.Shows(_player.Texture), KickStarter.playerInput.skipMovieKey));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_full_screen_movie_covers_everything_and_any_key_ends_it_if_allowed(bool canSkip)
    {
        // Removes the projector so that the search below can find no other player than the one the
        // action makes for itself.
        _player.GameObject.DestroyNow();
        Cutscene list = Start(
            new ActionMovie
            {
                movieClipType = MovieClipType.FullScreen,
                filePath = "Videos/Count.avi",
                canSkip = canSkip,
            }
        );
        Run.Await(() => Scenes.Find<VideoPlayer>()?.IsPrepared == true);
        // The last item of the picture is drawn on top of the others, so the movie has to be there
        // to cover everything.
        Assert.Same(Scenes.Find<VideoPlayer>()!.Texture, GameRun.Current.Picture.Items[^1].Texture);

        Run.Press(Key.Space);
        Run.Frames(3);
        Assert.Equal(!canSkip, list.AreActionsRunning());
        // When skipping is not allowed, the clip runs out by itself within its second. In both
        // cases the player made for the movie must be gone afterwards.
        Run.Until(() => !list.AreActionsRunning(), 1.1f);
        Assert.Null(Scenes.Find<VideoPlayer>());
    }

    [Fact]
    public void A_video_background_loops_until_another_takes_over()
    {
        new GameObject("Background camera").Add<BackgroundCamera>().Camera.Near = 0.01f;
        VideoPlayer first = TurnOnBackground("Count");
        // Longer than the clip, so a video that still plays must have started again.
        Run.Seconds(1.5f);
        Assert.True(first.IsPlaying);

        VideoPlayer second = TurnOnBackground("Green");
        Assert.False(first.IsPlaying || LastFrame.Shows(first.Texture));
        second.GameObject.Get<BackgroundImage>()!.TurnOff();
        Run.Frames();
        Assert.False(second.IsPlaying || LastFrame.Shows(second.Texture));

        // Returns once the clip is visible, so that a later check that it is gone cannot pass
        // merely because it never appeared.
        VideoPlayer TurnOnBackground(string clip)
        {
            BackgroundImage image = new GameObject(clip).Add<BackgroundImage>();
            image.backgroundImageSource = BackgroundImage.BackgroundImageSource.VideoClip;
            image.backgroundVideo = Video(clip);
            image.TurnOn();
            VideoPlayer player = image.GameObject.Get<VideoPlayer>()!;
            Run.Await(() => LastFrame.Shows(player.Texture));
            return player;
        }
    }

    /// <summary>
    /// A video paused at 0.5 has to show its frame again, while one paused at 0 must come back
    /// without a picture.
    /// </summary>
    [Theory]
    [InlineData(true, 0.5, true)]
    [InlineData(false, 0.5, true)]
    [InlineData(false, 0, false)]
    public void A_remembered_video_returns_with_its_clip_and_time(bool isPlaying, double time, bool isShown)
    {
        RememberVideoPlayer remember = _player.GameObject.Add<RememberVideoPlayer>();
        remember.saveClipAsset = true;
        _player.Time = time;
        _player.Play();
        if (!isPlaying)
            _player.Pause();
        // No frame passes between setting the time and saving, so the saved time is the given one
        // even if the video is playing.
        string saved = remember.SaveData();
        // Puts the player into a different state, so the old clip and time can come back just
        // through the loaded data.
        _player.Clip = Video("Green");
        _player.Play();

        remember.StartRoutine(remember.LoadDataCo(saved));
        Run.Await(() => _player.Clip == Video("Count") && !_player.IsPreparing);

        Assert.Equal((isPlaying, time, isShown), (_player.IsPlaying, _player.Time, LastFrame.Shows(_player.Texture)));
    }

    /// <summary>
    /// Gives null when there is no clip of that name, which the "Missing" case relies on.
    /// </summary>
    private static VideoClip? Video(string name) => Assets.Find<VideoClip>($"Videos/{name}");
}

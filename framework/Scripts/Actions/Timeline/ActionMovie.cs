/*
 * Drives a video from an action list, either on a VideoPlayer or, for the other clip types, as a
 * FullScreenMovie made from a file. AssignValues resolves the player and clip; each Run then goes
 * to one of the two branches, which start the video on the first call and report on later ones
 * whether the list still has to wait. While a skippable video plays, its key sits in the shared
 * playerInput.skipMovieKey, and finding that empty again means the video is to be skipped. Skip
 * and Reset both go through EndWaiting, which gives the key back and removes the full-screen
 * movie.
 */
namespace TLW;

public enum MovieClipType
{
    FullScreen,
    OnMaterial,
    VideoPlayer,
}

public enum MovieMaterialMethod
{
    PlayMovie,
    PauseMovie,
    StopMovie,
}

/// <summary>Prepares, plays, pauses or stops a video player, or plays a video file full screen.</summary>
public class ActionMovie : Action
{
    public MovieClipType movieClipType = MovieClipType.VideoPlayer;
    public MovieMaterialMethod movieMaterialMethod;
    public string skipKey = "";
    public bool canSkip;
    public VideoPlayer? videoPlayer;
    public int videoPlayerParameterID = -1;
    public int videoPlayerConstantID;
    /// <summary>
    /// Readies the video without playing it; with willWait, the list waits until the player is
    /// prepared.
    /// </summary>
    public bool prepareOnly;
    public bool pauseWithGame;
    public bool holdLastFrame;
    public VideoClip? newClip;
    public int newClipParameterID = -1;

    /// <summary>The video's path in the content folder, for the types that use no video player.</summary>
    public string filePath = "";

    protected VideoPlayer? runtimeVideoPlayer;

    private VideoClip? _runtimeClip;
    private FullScreenMovie? _fullScreenMovie;
    /// <summary>
    /// Set when this action has paused the player, so that one paused by something else is not
    /// started again.
    /// </summary>
    private bool _isPaused;
    private bool _waitedAtLeastOneFrame;
    /// <summary>
    /// Set while skipMovieKey holds this action's key, so that another owner's key is not cleared.
    /// </summary>
    private bool _holdsSkipKey;

    public override ActionCategory Category => ActionCategory.Engine;
    public override string Title => "Play movie clip";
    public override string Description => "Plays, pauses or stops a video.";

    private bool UsesVideoPlayer => movieClipType == MovieClipType.VideoPlayer;

    public static ActionMovie CreateNew_Play(
        VideoPlayer videoPlayer,
        bool waitUntilFinish = true,
        bool pauseWhenGameDoes = true,
        string inputButtonToSkip = ""
    ) =>
        new()
        {
            videoPlayer = videoPlayer,
            willWait = waitUntilFinish,
            pauseWithGame = pauseWhenGameDoes,
            canSkip = !string.IsNullOrEmpty(inputButtonToSkip),
            skipKey = inputButtonToSkip,
        };

    public static ActionMovie CreateNew_Prepare(VideoPlayer videoPlayer) =>
        new() { videoPlayer = videoPlayer, prepareOnly = true };

    public static ActionMovie CreateNew_Stop(VideoPlayer videoPlayer, bool pauseOnly = false) =>
        new()
        {
            videoPlayer = videoPlayer,
            movieMaterialMethod = pauseOnly ? MovieMaterialMethod.PauseMovie : MovieMaterialMethod.StopMovie,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        runtimeVideoPlayer = AssignFile(parameters, videoPlayerParameterID, videoPlayerConstantID, videoPlayer);
        _runtimeClip = AssignObject(parameters, newClipParameterID, newClip);
        // Clears what was left by an earlier run, which could have ended in the middle of a pause.
        _isPaused = _waitedAtLeastOneFrame = false;
    }

    public override float Run()
    {
        bool mustWait = UsesVideoPlayer ? RunVideoPlayer() : RunFullScreen();
        // The key is released on the very call that ends the wait, whichever way the video ended.
        if (!mustWait)
            ReleaseSkipKey();
        return WaitWhile(mustWait);
    }

    public override void Skip()
    {
        // Comes first because it clears isRunning, so that a Run from here counts as a first call
        // and not as a continued wait.
        EndWaiting();
        if (movieClipType == MovieClipType.OnMaterial && movieMaterialMethod != MovieMaterialMethod.PlayMovie)
            Run();
        if (!UsesVideoPlayer || !runtimeVideoPlayer.Alive())
            return;

        SkipPlayer(runtimeVideoPlayer);
    }

    public override void Reset(ActionList? actionList)
    {
        EndWaiting();
        base.Reset(actionList);
    }

    /// <returns>Whether the list has to wait.</returns>
    private bool RunVideoPlayer()
    {
        // Tested on each call, so a player that is destroyed during the wait ends it.
        if (!runtimeVideoPlayer.Alive())
        {
            LogWarning("Cannot play video - no Video Player found!");
            return false;
        }
        return isRunning ? KeepWaiting(runtimeVideoPlayer) : Start(runtimeVideoPlayer);
    }

    private bool Start(VideoPlayer player)
    {
        if (player.IsPlaying)
            Log($"The VideoPlayer '{player.Name}' is already playing - playback will be replaced", player);

        switch (movieMaterialMethod)
        {
            case MovieMaterialMethod.StopMovie:
                player.Stop();
                return false;
            case MovieMaterialMethod.PauseMovie:
                player.Pause();
                return false;
            default:
                AssignClip(player);
                return prepareOnly ? Prepare(player) : Play(player);
        }
    }

    /// <summary>Only a video that would have ended by itself is not started.</summary>
    private void SkipPlayer(VideoPlayer player)
    {
        if (movieMaterialMethod == MovieMaterialMethod.PauseMovie)
        {
            player.Pause();
            return;
        }
        if (movieMaterialMethod == MovieMaterialMethod.StopMovie)
        {
            player.Stop();
            return;
        }

        // The clip is assigned even though it may not be played, so that the player is left with
        // the same clip as after a normal run.
        AssignClip(player);
        // A looping video would still be running after the cutscene, so it is started. One that
        // ends by itself goes straight to its end state.
        if (prepareOnly)
            player.Prepare();
        else if (player.IsLooping)
            player.Play();
        else
            EndEarly(player);
    }

    private void AssignClip(VideoPlayer player)
    {
        // Without a new clip, the player keeps the one it has.
        if (_runtimeClip.Alive())
            player.Clip = _runtimeClip;
    }

    private bool Prepare(VideoPlayer player)
    {
        player.Prepare();
        // A player that is prepared at once needs no wait.
        return willWait && !player.IsPrepared;
    }

    private bool Play(VideoPlayer player)
    {
        // Removes a key left by another movie before this one decides whether to set its own.
        KickStarter.playerInput.skipMovieKey = "";
        player.Play();
        if (!willWait)
            return false;
        // A looping video has no end to wait for, so the list goes on and the video keeps playing.
        if (player.IsLooping)
        {
            LogWarning($"Cannot wait for {player.Name} to finish because it is looping!", player);
            return false;
        }

        _holdsSkipKey = canSkip && !string.IsNullOrEmpty(skipKey);
        if (_holdsSkipKey)
            KickStarter.playerInput.skipMovieKey = skipKey;
        return true;
    }

    private bool KeepWaiting(VideoPlayer player)
    {
        // A player that has failed, or was switched off, would never finish.
        if (!player.IsPrepared && !player.IsPreparing)
        {
            LogWarning($"Cannot wait for {player.Name} because its video cannot be played.", player);
            return false;
        }
        if (prepareOnly)
            return !player.IsPrepared;
        // Has to come before the test of IsPlaying: a player paused along with the game is not
        // playing and would be taken for finished.
        if (pauseWithGame && FollowGamePause(player))
            return true;

        // This action put the key there, so an empty value means it has been used up by a skip.
        if (_holdsSkipKey && KickStarter.playerInput.skipMovieKey == "")
        {
            EndEarly(player);
            return false;
        }
        // A player that is still preparing does not play yet, but its video is still to come.
        if (!player.IsPrepared || player.IsPlaying)
            return true;
        // The first time a prepared player is found idle, one more call is allowed for playback to
        // begin. If it is idle again on a later call, the video counts as finished.
        if (!_waitedAtLeastOneFrame)
        {
            _waitedAtLeastOneFrame = true;
            return true;
        }
        // Stopping would give up the last picture, so a held frame leaves the player as it is.
        if (!holdLastFrame)
            player.Stop();
        return false;
    }

    /// <returns>Whether the game is paused.</returns>
    private bool FollowGamePause(VideoPlayer player)
    {
        bool isGamePaused = KickStarter.stateHandler.gameState == GameState.Paused;
        // Pauses once, when the game's pause is first seen; later calls find the player no longer
        // playing and change nothing.
        if (isGamePaused && player.IsPlaying)
        {
            player.Pause();
            _isPaused = true;
        }
        else if (!isGamePaused && _isPaused)
        {
            player.Play();
            _isPaused = false;
        }
        return isGamePaused;
    }

    private void EndEarly(VideoPlayer player)
    {
        player.Stop();
        // The time is set after the stop so that the stop cannot undo it. The largest double lies
        // beyond the end of any clip, so the length need not be known.
        if (holdLastFrame)
            player.Time = double.MaxValue;
    }

    private bool RunFullScreen()
    {
        // Once started, the wait lasts as long as the movie object lives. With an empty path there
        // is nothing to start.
        if (isRunning || string.IsNullOrEmpty(filePath))
            return _fullScreenMovie.Alive();

        if (
            Assets.Find<VideoClip>(filePath.EndsWith(".avi", StringComparison.Ordinal) ? filePath[..^4] : filePath)
            is not { } clip
        )
        {
            LogWarning($"Cannot play video - there is no video '{filePath}'.");
            return false;
        }
        _fullScreenMovie = FullScreenMovie.Play(clip, canSkip);
        return true;
    }

    private void EndWaiting()
    {
        isRunning = false;
        ReleaseSkipKey();
        _fullScreenMovie.OrNull()?.GameObject.Destroy();
        // Forgetting the movie makes a second call harmless, as when a skip is followed by a
        // reset.
        _fullScreenMovie = null;
    }

    /// <summary>A key left behind would swallow its next press, which may be meant to skip the cutscene.</summary>
    private void ReleaseSkipKey()
    {
        // Goes through Optional and accepts a missing playerInput, since a reset can come when
        // there is none.
        if (_holdsSkipKey)
            KickStarter.Optional.playerInput?.skipMovieKey = "";
        _holdsSkipKey = false;
    }
}

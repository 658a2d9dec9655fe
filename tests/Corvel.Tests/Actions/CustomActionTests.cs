/*
 * Runs custom actions inside small action lists and checks what they leave behind in the game, the
 * story run and the error log. Start wraps the given actions in a new list and sets it off; Play
 * does the same and then waits until the list manager no longer reports that list as running.
 * Tests that must look at an action midway use Start, and a few call an action's own methods
 * without a list. Settings, event handlers and Run.AllowsErrors have to be set before the action
 * runs, because the checks read what happened during the run.
 */
using Action = TLW.Action;

namespace Corvel.Tests;

public sealed class CustomActionTests : CommandTest
{
    [Theory]
    [InlineData(2f, null, 2)]
    [InlineData(-2f, null, 1)]
    [InlineData(2f, 3f, 3)]
    public void The_time_scale_follows_the_action_or_the_override(float asked, float? forced, float scale)
    {
        // The override wins whenever it has a value: asked 2 with 3 forced gives 3. With null the
        // action decides, and there a negative request ends at normal speed, so -2 gives 1.
        SettingsResolver.Settings.TimeScaleOverride = forced;
        Play(new ActionCustomChangeTimescale { timeScale = asked });
        Assert.Equal(scale, Time.Scale);
    }

    [Fact]
    public void Checks_choose_their_outputs()
    {
        Action[] checks =
        [
            new ActionCustomCheckActiveCamera { constantID = 25, isAssetFile = true },
            new ActionCustomCheckIsDevMode(),
            new ActionCustomCheckIsInGameplay(),
            new ActionCustomCheckMultiplePlayer(),
        ];
        Array.ForEach(checks, check => check.AssignValues(null));
        // The numbers stand in the order of the array above. The same four objects are asked again
        // further down, so each output is worked out at the time of the call and not kept from
        // AssignValues.
        Assert.Equal([1, 1, 0, 1], checks.Select(check => check.GetNextOutputIndex()));

        Run.Play("$nextPlayer(_Bo, false)", "$cam(CloseUp)");
        SettingsResolver.Settings.IsDevMode = true;
        // The story must still be busy with this wait when the outputs are read, since that is
        // what turns the gameplay check from 0 to 1.
        Run.Start("<< 1");
        Run.Frames(2);
        Assert.Equal([0, 0, 1, 2], checks.Select(check => check.GetNextOutputIndex()));
    }

    [Fact]
    public void Each_piece_of_a_state_text_is_raised_untrimmed()
    {
        List<string> heard = [];
        StateCommand.StateChanged += (state, _) => heard.Add(state);
        Play(new ActionCustomStateChanged { stateText = "a,b, c" });
        Assert.Equal(["a", "b", " c"], heard);
    }

    [Fact]
    public void Killing_the_other_lists_spares_its_own()
    {
        // This list would log after one second, while the list played next lasts two. Had it
        // survived, "other" would therefore appear in the errors before "own".
        Start(ActionPause.CreateNew(1), new ActionCustomLogError { message = "other" });
        Run.AllowsErrors = true;
        Play(new ActionCustomKillAllOtherActionLists(), ActionPause.CreateNew(2), new ActionCustomLogError { message = "own" });
        Assert.Equal(["own"], Run.Errors);
    }

    [Fact]
    public void An_analytics_event_fails_without_a_service()
    {
        // Logged errors are expected here, so the run has to be told to accept them before the
        // action plays.
        Run.AllowsErrors = true;
        Play(new ActionCustomAnalyticsEvent { eventName = "Won" });
        Assert.Equal(["Analytics event 'Won' failed because analytics hadn't been initialized"], Run.Errors);
    }

    [Fact]
    public void Custom_logic_reaches_the_persistent_engines_children_and_reports_a_missing_method()
    {
        // The listener hangs below the persistent engine, not on it, so the message has to travel
        // down to the children. "Hear" matches its method by name and receives the parameter;
        // "Shout" matches nothing and causes the single error.
        Listener listener = new GameObject("Listener", Find.GameObject("PersistentEngine").Transform).Add<Listener>();
        Run.AllowsErrors = true;
        Play(
            new ActionCustomRunCustomLogic { message = "Hear", parameter = "hello" },
            new ActionCustomRunCustomLogic { message = "Shout" }
        );
        Assert.Equal("hello", listener.Heard);
        Assert.Contains("\"Shout\"", Assert.Single(Run.Errors));
    }

    [Theory]
    [InlineData(true, "", "Ann: Good night.")]
    [InlineData(false, "Keeper", "Keeper: Good night.")]
    [InlineData(false, "Stranger", "Good night.")]
    public void A_line_from_the_table_is_spoken_by_its_owner(bool isPlayer, string owner, string spoken)
    {
        // The line is edited in place, and the action then looks it up again by the same id 1. A
        // player line is spoken as Ann, an owner of "Keeper" gives his name, and "Stranger" leaves
        // the text without a speaker.
        SpeechLine line = KickStarter.speechManager.GetLine(1)!;
        line.isPlayer = isPlayer;
        line.owner = owner;
        Play(new ActionCustomSpeechId { sharedLineID = 1 });
        Assert.Equal([spoken], Run.Spoken);
    }

    [Fact]
    public void Footsteps_change_on_a_characters_child_and_its_speed_returns_to_normal()
    {
        // The component sits on the sprite child, so the action has to search below the character
        // it finds through constantID.
        FootstepSounds footsteps = Run.Player.spriteChild!.GameObject.Add<FootstepSounds>();
        AudioClip bell = SettingsResolver.GetAudioClip("Bell");
        // Any value other than the normal 3 will do; without it the last check would pass even if
        // the action did nothing.
        Run.Player.walkSpeedScale = 9;
        Play(new ActionCustomFootstepSounds { constantID = 11, newSounds = [bell] }, new ActionCustomReturnToNormalWalkSpeed());
        Assert.Equal([bell], footsteps.footstepSounds);
        Assert.Equal(3, Run.Player.walkSpeedScale);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_autosave_action_saves_unless_saving_is_locked(bool isAllowed)
    {
        SettingsResolver.Settings.SaveSettings.IsAutoSaveEnabled = true;
        int started = 0;
        // Only whether saving began matters, not how often, hence the comparison with zero below.
        EventManager.OnBeforeSaving += _ => started++;
        // A running story wait locks saving; the two frames after it let the lock take hold before
        // the action is called.
        if (!isAllowed)
            Run.Start("<< 1");
        Run.Frames(2);
        new ActionCustomAutosave().Skip();
        Run.Frames(2);
        Assert.Equal(isAllowed, started > 0);
    }

    /// <summary>
    /// The expected times fit a clip of one second whose wait ends 0.1 seconds early: 1 / 1 - 0.1 =
    /// 0.9 and 1 / 0.5 - 0.1 = 1.9. The check allows up to 0.1 seconds more.
    /// </summary>
    [Theory]
    [InlineData("Ann", 1, 0.9f)]
    [InlineData("Ann", 0.5f, 1.9f)]
    [InlineData("Puppet", 0.5f, 1.9f)]
    public void A_custom_animation_is_waited_for_until_just_before_its_end(string name, float speed, float seconds)
    {
        Action action =
            name == "Ann"
                ? new ActionCustomPlayCharacterAnimation
                {
                    isPlayer = true,
                    clip2D = "wave_L",
                    timeScale = speed,
                    willWait = true,
                }
                : new ActionCustomPlayObjectAnimation
                {
                    animator = Get<Animator>(name),
                    clip2D = "wave_L",
                    timeScale = speed,
                    willWait = true,
                };
        Run.Seconds(0.95f);
        float start = Time.RealNow;
        ActionListAsset list = Start(action);
        // Half a second is shorter than the shortest wait of 0.9, so the clip must still be the
        // current one in every case.
        Run.Seconds(0.5f);
        Assert.Equal("wave_L", EntryOf(name).Clip.Name);
        Run.Until(() => !KickStarter.actionListAssetManager.IsListRunning(list));
        Assert.InRange(Time.RealNow - start, seconds, seconds + 0.1f);
        Assert.Equal(CharState.Idle, Run.Player.charState);
    }

    /// <summary>
    /// At a time scale of 0 the clip never gets to its end, so waiting for it would hold the list
    /// forever. The list must be over within a few frames although willWait is set.
    /// </summary>
    [Fact]
    public void A_custom_animation_that_stands_still_is_not_waited_for()
    {
        ActionListAsset list = Start(
            new ActionCustomPlayCharacterAnimation
            {
                isPlayer = true,
                clip2D = "wave_L",
                timeScale = 0,
                willWait = true,
            }
        );
        Run.Frames(5);
        Assert.False(KickStarter.actionListAssetManager.IsListRunning(list));
    }

    [Fact]
    public void A_paused_animation_holds_its_frame()
    {
        Play(
            new ActionCustomPauseCharacterAnimation
            {
                isPlayer = true,
                clip2D = "wave_L",
                frameNumber = 15,
            },
            new ActionCustomPauseObjectAnimation
            {
                animator = Get<Animator>("Puppet"),
                clip2D = "wave_L",
                frameNumber = 15,
            }
        );
        // A clip that was still playing would have moved on by 0.3 seconds. Instead both stay at
        // 0.5, the time of frame 15, which means 30 frames to the second.
        Run.Seconds(0.3f);
        Assert.All([EntryOf("Ann"), EntryOf("Puppet")], entry => Assert.Equal(("wave_L", 0.5f), (entry.Clip.Name, entry.Time)));
    }

    private static SkeletonEntry EntryOf(string name) => Find.ComponentInChildren<SkeletonAnimation>(name)!.Entry!;

    /// <summary>
    /// Returns as soon as the list has been set off, so that the caller can watch it or run another
    /// one beside it.
    /// </summary>
    private static ActionListAsset Start(params Action[] actions)
    {
        ActionListAsset list = new() { actions = [.. actions] };
        list.Interact();
        return list;
    }

    /// <summary>
    /// Returns once the list has stopped for whatever reason; it does not tell whether all its
    /// actions were carried out.
    /// </summary>
    private void Play(params Action[] actions)
    {
        ActionListAsset list = Start(actions);
        Run.Until(() => !KickStarter.actionListAssetManager.IsListRunning(list));
    }

    /// <summary>
    /// Its method is reached by the text "Hear" given to the action, so renaming the method breaks
    /// the test without a compile error.
    /// </summary>
    private sealed class Listener : Component
    {
        public string? Heard { get; private set; }

        public void Hear(string text) => Heard = text;
    }
}

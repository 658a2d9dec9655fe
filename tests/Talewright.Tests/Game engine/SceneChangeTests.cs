/*
 * Drives the scene changer through the ways from one scene to the next: direct or asynchronous,
 * with or without a loading scene, held for manual activation, preloaded, refused, or broken on
 * opening. A test sets the options when it opens its run, subscribes to EventManager where it
 * needs the events, calls ChangeScene and then lets frames pass, because the change is not
 * finished when the call returns. Arrive is the common ending: it waits for the scene and checks
 * that normal play is back. Build index 0 is Yard, 2 is Hall and 3 is Curtain, the loading scene.
 */
namespace TLW.Tests;

public class SceneChangeTests
{
    private static SceneChanger SceneChanger => KickStarter.sceneChanger;

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(true, true)]
    public void The_game_arrives_in_the_next_scene_and_knows_the_one_before(bool useAsyncLoading, bool useLoadingScreen)
    {
        using var run = TestRun.Open("Yard", settings =>
        {
            settings.useAsyncLoading = useAsyncLoading;
            settings.useLoadingScreen = useLoadingScreen;
            settings.loadingScene = 3;
        });
        List<string> told = [];
        EventManager.OnBeforeChangeScene += next => told.Add($"leaving for {next}");
        // A listener of this event takes over the decision when the change continues, so it has to
        // call goOn; without that the change would stay here.
        EventManager.OnDelayChangeScene += (next, goOn) =>
        {
            told.Add($"delayed on the way to {next.Filename}");
            goOn();
        };
        EventManager.OnStartScene += () => told.Add($"started in {SceneChanger.CurrentSceneName}");

        Assert.True(SceneChanger.ChangeScene("Hall", true));
        Assert.True(SceneChanger.IsLoading());
        Arrive(run, "Hall");

        // The loading scene of these tests has no component that would raise the events.
        Assert.Equal(
            useLoadingScreen
                ? ["leaving for Hall", "started in Hall"]
                : ["leaving for Hall", "delayed on the way to Hall", "started in Hall"],
            told
        );
        // The loading scene does not count as the previous one: with or without it, Yard is
        // remembered.
        Assert.Equal((0, "Yard"), (SceneChanger.GetPreviousSceneIndex(), SceneChanger.GetPreviousSceneName()));
        Assert.Contains(run.Logged(LogKind.Info), line => line.StartsWith("Welcome to the hall"));
    }

    /// <summary>
    /// A null name picks the overload that takes an index. Index 0 and the name Yard mean the scene
    /// that is already open, which is refused without a warning, as are -1 and an empty name; a
    /// scene that is not in the build settings gets one warning.
    /// </summary>
    [Theory]
    [InlineData(-1, null, "")]
    [InlineData(0, null, "")]
    [InlineData(99, null, "The scene with build index 99 was not found in the Build settings.")]
    [InlineData(-1, "", "")]
    [InlineData(-1, "Yard", "")]
    [InlineData(-1, "Scenes/Hall", "The scene named 'Scenes/Hall' was not found in the Build settings.")]
    [InlineData(-1, "Moon", "The scene named 'Moon' was not found in the Build settings.")]
    public void An_impossible_change_is_refused_and_changes_nothing(int index, string? name, string warning)
    {
        using var run = TestRun.Open("Yard");
        int earlierWarnings = run.Logged(LogKind.Warning).Count();
        bool wasAnnounced = false;
        EventManager.OnBeforeChangeScene += _ => wasAnnounced = true;

        Assert.False(name == null ? SceneChanger.ChangeScene(index, true) : SceneChanger.ChangeScene(name, true));
        run.Frames(5);

        Assert.False(wasAnnounced || SceneChanger.IsLoading());
        Assert.Equal("", SceneChanger.PreviousSceneName);
        IEnumerable<string> warnings = run.Logged(LogKind.Warning).Skip(earlierWarnings);
        if (warning == "")
            Assert.Empty(warnings);
        else
            Assert.StartsWith(warning, Assert.Single(warnings));
    }

    [Fact]
    public void A_second_change_has_to_wait_until_the_game_has_arrived()
    {
        using var run = TestRun.Open("Yard", settings =>
        {
            settings.useLoadingScreen = true;
            settings.loadingScene = 3;
            settings.useAsyncLoading = true;
            settings.loadingDelay = 1;
        });
        SceneChanger.ChangeScene("Hall", true);
        run.Until(() => SceneChanger.CurrentSceneName == "Curtain", atMostSeconds: 1);

        Assert.False(SceneChanger.ChangeScene("Cellar", true));
        Assert.Contains(run.Logged(LogKind.Warning), line =>
            line.StartsWith("Cannot switch scene while another scene-loading operation is underway.")
        );

        // The delay counts twice: before the scene is loaded, and before it opens.
        run.Seconds(1.9f);
        // Two delays of 1 second make 2, so 1.9 seconds after the loading scene has opened it must
        // still be there.
        Assert.Equal("Curtain", SceneChanger.CurrentSceneName);
        Arrive(run, "Hall");
        Assert.True(SceneChanger.ChangeScene("Cellar", true));
    }

    [Fact]
    public void A_loaded_scene_can_wait_for_manual_activation()
    {
        using var run = TestRun.Open("Yard", settings =>
        {
            settings.useAsyncLoading = true;
            settings.manualSceneActivation = true;
        });
        string? held = null;
        System.Action? goOn = null;
        // The callback is kept instead of called, which holds the change at its first gate.
        // Loading does not finish before goOn, so OnAwaitSceneActivation stays silent for the
        // first half second.
        EventManager.OnDelayChangeScene += (_, callback) => goOn = callback;
        EventManager.OnAwaitSceneActivation += next => held = next;

        SceneChanger.ChangeScene("Hall", true);
        run.Seconds(0.5f);
        Assert.Null(held);

        goOn!();
        run.Await(() => held == "Hall");
        run.Seconds(0.5f);
        // This is the second gate: the scene is fully loaded, but Yard stays open until
        // ActivateLoadedScene is called.
        Assert.Equal(1, SceneChanger.GetLoadingProgress());
        Assert.Equal("Yard", SceneChanger.CurrentSceneName);

        SceneChanger.ActivateLoadedScene();
        Arrive(run, "Hall");
    }

    [Fact]
    public void A_loading_scene_without_an_event_hub_waits_for_manual_activation_too()
    {
        using var run = TestRun.Open("Yard", settings =>
        {
            settings.useLoadingScreen = settings.useAsyncLoading = settings.manualSceneActivation = true;
            settings.loadingScene = 3;
        });
        SceneChanger.ChangeScene("Hall", true);
        run.Await(() => SceneChanger.GetLoadingProgress() == 1);
        run.Seconds(0.5f);
        Assert.Equal("Curtain", SceneChanger.CurrentSceneName);
        // While Curtain is open, the token of a local variable has to come back unchanged instead
        // of raising an exception.
        Assert.Equal("[localvar:1]", TaleGame.ConvertTokens("[localvar:1]"));

        SceneChanger.ActivateLoadedScene();
        Arrive(run, "Hall");
    }

    [Fact]
    public void A_preloaded_scene_opens_at_once_and_a_change_to_another_discards_it()
    {
        using var run = TestRun.Open("Yard", settings => settings.useAsyncLoading = true);
        List<string> ready = [];
        EventManager.OnCompleteScenePreload += ready.Add;

        SceneChanger.PreloadScene(2);
        run.Await(() => ready.Count == 1);
        SceneChanger.ChangeScene("Hall", true);
        // Two frames are enough because index 2, Hall, is already loaded; an ordinary change is
        // given longer by Arrive.
        run.Frames(2);
        Assert.Equal("Hall", SceneChanger.CurrentSceneName);

        run.Frames(5);
        SceneChanger.PreloadScene("Yard");
        run.Await(() => ready.Count == 2);
        SceneChanger.ChangeScene("Cellar", true);
        Assert.Contains(run.Logged(LogKind.Warning), line =>
            line.StartsWith("Opening scene Cellar, but have preloaded scene Yard.  Preloaded data will be scrapped.")
        );
        Arrive(run, "Cellar");
    }

    /// <summary>
    /// Broken is accepted by ChangeScene and fails when it is opened, so the changer has to find
    /// its way back to Hall with the screen clear, play normal and further changes possible.
    /// </summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void The_game_goes_on_when_the_next_scene_proves_broken(bool useAsyncLoading, bool useLoadingScreen)
    {
        using var run = TestRun.Open("Hall", settings =>
        {
            settings.useAsyncLoading = useAsyncLoading;
            settings.useLoadingScreen = useLoadingScreen;
            settings.loadingScene = 3;
        });
        SceneChanger.AddSubScene("Cellar");
        run.Frames(3);
        // The list is running when the change begins and outlives it. Its pause of 0.2 seconds
        // ends within the 0.5 seconds below, so a list left hanging would show in the game state.
        ActionListAsset survivor = new()
        {
            actions = [ActionPause.CreateNew(0.2f)],
            isSkippable = false,
            canSurviveSceneChanges = true,
        };
        survivor.Interact();

        Assert.True(SceneChanger.ChangeScene("Broken", true));
        run.Await(() => !SceneChanger.IsLoading());
        run.Seconds(0.5f);

        Assert.Equal("Hall", SceneChanger.CurrentSceneName);
        // The loading scene replaces the open ones, Cellar included, so the sub-scene is still
        // there if no loading scene was used.
        Assert.Equal(!useLoadingScreen, SceneChanger.SubScenesAreOpen());
        Assert.Equal("", SceneChanger.PreviousSceneName);
        Assert.Equal(0, KickStarter.mainCamera!.GetFadeAlpha());
        Assert.Equal(GameState.Normal, KickStarter.stateHandler.gameState);
        Assert.True(SceneChanger.ChangeScene("Yard", true));
    }

    /// <summary>
    /// The restart goes through even though its scene does not open: the old player is gone and a
    /// new one stands in Yard.
    /// </summary>
    [Theory]
    [InlineData("Broken", 1)]
    [InlineData("Broken", 2)] // a double click
    [InlineData("Nowhere", 1)]
    public void A_restart_whose_scene_cannot_open_begins_in_the_present_one(string scene, int times)
    {
        using var run = TestRun.Open("Yard", settings =>
            settings.PlayerPrefab.playerOb = Assets.Find<GameObject>("Characters/Ann")!.Get<Player>()
        );
        Player old = run.Player;
        for (int i = 0; i < times; i++)
            KickStarter.RestartGame(rebuildMenus: false, scene);
        run.Frames(5);
        Assert.False(old.Alive());
        Assert.Equal("Ann", run.Player.Name);
        Assert.Equal("Yard", SceneChanger.CurrentSceneName);
        Assert.Equal(0, KickStarter.mainCamera!.GetFadeAlpha());
        Assert.Equal(GameState.Normal, KickStarter.stateHandler.gameState);
    }

    /// <summary>
    /// The curve goes from 1 over 0.2 at one second to 0.8 at two. The change comes at half a
    /// second, in the middle of the slow-down, and has to jump to the last key, 0.8, as the speed
    /// that remains. With removesScene the sub-scene Cellar takes over from Yard instead of being
    /// opened by a change.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Slow_motion_ends_at_a_door_and_a_lasting_speed_goes_along(bool removesScene)
    {
        using var run = TestRun.Open("Yard");
        SceneChanger.AddSubScene("Cellar");
        run.Frames(3);
        KickStarter.playerInput.SetTimeCurve(new Curve { Keys = { new(0, 1), new(1, 0.2f), new(2, 0.8f) } });
        run.Seconds(0.5f);

        Assert.True(removesScene ? SceneChanger.RemoveScene("Yard") : SceneChanger.ChangeScene("Cellar", true));
        Arrive(run, "Cellar");
        Assert.Equal(0.8f, Time.Scale);

        // A pause changes the time scale for a while and must give back 0.8, not 1.
        KickStarter.stateHandler.EnforcePauseMode = true;
        run.Frames(2);
        KickStarter.stateHandler.EnforcePauseMode = false;
        run.Frames(2);
        Assert.Equal(0.8f, Time.Scale);
    }

    /// <summary>
    /// During a change the screen is black and takes no input, so a listener's exception must not leave the game there.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_scene_change_completes_even_if_every_listener_throws(bool useAsyncLoading)
    {
        using var run = TestRun.Open("Yard", settings =>
        {
            settings.PlayerPrefab.playerOb = Assets.Find<GameObject>("Characters/Ann")!.Get<Player>();
            settings.blackOutWhenInitialising = true;
            // With manual activation on, nobody calls goOn or ActivateLoadedScene here, since the
            // listeners throw instead; the change has to pass both gates by itself.
            settings.useAsyncLoading = settings.manualSceneActivation = useAsyncLoading;
        });
        run.GoesOnAfterExceptions = true;
        run.Frames(5);
        run.Player.MoveToPoint(new Vector3(9, 0, 0));
        EventManager.OnCharacterEndPath += (_, _) => throw new InvalidOperationException("OnCharacterEndPath");
        EventManager.OnBeforeChangeScene += _ => throw new InvalidOperationException("OnBeforeChangeScene");
        EventManager.OnDelayChangeScene += (_, _) => throw new InvalidOperationException("OnDelayChangeScene");
        EventManager.OnAwaitSceneActivation += _ => throw new InvalidOperationException("OnAwaitSceneActivation");
        EventManager.OnInitialiseScene += () => throw new InvalidOperationException("OnInitialiseScene");
        EventManager.OnOccupyPlayerStart += (_, _) => throw new InvalidOperationException("OnOccupyPlayerStart");
        EventManager.OnStartScene += () => throw new InvalidOperationException("OnStartScene");
        EventManager.OnAfterChangeScene += _ => throw new InvalidOperationException("OnAfterChangeScene");

        Assert.True(SceneChanger.ChangeScene("Hall", true));
        Arrive(run, "Hall");
        Assert.Equal((0, false), (KickStarter.mainCamera!.GetFadeAlpha(), KickStarter.saveSystem.IsInitialisingAfterLoad));
    }

    [Fact]
    public void Removing_an_object_that_runs_a_list_ends_the_list()
    {
        using var run = TestRun.Open("Yard");
        GameObject cart = new("Cart");
        Cutscene ride = new GameObject("Ride", cart.Transform).Add<Cutscene>();
        // A pause of 100 seconds cannot run out in the three frames below, so normal play has to
        // come back through the deletion. The list sits on a child of the cart, not on the cart
        // itself.
        ride.actions.Add(new ActionPause { timeToPause = 100 });
        ride.Interact();
        Assert.Equal(GameState.Cutscene, KickStarter.stateHandler.gameState);

        SceneChanger.ScheduleForDeletion(cart);
        run.Frames(3);
        Assert.Equal(GameState.Normal, KickStarter.stateHandler.gameState);
        Assert.False(cart.Alive());
    }

    /// <summary>
    /// The name of the current scene can change before the scene has finished starting, so five
    /// more frames pass before the state is checked.
    /// </summary>
    private static void Arrive(TestRun run, string scene)
    {
        run.Await(() => SceneChanger.CurrentSceneName == scene);
        run.Frames(5);
        Assert.False(SceneChanger.IsLoading());
        Assert.Equal(GameState.Normal, KickStarter.stateHandler.gameState);
    }
}

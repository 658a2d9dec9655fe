/*
 * Checks how the framework starts with a scene, what it carries into the next one, and when it
 * refuses to start or stops. TestRun.Begin is used where something has to be changed before the
 * start, TestRun.Open where the settings can be given along or the defaults will do. The outcome
 * is read from HasInitialisedTLW, the log, the events and the number of updates that a counter
 * receives.
 */
namespace TLW.Tests;

public class StartTests
{
    [Fact]
    public void A_scene_starts_the_framework_and_announces_itself_once()
    {
        using var run = TestRun.Begin("Yard");
        KickStarter.settingsManager.movementMethod = MovementMethod.None; // this scene has no player
        int starts = 0;
        // The listener is in place before the first frame, so a start announced twice would be
        // counted.
        EventManager.OnInitialiseScene += () => starts++;
        run.Frames(5);

        Assert.True(KickStarter.kickStarter.HasInitialisedTLW);
        Assert.Equal(1, starts);
        Assert.Equal(GameState.Normal, KickStarter.stateHandler.gameState);
        Assert.Empty(run.Logged(LogKind.Warning));
    }

    [Fact]
    public void The_next_scene_keeps_the_persistent_services_and_has_its_own_engine_object()
    {
        using var run = TestRun.Open("Yard", settings =>
        {
            KickStarter.variablesManager.vars.Add(new GVar { id = 100, type = VariableType.Integer });
            // This list is expected to bring variable 100 to 1, which is still its value after the
            // next scene has opened.
            settings.actionListOnStart = Assets.Find<ActionListAsset>("Lists/Start");
        });
        StateHandler stateHandler = KickStarter.stateHandler;
        PlayerInput playerInput = KickStarter.playerInput;
        stateHandler.SetMovementSystem(false);
        Assert.Equal(1, GlobalVariables.GetIntegerValue(100));

        // The scene is loaded past the scene changer, so the framework has to notice the new scene
        // by itself.
        Scenes.Load("Cellar");
        run.Frames(3);
        Assert.Equal(1, GlobalVariables.GetIntegerValue(100));

        Assert.Same(stateHandler, KickStarter.stateHandler);
        Assert.True(KickStarter.stateHandler.MovementIsOff);
        Assert.NotSame(playerInput, KickStarter.playerInput);
        Assert.Equal("Cellar", KickStarter.playerInput.GameObject.Scene!.Name);
    }

    [Fact]
    public void Missing_managers_are_named()
    {
        using var run = TestRun.Begin("Yard");
        Resource.References!.speechManager = null;
        Resource.References.menuManager = null;
        run.Frames(2);

        Assert.Contains(run.Logged(LogKind.Error), line =>
            line.StartsWith("Unassigned TLW Manager(s): Speech, Menu - all Managers must be assigned")
        );
        Assert.False(KickStarter.kickStarter.HasInitialisedTLW);
    }

    [Fact]
    public void The_framework_does_not_start_in_the_loading_scene()
    {
        // Yard is declared the loading scene and is also the scene that opens, so startup is
        // bypassed with a message, not a warning.
        using var run = TestRun.Open("Yard", settings =>
        {
            settings.useLoadingScreen = true;
            settings.loadingSceneIs = ChooseSceneBy.Name;
            settings.loadingSceneName = "Yard";
        });
        Assert.False(KickStarter.kickStarter.HasInitialisedTLW);
        Assert.Contains(run.Logged(LogKind.Info), line =>
            line.StartsWith("Bypassing regular TLW startup because the current scene is the 'Loading' scene.")
        );
    }

    [Fact]
    public void Switching_the_framework_off_stops_its_frame_until_it_is_switched_on()
    {
        using var run = TestRun.Open("Yard");
        UpdateCounter counter = new GameObject("UpdateCounter").Add<UpdateCounter>();
        run.Frames(2);
        KickStarter.TurnOffTLW();
        int updates = counter.Updates;
        run.Frames(5);
        Assert.Equal(updates, counter.Updates);

        // The frames spent switched off are not made up for: five more frames give exactly five
        // more updates.
        KickStarter.TurnOnTLW();
        run.Frames(5);
        Assert.Equal(updates + 5, counter.Updates);
    }
}

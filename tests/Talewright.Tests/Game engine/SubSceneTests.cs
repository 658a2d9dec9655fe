/*
 * Checks scenes that are open beside the main one: adding and removing them, handing the game over
 * when the main scene closes or stops being active, and opening them again from a player's record.
 * The main scene's engine object and camera serve the game, while a SubScene stands for another
 * open scene and gives access to its settings and local variables. Opening, closing and handing
 * over take frames, so the tests let some pass before they look at the result. Build index 0 is
 * Yard, 1 is Cellar and 2 is Hall.
 */
namespace TLW.Tests;

public class SubSceneTests
{
    private static SceneChanger SceneChanger => KickStarter.sceneChanger;

    [Fact]
    public void Only_the_main_scenes_engine_and_camera_are_on()
    {
        using var run = TestRun.Open("Yard");
        List<SubScene> added = [];
        EventManager.OnAddSubScene += added.Add;

        Assert.True(SceneChanger.AddSubScene("Hall"));
        // No frame has passed since the first request, so a scene that has just been asked for is
        // refused like one that is open.
        Assert.False(SceneChanger.AddSubScene("Hall"));
        run.Frames(3);

        SubScene hall = Assert.Single(added);
        Assert.Same(hall, SceneChanger.GetSubScene(2));
        Assert.Equal("Yard", KickStarter.mainCamera!.GameObject.Scene!.Name);
        Assert.Equal("Yard", Scenes.Find<KickStarter>()!.GameObject.Scene!.Name);
        Assert.Equal(1, hall.LocalVariables!.localVars[0].id);
        Assert.False(SceneChanger.AddSubScene(2));
        Assert.False(SceneChanger.AddSubScene("Yard"));
        Assert.False(SceneChanger.AddSubScene("Broken"));
    }

    [Fact]
    public void When_the_main_scene_closes_the_game_goes_on_in_the_other()
    {
        using var run = TestRun.Open("Yard");
        Assert.False(SceneChanger.RemoveScene("Yard"));
        Assert.Contains(run.Logged(LogKind.Warning), line =>
            line.StartsWith("Cannot remove scene Yard, as it is the only one open!")
        );

        SceneChanger.AddSubScene("Hall");
        run.Frames(3);
        // Index 0 is Yard, the main scene; with Hall beside it the removal is accepted and Hall
        // takes its place.
        Assert.True(SceneChanger.RemoveScene(0));
        run.Frames(3);

        Assert.Equal("Hall", SceneChanger.CurrentSceneName);
        Assert.False(SceneChanger.SubScenesAreOpen());
        Assert.Equal("Hall", KickStarter.mainCamera!.GameObject.Scene!.Name);
        Assert.True(KickStarter.kickStarter.HasInitialisedTLW);
        Assert.True(KickStarter.stateHandler.CanRun());
        Assert.True(SceneChanger.ChangeScene("Yard", true));
    }

    [Fact]
    public void A_scene_that_removes_the_main_one_finishes_its_list_and_brings_its_sorting_map()
    {
        using var run = TestRun.Open("Yard");
        FollowSortingMap traveller = new GameObject("Traveller").Add<FollowSortingMap>();
        SceneChanger.AddSubScene("Hall");
        run.Frames(3);
        SubScene hall = SceneChanger.GetSubScene("Hall")!;
        GameObject stage = new("Stage");
        // The objects are moved to Hall because they would otherwise go down with Yard.
        stage.MoveTo(hall.GameObject.Scene!);
        traveller.GameObject.MoveTo(hall.GameObject.Scene!);
        SortingMap map = stage.Add<SortingMap>();
        hall.SceneSettings!.sortingMap = map;
        Cutscene takeover = stage.Add<Cutscene>();
        ActionPause last = ActionPause.CreateNew(0.2f);
        takeover.actions = [ActionSceneAdd.CreateNew_Remove("Yard"), last];

        takeover.Interact();
        run.Until(() => last.isRunning, atMostSeconds: 1);
        // The list has reached its last action after the removal, and the state must still be
        // Cutscene: the handover may not reset it while the list runs.
        Assert.Equal(GameState.Cutscene, KickStarter.stateHandler.gameState);
        run.Until(() => KickStarter.stateHandler.gameState == GameState.Normal, atMostSeconds: 1);

        Assert.Equal("Hall", SceneChanger.CurrentSceneName);
        Assert.Same(map, traveller.GetSortingMap());
    }

    /// <summary>
    /// Skipping finishes what the cutscene has left open but does not repeat what it has done. With
    /// 0 seconds the crate jumps to 5, the background list then takes it to 3, and skipping leaves
    /// it there. With 9 seconds the crate is still on its way after 1 second, and skipping puts it
    /// at its goal, 5.
    /// </summary>
    [Theory]
    [InlineData(0, true, 3)] // a list that cannot be skipped has moved the crate on
    [InlineData(9, false, 5)] // the cutscene has not waited for the crate
    public void A_cutscene_whose_scene_removes_the_main_one_is_skipped_like_any_other(float seconds, bool movesOn, float x)
    {
        using var run = TestRun.Open("Yard");
        SceneChanger.AddSubScene("Hall");
        run.Frames(3);
        Scene hall = SceneChanger.GetSubScene("Hall")!.GameObject.Scene!;
        GameObject crate = new("Crate"),
            errand = new("Errand"),
            stage = new("Stage");
        foreach (GameObject thing in (GameObject[])[crate, errand, stage])
            thing.MoveTo(hall);
        Moveable moveable = crate.Add<Moveable>();
        Cutscene background = errand.Add<Cutscene>();
        background.isSkippable = false;
        background.actions = [ActionPause.CreateNew(0.05f)];
        if (movesOn)
            background.actions.Add(ActionTransform.CreateNew_TranslateTo(moveable, new Vector3(3, 0, 0), transitionTime: 0));
        Action push = ActionTransform.CreateNew_TranslateTo(moveable, new Vector3(5, 0, 0), transitionTime: seconds),
            remove = ActionSceneAdd.CreateNew_Remove("Yard"),
            start = ActionRunActionList.CreateNew(background);
        Cutscene takeover = stage.Add<Cutscene>();
        takeover.actions = movesOn
            ? [push, start, remove, ActionPause.CreateNew(5)]
            : [push, remove, start, ActionPause.CreateNew(5)];

        takeover.Interact();
        // The background list is through after 0.05 seconds and Yard is gone, while the last pause
        // of 5 seconds keeps the cutscene open to be skipped.
        run.Seconds(1);
        Assert.Equal("Hall", SceneChanger.CurrentSceneName);
        KickStarter.actionListManager.EndCutscene();
        run.Frames(3);
        Assert.Equal(x, crate.Transform.Position.X, 0.01f);
    }

    [Fact]
    public void A_scene_that_stops_being_active_lives_on_as_a_sub_scene_with_its_live_state()
    {
        using var run = TestRun.Open("Hall");
        GVar local = KickStarter.localVariables.localVars[0];
        local.type = VariableType.Integer;
        KickStarter.levelStorage.StoreCurrentLevelData();
        // The value is set after the level data was stored, so a handover that loaded the stored
        // data would lose the 42.
        local.IntegerValue = 42;
        Scene hall = Scenes.Active;
        SceneChanger.AddSubScene("Yard");
        run.Frames(3);

        Scenes.SetActive(Scenes.Open[1]);
        run.Frames(3);
        Assert.Equal("Hall", Assert.Single(SceneChanger.SubScenes).SceneName);
        Assert.Equal(
            ("Yard", "Yard"),
            (KickStarter.mainCamera!.GameObject.Scene!.Name, FerrowVersionHandler.GetCurrentSceneName())
        );
        Assert.Equal((true, 42), (KickStarter.stateHandler.CanRun(), local.IntegerValue));

        Scenes.SetActive(hall);
        run.Frames(3);
        Assert.Equal("Yard", Assert.Single(SceneChanger.SubScenes).SceneName);
        // It must be the same object, not one rebuilt from saved data.
        Assert.Same(local, LocalVariables.GetVariable(1));
        Assert.Equal(GameState.Normal, KickStarter.stateHandler.gameState);
    }

    [Theory]
    [InlineData(ChooseSceneBy.Number, "1|2", "Hall|Curtain", "x:1|2")]
    [InlineData(ChooseSceneBy.Name, "Cellar|Hall", "2|3", "old:Cellar|Hall")]
    public void The_open_scenes_are_opened_again_from_a_players_record(
        ChooseSceneBy chooseSceneBy,
        string saved,
        string ignored,
        string older
    )
    {
        using var run = TestRun.Open("Yard", settings => settings.referenceScenesInSave = chooseSceneBy);
        SceneChanger.AddSubScene("Cellar");
        SceneChanger.AddSubScene("Hall");
        run.Frames(3);
        PlayerData playerData = SceneChanger.SavePlayerData(new PlayerData());
        // Index or name is written according to the setting, joined by a bar: Cellar and Hall give
        // 1|2 or Cellar|Hall.
        Assert.Equal(saved, chooseSceneBy == ChooseSceneBy.Number ? playerData.openSubScenes : playerData.openSubSceneNames);

        // Loading without sub-scenes closes the open ones, so the second load starts from Yard
        // alone.
        SceneChanger.LoadPlayerData(playerData, loadSubScenes: false);
        run.Frames(3);
        Assert.Equal(["Yard"], Scenes.Open.Select(scene => scene.Name));

        (playerData.openSubScenes, playerData.openSubSceneNames) =
            chooseSceneBy == ChooseSceneBy.Number ? (older, ignored) : (ignored, older);
        // The field in use now has a prefix up to a colon, as in x:1|2, which must read like 1|2.
        // The other field lists other scenes, such as Hall|Curtain, so reading the wrong one would
        // show.
        SceneChanger.LoadPlayerData(playerData);
        run.Frames(3);
        Assert.Equal(["Cellar", "Hall"], SceneChanger.SubScenes.Select(subScene => subScene.SceneName));
    }
}

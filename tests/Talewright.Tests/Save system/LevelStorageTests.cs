/*
 * Checks that a scene left behind comes back as it was, whether opened as the main scene or added
 * as a sub-scene. Change alters a variable, a note and two scene settings in the Hall, and
 * AssertChanged looks for the same four things after the return. The settings and variables are
 * passed in because a sub-scene has its own.
 */
namespace TLW.Tests;

public class LevelStorageTests
{
    [Theory]
    [InlineData(ChooseSceneBy.Number)]
    [InlineData(ChooseSceneBy.Name)]
    public void A_scene_is_found_again_as_it_was_left(ChooseSceneBy chooseSceneBy)
    {
        using var run = TestRun.Open("Hall", settings => settings.referenceScenesInSave = chooseSceneBy);
        Change();
        run.ChangeScene("Yard");
        run.ChangeScene("Hall");
        AssertChanged(KickStarter.sceneSettings, KickStarter.localVariables);
        Assert.Equal("", Note("Mat").text);

        // A reset must discard the remembered state, so the note and the variable go back to their
        // initial values.
        KickStarter.sceneChanger.ResetCurrentScene();
        run.Frames(5);
        Assert.Equal(("", 0), (Note("Guest book").text, LocalVariables.GetIntegerValue(1)));
    }

    [Fact]
    public void A_sub_scene_is_restored_as_it_was_left_too()
    {
        using var run = TestRun.Open("Hall");
        Change();
        run.ChangeScene("Yard");
        KickStarter.sceneChanger.AddSubScene("Hall");
        run.Frames(3);
        SubScene hall = KickStarter.sceneChanger.GetSubScene("Hall")!;
        AssertChanged(hall.SceneSettings!, hall.LocalVariables!);
        // The Yard is still the main scene and must not receive the sorting map restored for the
        // Hall.
        Assert.Null(KickStarter.sceneSettings.sortingMap);

        // Changed in the sub-scene, stored on its removal and found when the Hall opens as the
        // main scene.
        Note("Guest book").text = "Tovia";
        KickStarter.sceneChanger.RemoveScene("Hall");
        run.Frames(3);
        run.ChangeScene("Hall");
        Assert.Equal("Tovia", Note("Guest book").text);
    }

    /// <summary>
    /// These texts make the guest book fail on saving or loading. It then comes back empty, but the
    /// mat must keep its text.
    /// </summary>
    [Theory]
    [InlineData("secret")]
    [InlineData("illegible")]
    public void An_object_that_fails_to_save_or_load_does_not_affect_the_others(string text)
    {
        using var run = TestRun.Open("Hall");
        run.GoesOnAfterExceptions = true;
        Note("Guest book").text = text;
        Note("Mat").text = "Wipe your feet";
        run.ChangeScene("Yard");
        run.ChangeScene("Hall");
        Assert.Equal(("", "Wipe your feet"), (Note("Guest book").text, Note("Mat").text));
    }

    private static void Change()
    {
        LocalVariables.SetIntegerValue(1, 4);
        Note("Guest book").text = "Parlo";
        KickStarter.sceneSettings.defaultPlayerStart = Scenes.Find("Front door")!.Get<PlayerStart>();
        KickStarter.sceneSettings.SetSortingMap(Scenes.Find("Stairs")!.Get<SortingMap>());
    }

    private static void AssertChanged(SceneSettings settings, LocalVariables variables)
    {
        Assert.Equal("Parlo", Note("Guest book").text);
        // The variable with ID 1 is the first in the list.
        Assert.Equal(4, variables.localVars[0].IntegerValue);
        Assert.Equal("Front door", settings.defaultPlayerStart!.Name);
        Assert.Equal("Stairs", settings.sortingMap?.Name);
    }

    private static RememberNote Note(string name) => Get<RememberNote>(name);
}

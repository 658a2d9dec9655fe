/*
 * Opens a 3D test scene, feeds it stick input, sends it through a save and reload, and measures
 * where a character stands on the ground. ChooseBody edits the hero's template asset, so it has to
 * run before a hero is spawned from it.
 */
namespace TLW.Tests;

/// <summary>Helpers for playing the scenes of the 3D test game.</summary>
internal static class Rooms
{
    public static TestRun OpenYard(Action<SettingsManager>? set = null, string scene = "BakedYard")
    {
        TestRun run = TestRun.OpenRoom3D(set, $"Scenes/{scene}");
        // The scene plays for 0.3 seconds first, so callers do not start from its very first
        // frame.
        run.Seconds(0.3f);
        return run;
    }

    public static void Steer(float x, float y)
    {
        Input.Gamepad.Set("leftStick/x", x);
        Input.Gamepad.Set("leftStick/y", y);
    }

    /// <summary>Saves, and loads that save into a freshly opened scene.</summary>
    public static void SaveAndReload(this TestRun run)
    {
        KickStarter.settingsManager.reloadSceneWhenLoading = true;
        SaveSystem.SaveGame(1);
        // The save need not be finished when SaveGame returns, so loading waits until slot 1
        // exists.
        run.Await(() => SaveSystem.DoesSaveExist(1));
        bool isLoaded = false;
        EventManager.OnFinishLoading += _ => isLoaded = true;
        Assert.True(SaveSystem.LoadGame(1));
        run.Await(() => isLoaded);
    }

    /// <summary>
    /// Height is left out by setting Y to 0 on both sides: a character at (3, 2, 4) is 5 units from
    /// x = 0, z = 0.
    /// </summary>
    public static float DistanceTo(this Char character, float x, float z) =>
        Vector3.Distance(character.Transform.Position with { Y = 0 }, new Vector3(x, 0, z));

    /// <summary>Changes the hero's template, before it is spawned.</summary>
    public static void ChooseBody(bool hasRigidbody)
    {
        if (!hasRigidbody)
            return;
        GameObject hero = Assets.Find<GameObject>("Characters/Hero")!;
        hero.Get<WalkerBody3D>()!.DestroyNow();
        CapsuleCollider3D capsule = hero.Add<CapsuleCollider3D>();
        // A centre at half the height puts the capsule's lower end at the hero's origin: 0.9 - 1.8
        // / 2 = 0.
        capsule.Center = new Vector3(0, 0.9f, 0);
        capsule.Height = 1.8f;
        capsule.Radius = 0.3f;
        capsule.Friction = 0;
        hero.Add<Body3D>();
    }
}

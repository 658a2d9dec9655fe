/*
 * Checks in the garden scene how the navigation engine is chosen from the scene settings, and
 * which walkable area a point lookup finds. Changed settings take effect through ResetEngine, so
 * each change is followed by a call to it. RightAngleNavigationEngine serves as the custom engine,
 * found by its class name and recognisable by its two-point route.
 */
namespace TLW.Tests;

public class NavigationManagerTests
{
    [Fact]
    public void A_game_can_supply_its_own_pathfinding()
    {
        using var run = TestRun.Open("Scenes/Garden");
        NavigationManager navigation = KickStarter.navigationManager;
        KickStarter.sceneSettings.navigationMethod = TLW_NavigationMethod.Custom;
        KickStarter.sceneSettings.customNavigationClass = nameof(RightAngleNavigationEngine);
        navigation.ResetEngine();
        Assert.Equal([new(0, 2, 0), new(3, 2, 0)], navigation.navigationEngine.GetPointsArray(default, new Vector3(3, 2, 0)));

        KickStarter.sceneSettings.customNavigationClass = "";
        navigation.ResetEngine();
        Assert.IsType<RightAngleNavigationEngine>(navigation.navigationEngine);
        Assert.Contains(run.Logged(LogKind.Warning), text =>
            text.StartsWith("Could not initialise navigation - a custom script must be assigned")
        );

        KickStarter.sceneSettings.customNavigationClass = "Nonsense";
        navigation.ResetEngine();
        // A single point shows that the custom engine is gone, as it would have returned two; an
        // unknown class name leads straight to the target.
        Assert.Equal([new(3, 2, 0)], navigation.navigationEngine.GetPointsArray(default, new Vector3(3, 2, 0)));
    }

    [Fact]
    public void Only_the_walkable_area_in_use_is_found_under_a_click()
    {
        using var run = TestRun.Open("Scenes/Garden");
        NavigationMesh lawn = KickStarter.sceneSettings.navMesh!;
        GameObject lake = new("Frozen lake");
        lake.Add<PolygonCollider2D>().Paths =
        [
            [new(20, 0), new(20, 5), new(25, 5), new(25, 0)],
        ];
        NavigationMesh ice = lake.Add<NavigationMesh>();
        // This runs after the lake is added, so that it has to leave only the scene's own mesh in
        // use.
        KickStarter.sceneSettings.OnInitGameEngine();
        Assert.Equal((true, false), (IsWalkable(3, 2), IsWalkable(22, 2)));

        lawn.TurnOff();
        ice.TurnOn();
        Assert.Equal((false, true), (IsWalkable(3, 2), IsWalkable(22, 2)));

        static bool IsWalkable(float x, float y) =>
            Physics2D.First(new Vector2(x, y), default, 1, Layers.Mask(KickStarter.settingsManager.navMeshLayer), out _);
    }
}

/// <summary>Goes straight up, and then across.</summary>
public class RightAngleNavigationEngine : NavigationEngine
{
    /// <summary>
    /// When start and target share the same Y, the first point is the start itself.
    /// </summary>
    public override Vector3[] GetPointsArray(Vector3 startPosition, Vector3 targetPosition, Char? _char = null) =>
        [startPosition with { Y = targetPosition.Y }, targetPosition];
}

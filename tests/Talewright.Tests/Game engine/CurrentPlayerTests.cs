namespace TLW.Tests;

public class CurrentPlayerTests
{
    [Fact]
    public void Only_a_new_player_is_announced_also_when_he_stands_on_something()
    {
        using var run = TestRun.Open("Scenes/Market", settings =>
        {
            settings.movingTurning = MovingTurning.Ferrow2D;
            settings.playerSwitching = PlayerSwitching.Allow;
            settings.players.Add(new PlayerPrefab { playerOb = Assets.Find<GameObject>("Characters/Ann")!.Get<Player>(), startingSceneName = "Market", chooseSceneBy = ChooseSceneBy.Name });
        });
        Player ann = run.Player;
        List<Player> announced = [];
        EventManager.OnSetPlayer += announced.Add;

        KickStarter.player = ann;
        KickStarter.player = null;
        Assert.Empty(announced);
        Assert.Equal("Market", ann.GameObject.Scene!.Name);

        ann.Transform.SetParent(new GameObject("Boat").Transform);
        KickStarter.player = ann;
        Assert.Equal([ann], announced);
        Assert.Equal("Boat", ann.Transform.Parent!.Name);
    }
}

/*
 * Binds a player, dummy players included, and a scene name. The name is resolved to scene data
 * only when the command runs, just before the player is moved.
 */
namespace Corvel;

/// <summary><c>$teleportInactivePlayer(player, _Scene)</c> moves an inactive player to a scene's default player start.</summary>
public sealed class TeleportInactivePlayerCommand : InkCommand
{
    private PlayerData _playerData = null!;
    private string _sceneName = "";

    protected override void BindInk()
    {
        _playerData = NextPlayerData(acceptDummyPlayer: true);
        _sceneName = NextSceneName(isInkVar: true);
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        SceneData scene = SettingsResolver.GetSceneByName(_sceneName);
        // SceneDefault names no particular player start, so the start's ID is null.
        PlayerUtils.MoveInactivePlayer(_playerData.Id, scene, TeleportPlayerStartMethod.SceneDefault, null);
        return defaultPauseTime;
    }
}

/*
 * Binds a player and, optionally, a particular player start. A null _playerStartData stands for
 * the default start, and RunInk derives the scene, the method and the start's ID from it, so the
 * three agree.
 */
namespace Corvel;

/// <summary>
/// <c>$teleportPlayerStart(player, Scene:PlayerStart:id)</c> moves an inactive player to a player start in any scene;
/// <c>[CurrentScenePlayerStart]</c> stands for this scene's default one.
/// </summary>
public sealed class TeleportPlayerStartCommand : InkCommand
{
    private const string CurrentScenePlayerStart = "[CurrentScenePlayerStart]";

    private PlayerData _playerData = null!;
    private ConstantIdData<PlayerStart>? _playerStartData;

    protected override void BindInk()
    {
        _playerData = NextPlayerData(acceptDummyPlayer: true);
        CheckParam<PlayerStart>();
        // The bracketed token is not a constant ID, so it is stepped over by hand and
        // _playerStartData stays null.
        if (isLastParamRuntimeValue || CurrentParamText() == CurrentScenePlayerStart)
            paramIndex++;
        else
            _playerStartData = NextConstantId<PlayerStart>();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        SceneData scene = SettingsResolver.GetSceneByName(_playerStartData?.SceneName ?? SettingsResolver.CurrentSceneName);
        var method = _playerStartData is null ? TeleportPlayerStartMethod.SceneDefault : TeleportPlayerStartMethod.EnteredHere;
        PlayerUtils.MoveInactivePlayer(_playerData.Id, scene, method, _playerStartData?.ConstantId);
        // Dummy players cause no notification. For others, isPlayerEnter is true when the target
        // is the current scene and false when it is another.
        if (!_playerData.IsDummyPlayer)
            RuntimeSceneLogic.CharactersInSceneChanged(
                _playerData.PlayerInfo,
                isPlayerEnter: scene == SettingsResolver.CurrentSceneData
            );
        return defaultPauseTime;
    }
}

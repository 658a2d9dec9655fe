namespace Corvel;

/// <summary><c>$nextPlayer(_Player, isNewScene)</c> switches the player. With a new scene, the section goes on when it has loaded.</summary>
public sealed class NextPlayerCommand : InkCommand
{
    private int _playerId;
    private bool _isNewScene;

    protected override void BindInk()
    {
        string inkName = NextString();
        if (App.IsPlaying)
        {
            string name = InkUtils.InkListItemNameToGameName(inkName);
            PlayerData player = SettingsResolver.GetPlayerByName(name, acceptDummyPlayer: true, throwOnError: false)
                ?? throw new InkObjectReferenceException(
                    $"Unrecognized player name: {name}. The parameter \"{inkName}\" must be an item of the story's list _player"
                );
            _playerId = player.Id;
        }
        _isNewScene = NextBool();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        if (KickStarter.player is { } current && current.ID == _playerId)
            throw new InkException($"Trying to switch to the currently active player ({current.Name})");

        RuntimeMenu.HighlightPlayerButton(_playerId);
        RuntimePlayerHotspot.SetHotspotState(true);
        // For a player who is here already no scene would load, and the story would wait for ever.
        if (
            _isNewScene
            && PlayerUtils.GetPlayerScene(_playerId).Name is var scene
            && scene != SettingsResolver.CurrentSceneName
            && !SceneDeparture.Begin(scene)
        )
            return defaultPauseTime;
        return Queue(inkAction, ActionPlayerSwitch.CreateNew(_playerId));
    }
}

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
            _playerId = SettingsResolver
                .GetPlayerByName(InkUtils.InkListItemNameToGameName(inkName), acceptDummyPlayer: true)!
                .Id;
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

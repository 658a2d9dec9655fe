/*
 * Keeps a single saved position in RuntimeGameState.CutsceneOriginData. Saving overwrites it and
 * restoring uses it up, so each restore needs a save before it and a second one in a row throws.
 */
namespace Corvel;

/// <summary><c>$playerPos(save|restore)</c> remembers where the current player stands before a cutscene, or puts the player back.</summary>
public sealed class PlayerPosCommand : InkCommand
{
    private bool _isSave;

    protected override void BindInk() => _isSave = NextBoolString("save", "restore");

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        if (_isSave)
            Save(PlayerUtils.CurrentPlayer);
        else
            Restore(PlayerUtils.CurrentPlayer);
        return defaultPauseTime;
    }

    private static void Save(Player player)
    {
        Vector3 position = player.Transform.Position;
        // Keyed by player ID, so a restore after a switch to another player finds no entry and
        // moves nobody.
        RuntimeGameState.CutsceneOriginData = new(
            new() { [player.ID] = (position.X, position.Y, CharacterUtils.GetFacingDirection(player)) }
        );
    }

    private static void Restore(Player player)
    {
        CutsceneOriginData data = RuntimeGameState.CutsceneOriginData ?? throw new InkException("No CutsceneOriginData set");
        // Cleared before the lookup, so the data is gone even when this player has no entry.
        RuntimeGameState.CutsceneOriginData = null;
        if (!data.OrgPlayerPositions.TryGetValue(player.ID, out var origin))
            return;
        player.Teleport(new Vector3(origin.X, origin.Y, 0));
        CharacterUtils.SetFacingDirection(player, origin.Facing);
    }
}

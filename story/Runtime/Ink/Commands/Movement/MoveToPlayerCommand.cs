namespace Corvel;

/// <summary>
/// <c>$moveToPlayer(player)</c> or <c>$moveToPlayer(character, player, [run], [nopath], [async])</c> walks a character to the
/// nearer side of a player.
/// </summary>
public sealed class MoveToPlayerCommand : MoveCommand
{
    protected override Marker NextDestination()
    {
        CharacterInfo target = NextCharacterInScene();
        if (target is { IsPlayer: false, Character: { } npc })
            throw new InkObjectReferenceException($"Character \"{npc.Name}\" must be a player");
        if (!App.IsPlaying)
            return null!;
        return PlayerUtils.GetPlayerWalkToMarker(Character, target.Character!)
            ?? throw new InkObjectReferenceException($"Player \"{target.Character!.Name}\" has no marker to walk to");
    }
}

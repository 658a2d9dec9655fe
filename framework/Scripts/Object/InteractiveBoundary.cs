namespace TLW;

/// <summary>A trigger zone that the player must stand in to use the hotspots and draggables that refer to it.</summary>
public class InteractiveBoundary : Component
{
    private readonly HashSet<GameObject> _playersPresent = [];

    public bool ForcePresence { private get; set; }

    public bool PlayerIsPresent =>
        ForcePresence || (KickStarter.player is { } player && _playersPresent.Contains(player.GameObject));

    /// <summary>True also without a boundary, or without a player.</summary>
    internal static bool Admits(InteractiveBoundary? boundary) =>
        !boundary.Alive() || KickStarter.player is null || boundary.PlayerIsPresent;

    public override void OnContact(in Contact contact)
    {
        GameObject other = contact.Other.GameObject;
        // A lasting contact counts as well: a player switch may give control to a character who is inside already.
        if (contact.Phase == ContactPhase.Ended)
            _playersPresent.Remove(other);
        else if (contact.IsTrigger && other == KickStarter.player?.GameObject)
            _playersPresent.Add(other);
    }
}

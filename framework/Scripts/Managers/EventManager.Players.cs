/*
 * Reports what happens to players. Methods that take a nullable player raise their event only if
 * it passes Alive(); a jump is passed on untested, so its caller must supply a player.
 */
namespace TLW;

/// <summary>Player events: switching, spawning, removal, jumping and arriving at a player start.</summary>
public partial class EventManager
{
    public delegate void Delegate_Player(Player player);
    public delegate void Delegate_OnOccupyPlayerStart(Player player, PlayerStart playerStart);

    public static Delegate_Player? OnSetPlayer;
    public static Delegate_Player? OnPlayerSpawn;
    public static Delegate_Player? OnPlayerRemove;
    public static Delegate_Player? OnPlayerJump;
    public static Delegate_OnOccupyPlayerStart? OnOccupyPlayerStart;

    public static void Call_OnSetPlayer(Player? player)
    {
        if (player.Alive())
            OnSetPlayer?.Invoke(player);
    }

    public static void Call_OnPlayerSpawn(Player? player)
    {
        if (player.Alive())
            OnPlayerSpawn?.Invoke(player);
    }

    /// <summary>
    /// Must be called while the player still passes Alive(). After its destruction the event would
    /// be dropped and listeners would miss the removal.
    /// </summary>
    public static void Call_OnPlayerRemove(Player? player)
    {
        if (player.Alive())
            OnPlayerRemove?.Invoke(player);
    }

    public static void Call_OnPlayerJump(Player player) => OnPlayerJump?.Invoke(player);

    public static void Call_OnOccupyPlayerStart(Player? player, PlayerStart playerStart)
    {
        if (player.Alive())
            OnOccupyPlayerStart?.Invoke(player, playerStart);
    }
}

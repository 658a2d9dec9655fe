using Corvel;

namespace Veskar;

/// <summary>
/// A request to switch players only stops a walking player. This repeats the request once the player stands, so that one click on
/// a portrait, or one key, is enough.
/// </summary>
public sealed class SwitchAfterWalk : Component
{
    private System.Action? _request;

    // Read a frame early: the story layer may have stopped the walk or used the item by the time a request is seen here.
    private bool _wasWalkingEmptyHanded;

    public override void OnEnable() => EventManager.OnMenuElementClick += OnMenuElementClick;

    public override void OnDisable() => EventManager.OnMenuElementClick -= OnMenuElementClick;

    /// <summary>Notes a request that has just been made. It is repeated only if it has interrupted a walk.</summary>
    public void Remember(System.Action request) => _request = _wasWalkingEmptyHanded ? request : null;

    public override void OnLate()
    {
        CharState? state = KickStarter.player.OrNull()?.charState;
        _wasWalkingEmptyHanded = state == CharState.Move && KickStarter.runtimeInventory.SelectedItem is null;
        if (_request is not { } request || state == CharState.Decelerate)
            return;
        _request = null;
        if (state == CharState.Idle)
            request();
    }

    private void OnMenuElementClick(Menu menu, MenuElement element, int slot, int buttonPressed)
    {
        if (RuntimeMenu.playerButtons.Find(button => button.MenuButton == element) is { } portrait)
            Remember(() => RuntimeMenu.SwitchToPlayer(portrait.PlayerId));
    }
}

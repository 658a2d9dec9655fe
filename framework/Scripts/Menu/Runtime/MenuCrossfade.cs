namespace TLW;

/// <summary>Turns one menu on after the visible ones have faded out.</summary>
internal sealed class MenuCrossfade
{
    private Menu? _from;
    private Menu? _to;

    public void Begin(Menu target, Menu[] menus)
    {
        if (target.isLocked)
        {
            TLWDebug.Log($"Cannot crossfade to menu {target.title} as it is locked.");
            return;
        }
        if (target.IsEnabled())
            return;

        Cancel();
        foreach (Menu menu in menus)
        {
            if (menu.IsVisible())
                TurnOff(menu);
        }
        if (_from is null)
            target.TurnOn();
        else
            _to = target;
    }

    public void OnFadedOut(Menu menu)
    {
        if (menu != _from || _to is not { } target)
            return;
        Cancel();
        target.TurnOn();
    }

    /// <summary>A menu that comes back while it fades out has taken the place of the target.</summary>
    public void OnTurnedOn(Menu menu)
    {
        if (menu == _from)
            Cancel();
    }

    public void Cancel()
    {
        _from = null;
        _to = null;
    }

    private void TurnOff(Menu menu)
    {
        if (menu.appearType == AppearType.OnHotspot || !menu.HasTransition())
        {
            menu.ForceOff();
        }
        else if (menu.appearType == AppearType.DuringConversation && KickStarter.playerInput.IsInConversation())
        {
            TLWDebug.LogWarning($"Cannot turn off Menu '{menu.title}' as a Conversation is currently active.");
        }
        else
        {
            menu.TurnOff();

            // The appear rules of the others turn them on again, so that they never finish fading out.
            if (menu.IsFadingOut() && (menu.IsManualControlled() || menu.appearType == AppearType.OnInteraction))
                _from = menu;
        }
    }
}

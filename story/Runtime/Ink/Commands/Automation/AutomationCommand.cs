namespace Corvel;

/// <summary>
/// A command of an automation script, which does what the player would. It refuses what the player could not do at that moment,
/// and then makes the script wait until the sections that it has set off are over.
/// </summary>
public abstract class AutomationCommand : InkCommand
{
    static AutomationCommand() => GameRun.RegisterReset(() => OnAutomationCommand = null);

    /// <summary>Raised with the line of every automation command that has been bound in play.</summary>
    public static event Action<string>? OnAutomationCommand;

    protected static Player CurrentPlayer => PlayerUtils.CurrentPlayer;

    public static bool CheckIsCarryingItem(int itemId) =>
        PlayerUtils.CarriesItem(CurrentPlayer.ID, itemId)
        || KickStarter.saveSystem.GetItemsFromPlayer(CurrentPlayer.ID).Contains(itemId);

    protected static void Await(string description) => RuntimeGameState.AwaitedAutomationDescription = description;

    /// <summary>For an action whose sections start at once or after a walk. If it fails or starts none, nothing would ever end the wait.</summary>
    protected static void AwaitSectionsOf(System.Action action, string description)
    {
        action();
        bool hasEffect = RuntimeGameState.IsRunningInk || RuntimeHotspotInteraction.IsApproachingHotspot;
        RuntimeGameState.AwaitedAutomationDescription = hasEffect ? description : null;
    }

    /// <param name="what">What is being automated, such as <c>using item "Key"</c>.</param>
    protected static void RequireMenu(MenuName menu, string what)
    {
        if (!MenuUtils.IsShowing(MenuUtils.GetMenu(menu)))
            throw new InkException($"Can't automate {what} because the \"{menu}\" menu isn't showing");
    }

    protected static void RequireCarried(InvItem item, string playerLabel)
    {
        if (!CheckIsCarryingItem(item.id))
            throw new InkException($"Player {playerLabel} isn't carrying item \"{item.label}\"");
    }

    protected override void AfterBindInk()
    {
        base.AfterBindInk();
        if (App.IsPlaying)
            OnAutomationCommand?.Invoke(fullText);
    }
}

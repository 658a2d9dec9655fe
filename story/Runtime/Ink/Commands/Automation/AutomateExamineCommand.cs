/*
 * Examines an item through the same call chain each time: the menu and possession checks throw
 * before ExamineItem starts, so a refused line sets no wait for sections that would never run.
 */
namespace Corvel;

/// <summary><c>$_examine(item)</c> examines a carried item.</summary>
public sealed class AutomateExamineCommand : AutomationCommand
{
    public const string CommandName = "_examine";

    private InvItem _item = null!;

    protected override void BindInk() => _item = NextItem();

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        RequireMenu(MenuName.Inventory, $"examining item \"{_item.label}\"");
        RequireCarried(_item, CurrentPlayer.Name);
        AwaitSectionsOf(() => RuntimeHotspotInteraction.ExamineItem(_item), $"Examine \"{_item.label}\"");
        return defaultPauseTime;
    }
}

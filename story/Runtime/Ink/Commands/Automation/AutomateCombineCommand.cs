/*
 * Turns one script line into a combination of two carried items: RunInk checks the inventory menu,
 * possession of both and a stitch for the pair, and only then starts the combination and waits for
 * its sections.
 */
namespace Corvel;

/// <summary><c>$_combine(item, item)</c> combines two carried items.</summary>
public sealed class AutomateCombineCommand : AutomationCommand
{
    public const string CommandName = "_combine";

    private InvItem _first = null!;
    private InvItem _second = null!;

    protected override void BindInk()
    {
        _first = NextItem();
        _second = NextItem();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        RequireMenu(MenuName.Inventory, $"combining items \"{_first.label}\" and \"{_second.label}\"");
        RequireCarried(_first, $"\"{CurrentPlayer.Name}\"");
        RequireCarried(_second, $"\"{CurrentPlayer.Name}\"");
        // A pair without a stitch is refused here, so the combination never starts and no wait is
        // set.
        if (RuntimeHotspotInteraction.GetItemCombineStitchName(_first, _second) is null)
            throw new InkException($"Item \"{_first.label}\" cannot be combined with item {_second.label}");

        AwaitSectionsOf(() => _first.CombineWithItem(_second), $"Combine \"{_first.label}\" ({_second.label})");
        return defaultPauseTime;
    }
}

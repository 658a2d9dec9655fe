/*
 * Differs from the action that ends a situation only in its list name and labels; the base classes
 * do the running.
 */
namespace Corvel;

/// <summary>Runs the list that starts a situation.</summary>
public class ActionCustomSituationStart() : ActionCustomRunActionListBase(nameof(KnownActionList._SituationStart))
{
    public override ActionCategory Category => ActionCategory.Engine;
    public override string Title => "Situation start (Pellwick)";
    public override string Description => "Starts a 'situation' effecting camera zoom and menu visibility.";
}

/*
 * Supplies the list name and the labels, and inherits the running. Taking the name from the enum
 * member makes a misspelling fail to compile.
 */
namespace Corvel;

/// <summary>Runs the list that ends a situation.</summary>
public class ActionCustomSituationEnd() : ActionCustomRunActionListBase(nameof(KnownActionList._SituationEnd))
{
    public override ActionCategory Category => ActionCategory.Engine;
    public override string Title => "Situation end (Pellwick)";
    public override string Description => "Ends a 'situation' effecting camera zoom and menu visibility.";
}

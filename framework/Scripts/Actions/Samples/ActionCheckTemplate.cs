/*
 * Gives a fixed result: CheckCondition returns false whatever the state of the game, until a
 * condition is written there.
 */
namespace TLW;

/// <summary>A template for a new conditional action.</summary>
public class ActionCheckTemplate : ActionCheck
{
    public override ActionCategory Category => ActionCategory.Custom;
    public override string Title => "Check template";
    public override string Description => "This is a blank 'Check' Action template.";

    public override bool CheckCondition() => false;
}

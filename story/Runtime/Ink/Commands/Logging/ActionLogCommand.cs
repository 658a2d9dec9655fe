namespace Corvel;

/// <summary><c>$actionLog(text)</c> writes a comment into the action log.</summary>
public sealed class ActionLogCommand : LogCommand
{
    protected override void Write() => RuntimeAutomation.LogComment(message, false, false);
}

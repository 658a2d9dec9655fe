namespace Corvel;

/// <summary><c>$firstGameplayStarted()</c> ends the opening: the autosave slots are filled when the queued sections have ended.</summary>
public sealed class FirstGameplayStartedCommand : LogCommand
{
    protected override void Write() => RuntimeGameState.IsFirstGameplayStarted = true;
}

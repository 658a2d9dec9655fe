namespace Corvel;

/// <summary><c>$firstGameplayStarted()</c> ends the opening: the autosave slots are filled when the story next comes to rest.</summary>
public sealed class FirstGameplayStartedCommand : LogCommand
{
    protected override void Write() => RuntimeGameState.IsFirstGameplayStarted = true;
}

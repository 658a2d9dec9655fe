namespace Veskar;

/// <summary><c>$scare([player, [async]])</c> plays a player's scare animation.</summary>
public sealed class ScareCommand : PlayerTimelineCommand
{
    protected override void BindInk()
    {
        if (HasMoreParams)
            player = NextPlayer();
        BindPlayerTimeline("Scare");
    }
}

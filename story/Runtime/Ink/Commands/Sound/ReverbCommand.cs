namespace Corvel;

/// <summary><c>$reverb(zone)</c> enables a reverb zone in place of the scene's default one.</summary>
public sealed class ReverbCommand : InkCommand
{
    private ReverbZone _zone = null!;

    protected override void BindInk() => _zone = NextRequiredComponent<ReverbZone>();

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        _zone.Enabled = true;
        RuntimeGameState.DefaultReverbZone.OrNull()?.Enabled = false;
        return defaultPauseTime;
    }
}

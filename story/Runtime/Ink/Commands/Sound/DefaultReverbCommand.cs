/*
 * Collects the scene's ReverbZone components while binding, then at run time enables the one equal
 * to RuntimeGameState.DefaultReverbZone and disables the others in that list.
 */
namespace Corvel;

/// <summary><c>$defaultReverb()</c> leaves only the scene's default reverb zone enabled.</summary>
public sealed class DefaultReverbCommand : InkCommand
{
    private List<ReverbZone> _zones = [];

    protected override void BindInk() => _zones = Find.ComponentsInScene<ReverbZone>();

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        foreach (ReverbZone zone in _zones)
            zone.Enabled = zone == RuntimeGameState.DefaultReverbZone;
        return defaultPauseTime;
    }
}

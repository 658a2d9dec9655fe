/*
 * Ensures the helper components on the particle system while binding, then queues a TurnOn or
 * TurnOff message to its game object.
 */
namespace Corvel;

/// <summary><c>$particles(object, on|off)</c> starts or stops a particle system.</summary>
public sealed class ParticlesCommand : InkCommand
{
    private ParticleSystem _particles = null!;
    private bool _isOn;

    protected override void BindInk()
    {
        _particles = NextRequiredComponent<ParticleSystem>();
        // The reader may return none, hence the null-conditional calls; the on|off parameter is
        // read in either case.
        _particles?.EnsureComponent<RememberParticleSystem>();
        _particles?.EnsureComponent<ParticleSwitch>();
        _isOn = NextOnOff();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        ActionSendMessage action = ActionSendMessage.CreateNew(_particles.GameObject);
        action.messageToSend = _isOn ? MessageToSend.TurnOn : MessageToSend.TurnOff;
        return Queue(inkAction, action);
    }
}

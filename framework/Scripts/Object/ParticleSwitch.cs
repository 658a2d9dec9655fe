namespace TLW;

/// <summary>Lets the standard messages (TurnOn, TurnOff, Interact) control its object's particle system.</summary>
public class ParticleSwitch : Component
{
    public bool enableOnStart;

    public override void OnWake() => Switch(enableOnStart);

    public void TurnOn() => Switch(true);

    public void TurnOff() => Switch(false);

    public void Switch(bool turnOn)
    {
        if (turnOn)
            FindParticles()?.Play();
        else
            FindParticles()?.Stop();
    }

    public void Pause() => FindParticles()?.Pause();

    /// <summary>Emits one burst of as many particles as the system allows.</summary>
    public void Interact()
    {
        if (FindParticles() is { } particles)
            particles.Emit(particles.Limit);
    }

    private ParticleSystem? FindParticles()
    {
        ParticleSystem? particles = GameObject.Get<ParticleSystem>();
        if (particles is null)
            TLWDebug.LogWarning("No Particle System attached to Particle Switch!", this);
        return particles;
    }
}

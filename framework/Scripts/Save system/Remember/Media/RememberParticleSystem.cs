/*
 * Brings a particle system back by restarting it and advancing it to the saved time, since the
 * particles themselves are not saved. Without the component, the record says stopped at time 0.
 */
namespace TLW;

/// <summary>Saves whether a particle system is playing or paused, and its time.</summary>
public class RememberParticleSystem : Remember
{
    private ParticleSystem? Particles => GameObject.Get<ParticleSystem>();

    public override string SaveData() =>
        Write(
            new ParticleSystemData
            {
                isPlaying = Particles?.IsPlaying == true,
                isPaused = Particles?.IsPaused == true,
                currentTime = Particles?.Time ?? 0,
            }
        );

    public override void LoadData(string stringData)
    {
        if (Particles is not { } particles || Read<ParticleSystemData>(stringData) is not { } data)
            return;

        particles.Stop();
        particles.Clear();
        if (data.isPlaying || data.isPaused)
        {
            // A paused system is started too, so that it can be advanced to its saved time before
            // it is paused again.
            particles.Play();
            particles.Advance(data.currentTime);
        }
        if (data.isPaused)
            particles.Pause();
        // Set outside the block above, so that a stopped system gets its time back as well.
        particles.Time = data.currentTime;
    }
}

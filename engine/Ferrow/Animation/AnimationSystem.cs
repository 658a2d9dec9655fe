namespace Ferrow;

/// <summary>
/// Advances all animation by a frame: animators and clip players first, then timelines, whose tracks win over them, then
/// skeletons, which any of those may have started, and last particles and videos.
/// </summary>
internal sealed class AnimationSystem
{
    public ComponentSet<Animator> Animators { get; } = new();
    public ComponentSet<ClipPlayer> ClipPlayers { get; } = new();
    public ComponentSet<Director> Directors { get; } = new();
    public ComponentSet<SkeletonAnimation> Skeletons { get; } = new();
    public ComponentSet<ParticleSystem> Particles { get; } = new();
    public ComponentSet<VideoPlayer> Videos { get; } = new();

    public void Update()
    {
        Clock clock = GameRun.Current.Clock;
        foreach (Animator animator in Animators.Items)
            if (animator.IsOn)
                animator.Update(clock);
        foreach (ClipPlayer player in ClipPlayers.Items)
            if (player.IsOn)
                player.Update(clock);
        foreach (Director director in Directors.Items)
            if (director.IsOn)
                director.Update(clock);
        foreach (SkeletonAnimation skeleton in Skeletons.Items)
            if (skeleton.IsOn)
                skeleton.Update(clock);
        foreach (ParticleSystem particles in Particles.Items)
            particles.Update(clock);
        foreach (VideoPlayer video in Videos.Items)
            if (video.IsOn)
                video.Update(clock);
    }
}

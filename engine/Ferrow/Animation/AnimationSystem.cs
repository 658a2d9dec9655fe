namespace Ferrow;

/// <summary>Moves animators, then timelines, then skeletons on by a frame.</summary>
internal sealed class AnimationSystem
{
    public void Update() { }
}

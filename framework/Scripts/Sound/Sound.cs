namespace TLW;

/// <summary>A sound of the game, with the volume that the player has chosen for its kind.</summary>
public class Sound : Component
{
    public AudioSource? audioSource;
    public SoundType soundType;
    public bool playWhilePaused;
}

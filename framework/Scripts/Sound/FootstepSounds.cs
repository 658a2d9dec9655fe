namespace TLW;

public enum FootstepPlayMethod
{
    Automatically,
    ViaAnimationEvents,
}

/// <summary>Plays a character's footsteps, on a timer or from animation events, never the same clip twice in a row.</summary>
public class FootstepSounds : Component
{
    public List<AudioClip> footstepSounds = [];
    public List<AudioClip> runSounds = []; // none: the walking clips
    public Sound? soundToPlayFrom; // none: the object's own audio source
    public FootstepPlayMethod footstepPlayMethod = FootstepPlayMethod.ViaAnimationEvents;
    public Char? character; // none: the one on this object
    public bool doGroundedCheck;
    public bool doMovementCheck = true;

    // Random variation of each step
    public float pitchVariance;
    public float volumeVariance;

    // Seconds between steps that are played automatically
    public float walkSeparationTime = 0.5f;
    public float runSeparationTime = 0.25f;

    private AudioSource? _audioSource;
    private int _lastIndex;
    private float _delayTime;

    public override void OnWake()
    {
        _audioSource = soundToPlayFrom.OrNull()?.GameObject.Get<AudioSource>() ?? GameObject.Get<AudioSource>();
        character ??= GameObject.Get<Char>();
        _delayTime = walkSeparationTime / 2;
    }

    public override void OnUpdate()
    {
        if (footstepPlayMethod != FootstepPlayMethod.Automatically || !character.Alive())
            return;
        if (character.charState != CharState.Move || character.IsJumping)
        {
            _delayTime = walkSeparationTime / 2;
            return;
        }
        _delayTime -= Time.Delta;
        if (_delayTime > 0)
            return;
        _delayTime = character.isRunning ? runSeparationTime : walkSeparationTime;
        PlayFootstep();
    }

    /// <summary>Plays one step, unless a movement or ground check fails.</summary>
    public void PlayFootstep()
    {
        if (!_audioSource.Alive() || footstepSounds.Count == 0)
            return;

        Char? walker = character.OrNull();
        if (doMovementCheck && walker?.charState != CharState.Move)
            return;
        if (doGroundedCheck && walker?.IsGrounded(true) != true)
            return;
        Play(_audioSource, walker);
    }

    private void Play(AudioSource source, Char? walker)
    {
        bool isRunning = walker is { isRunning: true };
        List<AudioClip> sounds = isRunning && runSounds.Count > 0 ? runSounds : footstepSounds;
        int index = sounds.Count > 1 ? Chance.Int(0, sounds.Count - 1) : 0;
        if (index == _lastIndex)
            index = (index + 1) % sounds.Count;
        _lastIndex = index;

        if (pitchVariance > 0)
            source.Pitch = 1 + Chance.Float(-pitchVariance, pitchVariance);
        source.PlayOnce(sounds[index], volumeVariance > 0 ? 1 - Chance.Float(0, volumeVariance) : 1);
        EventManager.Call_OnPlayFootstepSound(walker, this, !isRunning, source, sounds[index]);
    }
}

namespace TLW;

/// <summary>The sounds that a character's steps make, one after the other and never the same twice in a row.</summary>
public class FootstepSounds : Component
{
    public List<AudioClip> footstepSounds = [];
    public List<AudioClip> runSounds = []; // none: as he walks
    public Sound? soundToPlayFrom; // none: the object's own audio source
    public FootstepPlayMethod footstepPlayMethod = FootstepPlayMethod.ViaAnimationEvents;
    public Char? character; // none: the one on this object
    public bool doGroundedCheck;
    public bool doMovementCheck = true;

    // How much each step differs from the others
    public float pitchVariance;
    public float volumeVariance;

    // Seconds between steps that are played automatically
    public float walkSeparationTime = 0.5f;
    public float runSeparationTime = 0.25f;

    private AudioSource? _audioSource;
    private int _lastIndex = -1;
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
        if (character.charState != CharState.Move || character.isJumping)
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

    /// <summary>Lets one step be heard, if he is taking any.</summary>
    public void PlayFootstep()
    {
        if (!_audioSource.Alive() || footstepSounds.Count == 0 || !character.Alive())
            return;
        if (doMovementCheck && character.charState != CharState.Move)
            return;
        if (doGroundedCheck && !character.IsGrounded(true))
            return;
        Play(character.isRunning && runSounds.Count > 0 ? runSounds : footstepSounds, _audioSource, character);
    }

    private void Play(List<AudioClip> sounds, AudioSource source, Char walker)
    {
        int index = sounds.Count > 1 ? Chance.Int(0, sounds.Count - 1) : 0;
        if (index == _lastIndex)
            index = (index + 1) % sounds.Count;
        _lastIndex = index;

        if (pitchVariance > 0)
            source.Pitch = 1 + Chance.Float(-pitchVariance, pitchVariance);
        source.PlayOnce(sounds[index], volumeVariance > 0 ? 1 - Chance.Float(0, volumeVariance) : 1);
        EventManager.Call_OnPlayFootstepSound(walker, this, !walker.isRunning, source, sounds[index]);
    }
}

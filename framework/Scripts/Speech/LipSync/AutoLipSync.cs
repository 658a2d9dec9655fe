namespace TLW;

/// <summary>A component of a quaternion.</summary>
public enum Coord
{
    W,
    X,
    Y,
    Z,
}

/// <summary>Opens a jaw bone by the loudness of the audio source on the same object.</summary>
public class AutoLipSync : Component
{
    public Transform? jawBone;
    public Coord coordinateToAffect;

    /// <summary>How quickly the jaw follows; its sign says which way it turns.</summary>
    public float rotationFactor = 10;

    /// <summary>Adds to the bone's animation instead of replacing it.</summary>
    public bool isAdditive = true;

    /// <summary>Changes of loudness up to this size are ignored.</summary>
    public float bin = 0.04f;

    /// <summary>Samples read each frame.</summary>
    public int width = 64;

    private float[] _samples = [];
    private float _volume;
    private float _output;
    private Quaternion _originalRotation;
    private AudioSource? _audioSource;
    private Char? _character;

    public override void OnWake()
    {
        _audioSource = GameObject.Get<AudioSource>();
        _character = GameObject.Get<Char>();
        _samples = new float[Math.Max(1, width)];
        _originalRotation = jawBone?.LocalRotation ?? Quaternion.Identity;
    }

    public override void OnLate()
    {
        _output = _audioSource is { IsPlaying: true } ? FollowLoudness(_audioSource) : 0;
        if (!jawBone.Alive() || (_character is not { isTalking: true } && Maths.Same(_output, 0)))
            return;

        Quaternion rotation = isAdditive ? jawBone.LocalRotation : _originalRotation;
        int index = coordinateToAffect == Coord.W ? 3 : (int)coordinateToAffect - 1; // stored as X, Y, Z, W
        rotation[index] += rotationFactor < 0 ? _output : -_output;
        jawBone.LocalRotation = Quaternion.Normalize(rotation);
    }

    private float FollowLoudness(AudioSource source)
    {
        source.ReadLast(_samples);
        float loudness = 0;
        foreach (float sample in _samples)
            loudness += MathF.Abs(sample) / _samples.Length;
        if (Options.GetSpeechVolume() > 0)
            loudness /= Options.GetSpeechVolume();

        float level = MathF.Abs(loudness - _volume) > bin ? loudness : _volume;
        _volume = Math.Clamp(2 * level, 0, 1) * 0.3f;
        return Maths.Lerp(_output, _volume, Time.Delta * MathF.Abs(rotationFactor));
    }
}

namespace Veskar;

/// <summary>Beside a source: lets something be heard now and then, never quite the same. A gull cries so as it circles.</summary>
public class NowAndThen : Component
{
    public List<AudioClip> sounds = [];

    // Seconds between two of them
    public float shortest = 9;
    public float longest = 32;

    private AudioSource? _source;

    public override void OnWake() => _source = GameObject.Get<AudioSource>();

    public override void OnReady() => Wait();

    private void Wait() => CallLater(Chance.Float(shortest, longest), Sound);

    private void Sound()
    {
        _source!.Pitch = Chance.Float(0.93f, 1.05f);
        _source.PlayOnce(sounds[Chance.Int(0, sounds.Count)], Chance.Float(0.5f, 1));
        Wait();
    }
}

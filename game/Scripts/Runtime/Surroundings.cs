namespace Veskar;

/// <summary>Beside a source: what one hears in a scene all the time. It comes in softly, and goes on for a moment when the scene has been left.</summary>
public class Surroundings : Component
{
    private const float FadeTime = 2;

    public float volume = 0.35f;

    private AudioSource? _source;
    private Scene? _scene;
    private bool _isLeft;

    public override void OnWake()
    {
        _scene = GameObject.Scene;
        _source = GameObject.Get<AudioSource>();
        _source!.Volume = 0;
        GameObject.MoveTo(Scenes.Kept);
    }

    public override void OnEnable() => Scenes.ActiveChanged += OnActiveChanged;

    public override void OnDisable() => Scenes.ActiveChanged -= OnActiveChanged;

    public override void OnUpdate()
    {
        float step = volume * Time.RealDelta / FadeTime;
        _source!.Volume = Math.Clamp(_source.Volume + (_isLeft ? -step : step), 0, volume);
        if (_isLeft && _source.Volume <= 0)
            GameObject.Destroy();
    }

    private void OnActiveChanged(Scene? oldScene, Scene newScene) => _isLeft = newScene != _scene;
}

/*
 * Resolves a Sound and its AudioSource while binding, then queues an ActionSound that plays or
 * stops it with the given fade.
 */
namespace Corvel;

/// <summary><c>$spatialSound(sound, [play|stop], [fadeSeconds], [async])</c> starts or stops a sound object of the scene.</summary>
public sealed class SoundSpatialCommand : InkCommand
{
    private Sound _sound = null!;
    private AudioSource _source = null!;
    private bool _isPlay;
    private float _fadeDuration;

    protected override void BindInk()
    {
        _sound = NextRequiredComponent<Sound>();
        // Without these two options the sound plays, with a fade of 0 seconds.
        _isPlay = NextPlayStop(throwOnFail: false) ?? true;
        _fadeDuration = NextFloat(throwOnFail: false) ?? 0;
        isAsync = NextAsync();
        if (_sound is not null)
        {
            _source = _sound.GameObject.Get<AudioSource>()
                ?? throw new InkObjectReferenceException($"Sound \"{_sound.Name}\" has no audio source");
        }
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        // Playing takes the clip and the looping flag from the scene's AudioSource when the
        // command runs; stopping needs only the sound and the fade.
        ActionSound action = _isPlay
            ? ActionSound.CreateNew_Play(_sound, _source.Clip, _fadeDuration, _source.IsLooping, waitUntilFinish: !isAsync)
            : ActionSound.CreateNew_Stop(_sound, _fadeDuration, waitUntilFinish: !isAsync);
        return Queue(inkAction, action);
    }
}

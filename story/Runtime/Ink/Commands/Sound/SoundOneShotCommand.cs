/*
 * Fills one ActionCustomSoundShot from the parameters while binding and queues that same object at
 * run time.
 */
namespace Corvel;

/// <summary><c>$oneshotSound(clip, [isUISound], [volume], [waitOffset], [async])</c> plays a clip once.</summary>
public sealed class SoundOneShotCommand : InkCommand
{
    private readonly ActionCustomSoundShot _shot = new();

    protected override void BindInk()
    {
        _shot.audioClip = NextAudioClipAsset();
        // An optional value that is left out keeps what the action object was created with, so the
        // defaults come from ActionCustomSoundShot.
        _shot.isUISound = NextBool(throwOnFail: false) ?? _shot.isUISound;
        _shot.relativeVolume = NextFloat(throwOnFail: false) ?? _shot.relativeVolume;
        _shot.waitTimeOffset = NextFloat(throwOnFail: false) ?? _shot.waitTimeOffset;
        isAsync = NextAsync();
        _shot.willWait = !isAsync;
    }

    protected override float RunInk(ActionCustomRunInk inkAction) => Queue(inkAction, _shot);
}

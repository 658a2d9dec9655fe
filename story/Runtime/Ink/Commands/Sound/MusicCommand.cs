/*
 * Reads an action, a track where the action needs one, a fade time and the async flag, then turns
 * them into a single ActionMusic that is queued on the story action. BindInk has to come first,
 * since RunInk works only from the fields that it fills.
 */
namespace Corvel;

/// <summary><c>$music(Play|Crossfade, track, seconds, [async])</c> or <c>$music(Stop|ResumeLastStopped, seconds, [async])</c>.</summary>
public sealed class MusicCommand : InkCommand
{
    private MusicAction _musicAction;
    private MusicStorage _track = null!;
    private float _transitionTime;

    protected override void BindInk()
    {
        _musicAction = NextEnum<MusicAction>();
        // Stop and ResumeLastStopped take no track, so their second parameter is already the time:
        // (Stop, 2) sets _transitionTime to 2 and leaves _track unset.
        if (_musicAction is MusicAction.Play or MusicAction.Crossfade)
            _track = NextMusicTrack();
        _transitionTime = NextFloat();
        isAsync = NextAsync();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        ActionMusic action = _musicAction switch
        {
            MusicAction.Play or MusicAction.Crossfade => ActionMusic.CreateNew_Play(
                _track.ID,
                loop: true,
                addToQueue: false,
                _transitionTime,
                doCrossfade: _musicAction == MusicAction.Crossfade,
                waitUntilFinish: !isAsync
            ),
            MusicAction.Stop => ActionMusic.CreateNew_Stop(_transitionTime, waitUntilFinish: !isAsync),
            MusicAction.ResumeLastStopped => ActionMusic.CreateNew_ResumeLastTrack(
                _transitionTime,
                doRestart: false,
                waitUntilFinish: !isAsync
            ),
            _ => throw new NotImplementedException($"Music action \"{_musicAction}\" not recognized"),
        };
        return Queue(inkAction, action);
    }
}

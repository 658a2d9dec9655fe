namespace Corvel;

/// <summary>
/// Switches a speaking character to its idle animation while its voice is silent, and back to talking when the sound returns.
/// It sits beside the speech audio source for the length of one speech. The engine mixes on the main thread, so the source's
/// output is read in the update and nothing is shared between threads.
/// </summary>
public sealed class AudioPauseListener : Component
{
    private const int BufferLength = 1024;

    /// <summary>Checks per second.</summary>
    public double rate = 5;

    /// <summary>The number of checks that are ignored while the voice starts.</summary>
    public int samplesToSkip = 3;

    private double _nextCheckTime;
    private int _skippedChecks;
    private bool _isSpeaking = true;

    public override void OnReady() => _nextCheckTime = Audio.Now;

    public override void OnUpdate()
    {
        if (!TakeDueCheck())
            return;
        bool isSounding = IsSounding();
        if (isSounding == _isSpeaking)
            return;
        _isSpeaking = isSounding;
        UpdateAnimation();
    }

    private bool TakeDueCheck()
    {
        bool isDue = false;
        while (_nextCheckTime <= Audio.Now)
        {
            _nextCheckTime += 1 / rate;
            if (_skippedChecks < samplesToSkip)
            {
                _skippedChecks++;
                return false;
            }
            isDue = true;
        }
        return isDue;
    }

    private bool IsSounding()
    {
        Span<float> buffer = stackalloc float[BufferLength];
        Find.Component<AudioSource>(GameObject).ReadLast(buffer);
        return buffer[BufferLength / 2] != 0;
    }

    private void UpdateAnimation()
    {
        Char character = GameObject.Get<Char>(Scope.Parents)
            ?? throw new InvalidOperationException($"The speech audio source \"{Name}\" does not belong to a character");
        SpineReAnimator reAnimator = CharacterUtils.GetSpineReAnimator(character, shouldInitialize: false);
        string clip = _isSpeaking ? character.talkAnimSprite : character.idleAnimSprite;
        string animationName = CharacterUtils.GetAnimationClipName(character, clip);
        if (animationName != reAnimator.lastAnimationName)
            reAnimator.PlayAnimation(animationName);
    }
}

namespace Corvel;

/// <summary>The story variables that the code reads or writes. A story must declare them.</summary>
public enum KnownInkVar
{
    PRE_RELEASE,
    DEV,
    _isTitleScreenInteractive,
    _isInHintSystem,
    _isGameHidden,
    _objective,
    _isSituation,
    _shouldDelayBeforeNextNarration,
    _skipNextStitch,
    _isGameCompleted,
    _act,
}

namespace Corvel;

/// <summary>The library action lists. The content's assets carry these names.</summary>
public enum KnownActionList
{
    _ChangeFootstepSounds,
    _OnEntranceTrigger,
    _OnGroundTrigger,
    _RunInkStitch,
    _RunInkStitchAutomation,
    _RuntimeInkList,
    _RuntimeInkListAutomation,
    _SituationEnd,
    _SituationStart,
    _RestartGame,
    _RestartDevGame,
    _CameraShake,
}

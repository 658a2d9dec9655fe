/*
 * Keeps two separate pieces of timeline state: a flag that pairs enter and exit notices, and a
 * head-turn target with its offset and weight. Entering and exiting raise their event only when
 * the flag changes, so a repeated call does nothing. The head-turn values are only stored here;
 * the IK pass reads them to place the look-at point.
 */
namespace TLW;

/// <summary>A timeline's control of the character, and the head turn that a head-turn track imposes.</summary>
public partial class Char
{
    private bool _isUnderTimelineControl;

    /// <summary>While it is set, the look-at IK follows it in place of the character's own head turning.</summary>
    public Transform? timelineHeadTurnTarget { get; private set; }

    /// <summary>In the target's local space.</summary>
    public Vector3 timelineHeadTurnTargetOffset { get; private set; }
    public float timelineHeadTurnWeight { get; private set; }

    /// <summary>
    /// A target destroyed in the meantime still counts, so that releasing it can clear the
    /// reference and raise the event.
    /// </summary>
    public bool timelineHeadTurnOverride => timelineHeadTurnTarget is not null;

    public void OnEnterTimeline(Director director, int trackIndex)
    {
        if (_isUnderTimelineControl)
            return;
        _isUnderTimelineControl = true;
        EventManager.Call_OnCharacterTimeline(this, director, trackIndex, true);
    }

    public void OnExitTimeline(Director director, int trackIndex)
    {
        if (!_isUnderTimelineControl)
            return;
        _isUnderTimelineControl = false;
        EventManager.Call_OnCharacterTimeline(this, director, trackIndex, false);
    }

    public void SetTimelineHeadTurnOverride(Transform? target, Vector3 targetOffset, float weight)
    {
        if (!target.Alive())
        {
            ReleaseTimelineHeadTurnOverride();
            return;
        }

        // Compared before the field is overwritten. Repeated calls with the same target refresh
        // the offset and weight without raising the event again.
        bool isNewTarget = target != timelineHeadTurnTarget;
        timelineHeadTurnTarget = target;
        timelineHeadTurnTargetOffset = targetOffset;
        timelineHeadTurnWeight = weight;
        if (isNewTarget)
            EventManager.Call_OnSetHeadTurnTarget(this, target, targetOffset, true);
        if (App.IsPlaying && animEngine is not { IKEnabled: true })
        {
            TLWDebug.LogWarning(
                $"Character {GetName(0)} will not be able to respond to the head-turning Timeline track because they do not have IK head-turning enabled.",
                this
            );
        }
    }

    public void ReleaseTimelineHeadTurnOverride()
    {
        if (!timelineHeadTurnOverride)
            return;
        // Cleared before the event, so handlers already see no override. The offset and weight
        // keep their last values.
        timelineHeadTurnTarget = null;
        EventManager.Call_OnClearHeadTurnTarget(this, true);
    }
}

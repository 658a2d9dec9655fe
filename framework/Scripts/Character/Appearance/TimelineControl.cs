/*
 * Records whether a timeline controls the character and which head target a track imposes, and
 * raises events when either changes. OverrideHead can be called repeatedly with new offsets and
 * weights, until ReleaseHead or a call without a living target ends it.
 */
namespace TLW;

/// <summary>A timeline's control of a character, and the head turn that a head-turn track imposes.</summary>
internal sealed class TimelineControl(Char character)
{
    public bool IsControlled { get; private set; }
    public Transform? HeadTarget { get; private set; }
    /// <summary>
    /// This and the weight keep their last values after a release, so they mean something only
    /// while HeadTarget is set.
    /// </summary>
    public Vector3 HeadTargetOffset { get; private set; }
    public float HeadWeight { get; private set; }

    public void SetControlled(bool isControlled, Director director, int trackIndex)
    {
        if (IsControlled == isControlled)
            return;
        IsControlled = isControlled;
        EventManager.Call_OnCharacterTimeline(character, director, trackIndex, isControlled);
    }

    public void OverrideHead(Transform? target, Vector3 offset, float weight)
    {
        if (!target.Alive())
        {
            ReleaseHead();
            return;
        }

        // Compared before the target is stored, so a mere change of offset or weight raises no
        // event.
        bool isNewTarget = target != HeadTarget;
        HeadTarget = target;
        HeadTargetOffset = offset;
        HeadWeight = weight;
        if (isNewTarget)
            EventManager.Call_OnSetHeadTurnTarget(character, target, offset, true);
        if (App.IsPlaying && character.animEngine is not { IKEnabled: true })
        {
            TLWDebug.LogWarning(
                $"Character {character.GetName(0)} will not be able to respond to the head-turning Timeline track because they do not have IK head-turning enabled.",
                character
            );
        }
    }

    public void ReleaseHead()
    {
        // Tests the reference alone, so a target that was destroyed meanwhile is still released
        // with its event.
        if (HeadTarget is null)
            return;
        HeadTarget = null;
        EventManager.Call_OnClearHeadTurnTarget(character, true);
    }
}

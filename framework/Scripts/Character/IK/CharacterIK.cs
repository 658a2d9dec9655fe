/*
 * Picks the look-at point for one IK pass, a living timeline target taking precedence over the
 * character's own head turning, then lets each hand's controller add its goal.
 */
namespace TLW;

/// <summary>Hands a character's look-at point and hand goals to its animator's inverse kinematics (IK) pass.</summary>
internal static class CharacterIK
{
    public static void SetGoals(Char character, Animator animator)
    {
        // The offset is converted on each pass, so the point follows a target that moves or
        // rotates.
        if (character.timelineHeadTurnTarget.OrNull() is { } target)
            LookAt(target.PointToWorld(character.timelineHeadTurnTargetOffset), character.timelineHeadTurnWeight);
        else if (character.ikHeadTurning)
            LookAt(character.CalculateIKHeadTurnPosition(), character.Head.Weight);

        character.LeftHandIKController.OnAnimatorIK(animator, Limb.LeftHand);
        character.RightHandIKController.OnAnimatorIK(animator, Limb.RightHand);

        void LookAt(Vector3 point, float weight) =>
            animator.LookAt(point, weight, character.bodyIKTurnFactor, character.headIKTurnFactor, character.eyesIKTurnFactor);
    }
}

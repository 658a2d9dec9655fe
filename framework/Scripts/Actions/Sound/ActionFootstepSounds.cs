/*
 * Swaps the clips of a FootstepSounds component. AssignValues finds the component, on the player
 * or through a reference, and Run then replaces one of its two lists, for walking or for running,
 * and leaves the other alone.
 */
namespace TLW;

/// <summary>Replaces a character's footstep sounds, as for another kind of ground.</summary>
public class ActionFootstepSounds : Action
{
    public FootstepSounds? footstepSounds;
    public int constantID;
    public int parameterID = -1;
    public bool isPlayer;
    public int playerID = -1;

    public FootstepSoundType footstepSoundType;
    /// <summary>
    /// Replaces the old list as a whole rather than adding to it, so an empty list leaves the
    /// character without clips of that type.
    /// </summary>
    public List<AudioClip> newSounds = [];

    protected FootstepSounds? runtimeFootstepSounds;

    public override ActionCategory Category => ActionCategory.Sound;
    public override string Title => "Change footsteps";
    public override string Description => "Replaces a character's footstep sounds.";

    public static ActionFootstepSounds CreateNew(
        FootstepSounds footstepSoundsToModify,
        FootstepSoundType footstepSoundType,
        List<AudioClip> newSounds
    ) =>
        new()
        {
            footstepSounds = footstepSoundsToModify,
            footstepSoundType = footstepSoundType,
            newSounds = newSounds,
        };

    /// <summary>
    /// For a player, parameterID supplies the player and the component is searched for among the
    /// children; constantID and footstepSounds are then ignored. If no player is found the result
    /// is null, which Run reports.
    /// </summary>
    public override void AssignValues(List<ActionParameter>? parameters) =>
        runtimeFootstepSounds = isPlayer
            ? AssignPlayer(playerID, parameters, parameterID)?.GameObject.Get<FootstepSounds>(Scope.Children)
            : AssignFile(parameters, parameterID, constantID, footstepSounds);

    public override float Run()
    {
        if (!runtimeFootstepSounds.Alive())
            LogWarning("No FootstepSounds component set.");
        else if (footstepSoundType == FootstepSoundType.Walk)
            runtimeFootstepSounds.footstepSounds = newSounds;
        else
            runtimeFootstepSounds.runSounds = newSounds;
        return 0;
    }
}

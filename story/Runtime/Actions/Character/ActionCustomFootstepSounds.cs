/*
 * Points the inherited footstep action at a sound component found by searching the children of the
 * chosen character.
 */
namespace Corvel;

/// <summary>Replaces the footstep sounds of a character, wherever among its children they are kept.</summary>
public class ActionCustomFootstepSounds : ActionFootstepSounds
{
    public override ActionCategory Category => ActionCategory.Custom;
    public override string Title => "_Change footsteps (Pellwick)";
    public override string Description =>
        "Allows for whoever the collider (param) to get its FootstepsSounds updated (NPC or Player). Neccessary only coz the FootstepsSounds component is not a direct child of the Char param";

    /// <summary>
    /// The lookup goes through Char first; if there is none, runtimeFootstepSounds is set to null
    /// rather than keeping its earlier value.
    /// </summary>
    public override void AssignValues(List<ActionParameter>? parameters) =>
        runtimeFootstepSounds = AssignFile<Char>(parameters, parameterID, constantID, null)
            .OrNull()
            ?.GameObject.Get<FootstepSounds>(Scope.Children);
}

namespace Corvel;

/// <summary>A command that acts on one character, who must be in the scene.</summary>
public abstract class CharacterCommand : InkCommand
{
    /// <summary>None only in a design-time check.</summary>
    protected CharacterInfo charInfo = null!;

    protected Char Character => charInfo.Character!;

    /// <summary>The story has locked this player's animations, and turning would break the pose.</summary>
    protected bool AreAnimationsLocked => charInfo.IsPlayer && RuntimeInk.CheckPlayerAnimsLocked(charInfo.PlayerId);

    /// <param name="isLeftOut">The line names no character, which means the current player.</param>
    protected void BindCharacter(bool isLeftOut = false) =>
        charInfo = isLeftOut ? FindCurrentPlayer(wasDefaulted: true) : NextCharacterInScene();

    /// <summary>Ends a walk that gets nowhere, for which the story would wait for ever.</summary>
    protected float QueueWalk(ActionCustomRunInk inkAction, params Action[] actions)
    {
        float wait = Queue(inkAction, actions);
        bool isStuck = Character.walkSpeedScale == 0 || Character.sortingMapScale == 0;
        if (isAsync || !isStuck || !Character.IsMovingAlongPath())
            return wait;
        Character.EndPath();
        throw new InkException($"\"{Character.Name}\" cannot walk with a speed or scale of 0");
    }
}

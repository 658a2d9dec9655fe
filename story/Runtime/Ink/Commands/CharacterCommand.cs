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
}

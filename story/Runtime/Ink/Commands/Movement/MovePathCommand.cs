namespace Corvel;

/// <summary><c>$movePath(character, path)</c> puts a character on a path's start and sets it going. The story does not wait.</summary>
public sealed class MovePathCommand : CharacterCommand
{
    private Paths _path = null!;

    protected override void BindInk()
    {
        BindCharacter();
        _path = NextRequiredComponent<Paths>();
    }

    protected override float RunInk(ActionCustomRunInk inkAction) =>
        Queue(inkAction, ActionCharMove.CreateNew_NewPath(Character, _path, teleportToStart: true));
}

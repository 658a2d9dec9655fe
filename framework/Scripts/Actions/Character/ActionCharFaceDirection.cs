/*
 * Gives a character a look vector worked out from a CharDirection. AssignValues has to resolve the
 * character and the direction first. Run then sets the vector on its first call and polls the turn
 * on later ones, while Skip sets it at once. A vector relative to the character is kept in
 * ResultOfRun, so that a Skip after Run ends at the same facing.
 */
namespace TLW;

/// <summary>Turns a character to one of eight directions.</summary>
public class ActionCharFaceDirection : Action
{
    public bool isPlayer;
    public int playerID = -1;
    public Char? charToMove;
    public int charToMoveID;
    public int charToMoveParameterID = -1;

    public CharDirection direction;
    public int directionParameterID = -1;
    public RelativeTo relativeTo;
    public bool isInstant;

    private Char? _character;

    public override ActionCategory Category => ActionCategory.Character;
    public override string Title => "Face direction";
    public override string Description => "Turns a character to a direction.";

    public static ActionCharFaceDirection CreateNew(
        Char characterToTurn,
        CharDirection directionToFace,
        RelativeTo relativeTo = RelativeTo.Camera,
        bool isInstant = false,
        bool waitUntilFinish = false
    ) =>
        new()
        {
            charToMove = characterToTurn,
            direction = directionToFace,
            relativeTo = relativeTo,
            isInstant = isInstant,
            willWait = waitUntilFinish,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        _character = isPlayer
            ? AssignPlayer(playerID, parameters, charToMoveParameterID)
            : AssignFile(parameters, charToMoveParameterID, charToMoveID, charToMove);
        // The parameter carries the direction as the number of a CharDirection member. The field
        // is both the fallback and the place where the result is stored.
        direction = (CharDirection)AssignInteger(parameters, directionParameterID, (int)direction);
    }

    public override float Run()
    {
        if (!_character.Alive())
            return StopWaiting();
        if (isRunning)
            return WaitWhile(_character.IsTurning());
        Turn(_character, FindLookVector(_character), isInstant);
        return isInstant ? StopWaiting() : WaitWhile(willWait);
    }

    public override void Skip()
    {
        // A turn relative to the character must not be added to one that has played already.
        if (_character.Alive())
            Turn(_character, ResultOfRun as Vector3? ?? FindLookVector(_character), atOnce: true);
    }

    private Vector3 FindLookVector(Char character)
    {
        if (relativeTo == RelativeTo.Camera)
            return TaleGame.GetCharLookVector(direction);
        Vector3 look = TaleGame.GetCharLookVector(direction, character);
        // Saved because the answer changes once the character has turned: a quarter turn from 0
        // degrees gives 90, but worked out again at 90 it would give 180. The camera case does not
        // pass the character in, so it can be worked out afresh.
        ResultOfRun = look;
        return look;
    }

    private void Turn(Char character, Vector3 look, bool atOnce)
    {
        // An instant turn leaves a walking character on its path; a gradual one ends the walk,
        // even when it is skipped.
        if (!isInstant && character.IsMovingAlongPath())
            character.EndPath();
        character.SetLookDirection(look, atOnce);
    }
}

/// <summary>What a direction is measured from: the screen, or the way the character faces.</summary>
public enum RelativeTo
{
    Camera,
    Character,
}

/*
 * Picks a sprite character's walk, run, talk or idle animation from the motion that the timeline
 * gives it. The shot holds the settings and creates the behaviour. In each frame the base class
 * finds the character and asks FindSetupError about it; only a null answer lets it call Animate
 * with the movement since the last frame.
 */
namespace TLW;

/// <summary>A timeline track that has a sprite-based character walk while it is moved, and idle or talk while it stands.</summary>
public class CharacterAnimation2DTrack : Track;

/// <summary>A clip of a <see cref="CharacterAnimation2DTrack"/>.</summary>
public class CharacterAnimation2DShot : CharacterAnimationShot
{
    /// <summary>Faces <see cref="charDirection"/> instead of the way it is moving.</summary>
    public bool forceDirection;
    public CharDirection charDirection = CharDirection.Down;
    public bool turnInstantly;
    public PathSpeed moveSpeed;

    public override ClipBehaviour Create(Director director) => new CharacterAnimation2DBehaviour(this);
}

internal sealed class CharacterAnimation2DBehaviour(CharacterAnimation2DShot shot) : CharacterAnimationBehaviour(shot)
{
    private readonly CharacterAnimation2DShot _shot = shot;

    /// <summary>
    /// The arms are tried in order, so the null check comes before those that need an engine, and
    /// only the first problem found is reported.
    /// </summary>
    protected override string? FindSetupError(Char character) =>
        character.GetAnimEngine() switch
        {
            null => $"The 2D character animation track requires that {character.Name}'s has an animation engine.",
            _ when character.turn2DCharactersIn3DSpace =>
                $"For the 2D character animation track to work, {character.Name}'s 'Turn root object in 3D?' must be unchecked.",
            { isSpriteBased: false } =>
                $"The 2D character animation track requires that {character.Name}'s animation is sprite-based.",
            _ => null,
        };

    protected override void Animate(Char character, Vector3? movement)
    {
        // A clip's first frame has no movement and counts as standing.
        Vector3 step = movement ?? Vector3.Zero;
        bool isMoving = !Maths.Same(step, Vector3.Zero);
        // In a 2D scene the step's Y becomes the look direction's Z: (1, 2, 0) gives (1, 0, 2).
        if (_shot.forceDirection)
            character.SetLookDirection(TaleGame.GetCharLookVector(_shot.charDirection), _shot.turnInstantly);
        else if (isMoving)
            character.SetLookDirection(SceneSettings.IsFerrow2D() ? new Vector3(step.X, 0, step.Y) : step, _shot.turnInstantly);

        // Not null here, as FindSetupError has ruled out a missing engine.
        AnimEngine engine = character.GetAnimEngine()!;
        if (isMoving && _shot.moveSpeed == PathSpeed.Run)
            engine.PlayRun();
        else if (isMoving)
            engine.PlayWalk();
        else if (character.isTalking)
            engine.PlayTalk();
        else
            engine.PlayIdle();
    }
}

namespace TLW;

/// <summary>A timeline track that drives a character's speed and turn animator parameters from the way it is moved.</summary>
public class CharacterAnimation3DTrack : Track;

/// <summary>
/// A clip of a <see cref="CharacterAnimation3DTrack"/>. Unlike <see cref="Char.turnFloat"/>, its turn value is positive to the
/// left; a negative <see cref="turnScaleFactor"/> reverses that.
/// </summary>
public class CharacterAnimation3DShot : CharacterAnimationShot
{
    public float moveScaleFactor = 1;
    public float turnScaleFactor = 1;

    public override ClipBehaviour Create(Director director) =>
        new CharacterAnimation3DBehaviour(this, moveScaleFactor * 0.5f, turnScaleFactor * 0.02f);
}

internal sealed class CharacterAnimation3DBehaviour(CharacterAnimation3DShot shot, float moveScale, float turnScale)
    : CharacterAnimationBehaviour(shot)
{
    private const float EasingSpeed = 5;
    private const float LargestStep = 0.4f;
    private const float SmallestValue = 0.0003f;

    private Vector3 _lastFrameForward;

    protected override string? FindSetupError(Char character) =>
        character.GetAnimator() is { MovesRoot: true }
            ? $"The Character Animation 3D Track is not intended for characters that use Root Motion - its effects wil be disabled for {character.Name}"
            : null;

    protected override void Animate(Char character, Vector3? movement)
    {
        // With its old look direction the character would work against the timeline's rotation, and turn back afterwards.
        if (movement is null)
            character.Turning.LookDirection = Vector3.Zero;

        Vector3 forward = character.Transform.Forward;
        if (movement is { } step && Time.Delta > 0 && character.GetAnimator() is { } animator)
        {
            Ease(animator.Find(character.moveSpeedParameter), moveScale * Vector3.Dot(step / Time.Delta, forward));
            float turnSpeed = Maths.SignedAngle(forward, _lastFrameForward, Vector3.UnitY) / Time.Delta;
            Ease(animator.Find(character.turnParameter), turnScale * turnSpeed);
        }
        _lastFrameForward = forward;
    }

    private static void Ease(AnimatorParameter? parameter, float target)
    {
        if (parameter is null)
            return;
        float current = parameter.Float;
        float value = Math.Clamp(
            Maths.Lerp(current, target, EasingSpeed * Time.Delta),
            current - LargestStep,
            current + LargestStep
        );
        parameter.Float = MathF.Abs(value) < SmallestValue ? 0 : value;
    }
}

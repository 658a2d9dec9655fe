using Corvel;

namespace Veskar;

/// <summary>Animates the friends like all flat characters, has their feet keep pace with them, and turns their faces to what they look at.</summary>
public class AnimEngine_Friend : AnimEngine_SpritesFerrow
{
    /// <summary>How many pixels a face slides over the head for a turn of 60 degrees.</summary>
    private const float Aside = 7;
    private const float Up = 3;

    /// <summary>Whoever sets out slowly still lifts his feet.</summary>
    private const float SlowestStep = 0.5f;

    /// <summary>The share of a walk at which one foot passes the other.</summary>
    private const float MidStep = 0.25f;

    private readonly List<SkeletonAnimation> _views = [];
    private SpineReAnimator? _reAnimator;
    private SkeletonEntry? _standing;

    public override void Declare(Char newCharacter)
    {
        base.Declare(newCharacter);
        _views.Clear();
        newCharacter.GameObject.GetAll(_views, Scope.AllChildren);
        _reAnimator = newCharacter.GameObject.Get<SpineReAnimator>(Scope.Children);
    }

    public override void PlayIdle()
    {
        base.PlayIdle();
        _standing = _reAnimator?.activeAnimationInfo?.Animation.Entry;
    }

    public override void PlayWalk()
    {
        base.PlayWalk();
        KeepPace(1);
    }

    public override void PlayRun()
    {
        base.PlayRun();
        if (character is { } friend)
            KeepPace(friend.runSpeedScale / friend.walkSpeedScale);
    }

    public override void TurnHead(Vector2 angles)
    {
        base.TurnHead(angles);
        if (character is null)
            return;

        // Seen from the front, what is on his left lies on the right of the picture.
        float aside = character.GetSpriteDirectionSuffix(ignoreFrameFlipping: true) switch
        {
            "D" => -angles.X,
            "R" => -angles.X / 2,
            "L" => angles.X / 2,
            _ => 0,
        };
        Vector2 shift = new(Math.Clamp(aside, -1, 1) * Aside, Math.Clamp(angles.Y, -1, 1) * Up);
        foreach (SkeletonAnimation view in _views)
            view.Shift("face", shift);
    }

    /// <summary>Steps are drawn for his full speed: feet that went on as fast while he sets out, or is steered gently, would slide.</summary>
    private void KeepPace(float fullSpeed)
    {
        if (_reAnimator?.activeAnimationInfo is not { Animation.Entry: { } steps } info || steps == _standing)
            return;
        steps.Speed = info.TimeScale * Math.Clamp(character!.moveSpeed / fullSpeed, SlowestStep, 1);

        // Whoever stood has his feet together, as they are in the middle of a step.
        if (_standing != null)
            steps.Time = info.Duration * MidStep;
        _standing = null;
    }
}

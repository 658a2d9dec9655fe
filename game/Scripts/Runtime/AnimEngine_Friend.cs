namespace Veskar;

/// <summary>Animates the friends like all flat characters, and turns their faces to what they look at.</summary>
public class AnimEngine_Friend : AnimEngine_SpritesFerrow
{
    /// <summary>How many pixels a face slides over the head for a turn of 60 degrees.</summary>
    private const float Aside = 7;
    private const float Up = 3;

    private readonly List<SkeletonAnimation> _views = [];

    public override void Declare(Char newCharacter)
    {
        base.Declare(newCharacter);
        _views.Clear();
        newCharacter.GameObject.GetAll(_views, Scope.AllChildren);
    }

    public override void TurnHead(Vector2 angles)
    {
        base.TurnHead(angles);
        if (character is null) return;

        // Seen from the front, what is on his left lies on the right of the picture.
        float aside = character.GetSpriteDirectionSuffix(ignoreFrameFlipping: true) switch
        {
            "D" => -angles.X,
            "R" => -angles.X / 2,
            "L" => angles.X / 2,
            _ => 0,
        };
        Vector2 shift = new(Math.Clamp(aside, -1, 1) * Aside, Math.Clamp(angles.Y, -1, 1) * Up);
        foreach (SkeletonAnimation view in _views) view.Shift("face", shift);
    }
}

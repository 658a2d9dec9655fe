namespace TLW.Tests;

/// <summary>An animation engine for a 2D character that records only the head.</summary>
public class HeadWatcher : AnimEngine
{
    public Vector2 Angles { get; private set; }

    public override void Declare(Char newCharacter)
    {
        base.Declare(newCharacter);
        isSpriteBased = true;
        updateHeadAlways = true;
    }

    public override void TurnHead(Vector2 angles) => Angles = angles;
}

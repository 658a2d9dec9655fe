namespace TLW;

/// <summary>What animates a character or an object: one class for each, named after it.</summary>
public enum AnimationEngine
{
    Legacy,
    Sprites2DToolkit,
    SpritesFerrow,
    Motivo,
    SpritesFerrowComplex,
    Custom,
}

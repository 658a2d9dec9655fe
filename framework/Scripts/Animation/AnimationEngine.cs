namespace TLW;

/// <summary>The animation engine of a character or object; each value has a class named after it.</summary>
public enum AnimationEngine
{
    Legacy,
    Sprites2DToolkit,
    SpritesFerrow,
    Motivo,
    SpritesFerrowComplex,
    Custom,
}

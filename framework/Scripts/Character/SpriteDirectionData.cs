namespace TLW;

/// <summary>Which directions a flat character has been drawn in.</summary>
public class SpriteDirectionData
{
}

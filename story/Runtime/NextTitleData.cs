namespace Corvel;

/// <summary>How the next title card is drawn.</summary>
public sealed record NextTitleData(Sprite? Sprite, float? FontSize);

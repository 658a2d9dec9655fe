namespace Ferrow;

/// <summary>A text file of the game's content, or a text made in code to stand in for one.</summary>
public sealed class TextAsset(string text) : FerrowObject
{
    /// <summary>The whole text.</summary>
    public string Text { get; } = text;
}

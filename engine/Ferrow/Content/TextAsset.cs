namespace Ferrow;

/// <summary>A text file of the game's content.</summary>
public sealed class TextAsset : FerrowObject
{
    internal TextAsset(string text) => Text = text;

    public string Text { get; }
}

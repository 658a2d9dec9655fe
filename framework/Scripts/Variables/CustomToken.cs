namespace TLW;

/// <summary>A text that code has set for the token "[token:ID]".</summary>
public record struct CustomToken(int ID, string replacementText)
{
    /// <summary>The text, escaped for a save text.</summary>
    public readonly string GetSafeReplacementText() => TaleGame.PrepareStringForSaving(replacementText);

    public void SetSafeReplacementText(string? safeText) => replacementText = TaleGame.PrepareStringForLoading(safeText);
}

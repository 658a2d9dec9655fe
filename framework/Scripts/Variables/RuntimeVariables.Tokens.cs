/*
 * Keeps replacement texts by ID, puts them into text in place of their "[token:ID]" marks, and
 * converts the list to save text and back.
 */
namespace TLW;

/// <summary>The text tokens that a game's own scripts supply.</summary>
public partial class RuntimeVariables
{
    private readonly List<CustomToken> _customTokens = [];

    /// <summary>The keys of the "[key:value]" tokens whose text a script supplies through an event.</summary>
    public string[] TextEventTokenKeys { get; set; } = [];

    public void SetCustomToken(int ID, string replacementText)
    {
        // Removing the earlier entry keeps one token per ID. The new one goes to the end, so it is
        // also applied last.
        int earlier = _customTokens.FindIndex(token => token.ID == ID);
        if (earlier >= 0)
            _customTokens.RemoveAt(earlier);
        _customTokens.Add(new(ID, replacementText));
    }

    public void ClearCustomTokens() => _customTokens.Clear();

    public string ConvertCustomTokens(string text)
    {
        if (!text.Contains("[token:"))
            return text;
        // Each pass works on the result of the one before, so a replacement that itself contains
        // "[token:5]" is expanded if token 5 comes later in the list.
        foreach (CustomToken token in _customTokens)
            text = text.Replace($"[token:{SaveText.Of(token.ID)}]", token.replacementText);
        return text;
    }

    /// <summary>The tokens as the save text "ID:text|ID:text".</summary>
    public string GetCustomTokensAsString() =>
        string.Join('|', _customTokens.Select(token => $"{SaveText.Of(token.ID)}:{token.GetSafeReplacementText()}"));

    public void AssignCustomTokensFromString(string? tokenData)
    {
        // Null or empty data returns before the clear, so the present tokens stay.
        if (string.IsNullOrEmpty(tokenData))
            return;

        _customTokens.Clear();
        foreach (string record in tokenData.Split('|'))
        {
            string[] fields = record.Split(':');
            CustomToken token = new(SaveText.Int(fields[0]), "");
            token.SetSafeReplacementText(fields.ElementAtOrDefault(1));
            _customTokens.Add(token);
        }
    }
}

namespace Corvel;

/// <summary>The syntax that <c>CONST</c> and <c>LIST</c> lines share: a keyword, a name, "=" and a value.</summary>
internal static class InkDeclaration
{
    public static bool IsMatch(string? line, string keyword) =>
        line is not null && line.StartsWith(keyword, StringComparison.Ordinal);

    public static (string Name, string Value) Split(string line, string keyword)
    {
        string text = line.Trim();
        if (
            IsMatch(text, keyword)
            && text[keyword.Length..].Split('=', 2, StringSplitOptions.TrimEntries) is [var name, var value]
        )
            return (name, value);
        throw new InkParseException($"Invalid declaration \"{text}\" - expected \"{keyword} name = value\"");
    }
}

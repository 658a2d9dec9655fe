using System.Text.RegularExpressions;

namespace Corvel;

/// <summary>
/// A command line: <c>$keyword(parameters)</c>, or a pause line that starts with <c>&lt;&lt;</c>. A new command derives from
/// this class, reads its parameters in <c>BindInk</c>, acts in <c>RunInk</c> and gets a row in <see cref="CommandKeywords"/>.
/// </summary>
public abstract class InkCommand : InkToken
{
    private const string Prefix = LibraryConstants.Ink_CommandPrefix;
    private const string PausePrefix = LibraryConstants.Ink_AwaitCommandPrefix;

    public static bool IsMatch(string? line)
    {
        ReadOnlySpan<char> text = line.AsSpan().TrimStart();
        return text.StartsWith(Prefix) || text.StartsWith(PausePrefix);
    }

    /// <summary>Makes the unbound command of a line.</summary>
    public static new InkCommand Parse(string fullText, InkPath? inkPath, InkProcessingInfo? lineInfo = null)
    {
        string line = fullText.Trim();
        (string keyword, string? parametersText) = SplitLine(line);
        InkCommand command = CommandKeywords.Create(keyword);
        command.fullText = line;
        command.inkPath = inkPath;
        command.tokenName = keyword;
        command.parametersText = parametersText;
        command.parameters = string.IsNullOrWhiteSpace(parametersText) ? [] : SplitParameters(parametersText);
        command.ProcessingInfo = lineInfo;
        return command;
    }

    private static (string Keyword, string? ParametersText) SplitLine(string line)
    {
        if (line.StartsWith(PausePrefix, StringComparison.Ordinal))
            return (PausePrefix, null);
        if (!line.StartsWith(Prefix, StringComparison.Ordinal))
            throw new InkParseException($"Invalid command \"{line}\" - no recognized prefix");

        string rest = line[Prefix.Length..].Trim();
        if (rest.Length == 0)
            throw new InkParseException("Empty command text");
        int open = rest.IndexOf('(');
        if (open < 0)
            throw new InkParseException($"Invalid command \"{rest}\" - no starting parenthesis found");
        int close = rest.LastIndexOf(')');
        if (close < open)
            throw new InkParseException($"Invalid command \"{rest}\" - no closing parenthesis found");
        if (Regex.IsMatch(rest, @"\) \$\w+\("))
            throw new InkParseException($"Invalid command \"{rest}\" - each command needs a line of its own");
        return (rest[..open].Trim(), rest[(open + 1)..close]);
    }

    /// <summary>Splits at every comma that an even number of quotes follows: at those outside of quoted text.</summary>
    private static string[] SplitParameters(string text)
    {
        List<string> pieces = [];
        int quotesAhead = text.AsSpan().Count('"');
        int start = 0;
        for (int i = 0; i <= text.Length; i++)
        {
            if (i == text.Length || (text[i] == ',' && quotesAhead % 2 == 0))
            {
                pieces.Add(text[start..i].Trim().RemoveQuotes(throwOnNoQuotes: false));
                start = i + 1;
            }
            else if (text[i] == '"')
            {
                quotesAhead--;
            }
        }
        return [.. pieces];
    }
}

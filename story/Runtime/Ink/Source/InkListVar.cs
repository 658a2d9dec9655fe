/*
 * Reads a line such as LIST doors = (open), shut into the name doors and the values open and shut,
 * with InkDeclaration splitting name from items.
 */
namespace Corvel;

/// <summary>A <c>LIST</c> line of the story's source.</summary>
public sealed class InkListVar : InkLine
{
    private const string Keyword = "LIST";

    public string name = "";
    public string[] values = [];

    public static bool IsMatch(string? line) => InkDeclaration.IsMatch(line, Keyword);

    public static new InkListVar Parse(string fullText, InkPath? inkPath, InkProcessingInfo? processingInfo = null)
    {
        if (string.IsNullOrWhiteSpace(fullText))
            throw new InkParseException("Empty list var line");
        (string name, string items) = InkDeclaration.Split(fullText, Keyword);
        // Brackets go before the split, so which items were bracketed is not kept. With nothing
        // after "=", values holds one empty string, not zero elements.
        return new InkListVar
        {
            name = name,
            values = items.Replace("(", "").Replace(")", "").Replace(" ", "").Split(','),
            fullText = fullText,
            inkPath = inkPath,
            ProcessingInfo = processingInfo,
        };
    }
}

using System.Text;

namespace TLW;

/// <summary>Reads and writes tables of text as comma-separated lines, the first of them the header.</summary>
public static class CSVReader
{
    /// <summary>
    /// The table as [column, row], with one spare empty column and row; null for a text without rows. The header sets the number
    /// of columns: extra cells in a row are dropped, missing ones are reported.
    /// </summary>
    public static string?[,]? SplitCsvGrid(string csvText)
    {
        List<List<string>> rows = [];
        foreach (string line in csvText.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries))
            rows.Add(SplitLine(line));
        if (rows.Count == 0)
            return null;

        int columns = rows[0].Count;
        var grid = new string?[columns + 1, rows.Count + 1];
        for (int y = 0; y < rows.Count; y++)
        {
            List<string> row = rows[y];
            for (int x = 0; x < columns; x++)
            {
                if (x < row.Count)
                    grid[x, y] = row[x];
                else
                    Log.Warning(
                        $"Error importing file row: {y}, line ID: {row[0]} - its column count ({row.Count}) differs from the header + ({columns}). Skipping."
                    );
            }
        }
        return grid;
    }

    public static string CreateCSVGrid(IEnumerable<string[]> contents)
    {
        StringBuilder text = new();
        foreach (string[] row in contents)
            text.AppendJoin(',', row.Select(Quoted)).Append('\n');
        return text.ToString();
    }

    /// <summary>A comma separates only outside quotes, that is, when an even number of quotes follows it.</summary>
    private static List<string> SplitLine(string line)
    {
        List<string> fields = [];
        int quotesAhead = line.Count(c => c == '"');
        int start = 0;
        for (int i = 0; i < line.Length; i++)
        {
            if (line[i] == '"')
                quotesAhead--;
            if (line[i] != ',' || quotesAhead % 2 != 0)
                continue;
            fields.Add(Unquoted(line[start..i]));
            start = i + 1;
        }
        fields.Add(Unquoted(line[start..]));
        return fields;
    }

    private static string Unquoted(string field)
    {
        if (field == "\"")
            return "";
        bool isQuoted = field.StartsWith('"') && field.EndsWith('"');
        return isQuoted ? field[1..^1].Replace("\"\"", "\"") : field;
    }

    private static string Quoted(string field) =>
        field.AsSpan().ContainsAny(",\"\r\n") ? $"\"{field.Replace("\"", "\"\"")}\"" : field;
}

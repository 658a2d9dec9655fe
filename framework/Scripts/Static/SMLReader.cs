/*
 * Turns workbook XML into one text grid, and lists of rows back into workbook XML. When reading,
 * Read deserializes the text, CollectRows joins the sheets under the first header, and ToGrid
 * checks the widths and swaps the axes. When writing, Split cuts long sheets into parts and
 * WriteSheet appends them to one StringBuilder. The layouts differ: writing takes rows of cells,
 * reading returns a grid indexed by column first.
 */
using System.Text;
using System.Xml;
using System.Xml.Serialization;

namespace TLW;

/// <summary>Reads and writes tables of text as XML spreadsheet workbooks. Every sheet begins with the same header row.</summary>
public static class SMLReader
{
    /// <summary>
    /// Leaves the Workbook element open, so CreateXMLGrid has to append the end tag. It also
    /// declares the ss prefix that WriteSheet uses.
    /// </summary>
    private const string FileStart = """
        <?xml version="1.0" encoding="utf-8"?><?mso-application progid="Excel.Sheet"?>
        <Workbook xmlns:o="urn:schemas-microsoft-com:office:office" xmlns:x="urn:schemas-microsoft-com:office:excel" xmlns:ss="urn:schemas-microsoft-com:office:spreadsheet" xmlns="urn:schemas-microsoft-com:office:spreadsheet" xmlns:x2="urn:schemas-microsoft-com:office:excel2" xmlns:html="http://www.w3.org/TR/REC-html40" xmlns:dt="uuid:C2F41010-65B3-11d1-A29F-00AA00C14882">
        """;

    /// <summary>All sheets as one table [column, row]; null, with a warning, when the text is no such workbook.</summary>
    public static string[,]? SplitXMLGrid(string xmlText)
    {
        try
        {
            // A workbook without worksheets gives an empty 0 by 0 grid, but one whose sheets have
            // no rows makes ToGrid throw and so ends as null.
            return Read(xmlText).Worksheets is [_, ..] worksheets ? ToGrid(CollectRows(worksheets)) : new string[0, 0];
        }
        catch (Exception exception) when (exception is InvalidOperationException or InvalidDataException)
        {
            // The serializer wraps a parse error in an exception that tells little more than the
            // position, so the inner message is preferred. The exceptions thrown by this class
            // have no inner one.
            TLWDebug.LogWarning($"Error importing XML file, exception: {exception.InnerException?.Message ?? exception.Message}");
            return null;
        }
    }

    public static string CreateXMLGrid(List<string[]> contents, int maxRows = 0) => CreateXMLGrid([contents], maxRows);

    /// <summary>A sheet longer than <paramref name="maxRows"/> (0 or 1: no limit) continues in further sheets.</summary>
    public static string CreateXMLGrid(List<List<string[]>> sheets, int maxRows)
    {
        StringBuilder text = new(FileStart);
        // Counts across all sheets, so that names stay unique: two sheets of two parts each become
        // Sheet1 to Sheet4.
        int number = 0;
        foreach (List<string[]> sheet in sheets)
        foreach (List<string[]> part in Split(sheet, maxRows))
            WriteSheet(text, part, ++number);
        return text.Append("</Workbook>\n").ToString();
    }

    private static WorkbookXml Read(string xmlText)
    {
        // Spreadsheet programs differ in where they write the "ss" prefix and whether they declare it, so it is stripped or read
        // as plain text.
        string plain = xmlText.Replace("<ss:", "<").Replace("</ss:", "</");
        using XmlTextReader reader = new(new StringReader(plain)) { Namespaces = false, DtdProcessing = DtdProcessing.Prohibit };
        // A DTD makes the reader throw, which the serializer turns into an
        // InvalidOperationException, so SplitXMLGrid returns null for such a text.
        return (WorkbookXml)new XmlSerializer(typeof(WorkbookXml)).Deserialize(reader)!;
    }

    private static List<string[]> CollectRows(WorkbookXml.WorksheetXml[] worksheets)
    {
        List<string[]> rows = [];
        foreach (WorkbookXml.WorksheetXml worksheet in worksheets)
        {
            // The header row is skipped once rows have been collected: sheets of 3 and 4 rows give
            // 3 + 3 = 6. Each sheet's own first row sets the width for its rows.
            WorkbookXml.RowXml[] sheet = worksheet.Table.Rows ?? [];
            for (int y = rows.Count == 0 ? 0 : 1; y < sheet.Length; y++)
                rows.Add(ReadRow(sheet[y].Cells ?? [], columns: sheet[0].Cells?.Length ?? 0));
        }
        return rows;
    }

    private static string[] ReadRow(WorkbookXml.CellXml[] cells, int columns)
    {
        // Surplus cells are cut off but missing ones are an error: with 3 columns, a row of 5
        // keeps its first 3 and a row of 2 throws.
        if (cells.Length < columns)
            throw new InvalidDataException($"a row has {cells.Length} cells instead of {columns}");
        var texts = new string[columns];
        // The XML parser has already decoded entities once, so this only changes those still left,
        // as in text that was escaped twice.
        for (int x = 0; x < columns; x++)
            texts[x] = cells[x].Data.Replace("&lt;", "<").Replace("&gt;", ">");
        return texts;
    }

    private static string[,] ToGrid(List<string[]> rows)
    {
        if (rows.Count == 0)
            throw new InvalidDataException("it has no rows");
        var grid = new string[rows[0].Length, rows.Count];
        for (int y = 0; y < rows.Count; y++)
        {
            // A later sheet may be narrower than the first, and its missing cells stay null. A
            // wider one would overrun the grid.
            if (rows[y].Length > rows[0].Length)
                throw new InvalidDataException($"row {y} is wider than the first");
            for (int x = 0; x < rows[y].Length; x++)
                grid[x, y] = rows[y][x];
        }
        return grid;
    }

    private static IEnumerable<List<string[]>> Split(List<string[]> sheet, int maxRows)
    {
        // The header takes one row of each part, so a limit of 1 would leave no room for data.
        // With a limit of 3, a header and 5 data rows become parts of 3, 3 and 2 rows.
        if (maxRows <= 1 || sheet.Count <= maxRows)
            return [sheet];
        string[] header = sheet[0];
        return sheet.Skip(1).Chunk(maxRows - 1).Select(rows => (List<string[]>)[header, .. rows]);
    }

    private static void WriteSheet(StringBuilder text, List<string[]> rows, int number)
    {
        // The first row sets the width: the others need at least as many cells, and further ones
        // are not written.
        int columns = rows.Count == 0 ? 0 : rows[0].Length;
        text.Append($"<Worksheet ss:Name=\"Sheet{number}\">\n<ss:Names />\n")
            .Append(
                $"<ss:Table ss:DefaultRowHeight=\"12.75\" ss:DefaultColumnWidth=\"66\" ss:ExpandedRowCount=\"{rows.Count}\" ss:ExpandedColumnCount=\"{columns}\">\n"
            );
        for (int y = 0; y < rows.Count; y++)
        {
            text.Append($"<Row ss:Index=\"{y + 1}\">\n");
            for (int x = 0; x < columns; x++)
                text.Append($"<Cell><Data ss:Type=\"String\">{Escaped(rows[y][x])}</Data></Cell>\n");
            text.Append("</Row>\n");
        }
        text.Append("</ss:Table>\n</Worksheet>\n");
    }

    /// <summary>
    /// The ampersand has to be replaced first, or those of the new entities would be escaped again.
    /// </summary>
    private static string Escaped(string text) => text.Replace("&", "&amp;").Replace("<", "&lt;").Replace(">", "&gt;");
}

/*
 * Checks that tables survive being written as CSV or as an XML workbook and read back. Grids are
 * indexed by column, then row. The two readers differ in size: the CSV grid has a spare column and
 * row at the end, the XML grid fits exactly.
 */
namespace TLW.Tests;

public class TableTests
{
    [Fact]
    public void Commas_and_quotes_inside_fields_survive_a_csv_file()
    {
        string[] row = ["plain", "b,c", "say \"hi\"", ""];
        string text = CSVReader.CreateCSVGrid([
            ["ID", "A", "B", "C"],
            row,
        ]);

        // Only fields with a comma or a quote are quoted, and inner quotes are doubled.
        Assert.Equal("ID,A,B,C\nplain,\"b,c\",\"say \"\"hi\"\"\",\n", text);
        // The writer must not escape the caller's row in place.
        Assert.Equal("b,c", row[1]);
        string?[,] grid = CSVReader.SplitCsvGrid(text)!;
        Assert.Equal((5, 3), (grid.GetLength(0), grid.GetLength(1)));
        Assert.Equal(row, Enumerable.Range(0, 4).Select(x => grid[x, 1]));
    }

    [Fact]
    public void Any_line_ends_separate_rows_and_blank_lines_are_none()
    {
        string?[,] grid = CSVReader.SplitCsvGrid("a,b\r\n\r\nc,d\re,f\n")!;
        // The null is the spare row; the blank line left none.
        Assert.Equal(["a", "c", "e", null], Enumerable.Range(0, 4).Select(y => grid[0, y]));
        Assert.Null(CSVReader.SplitCsvGrid("\r\n"));
    }

    [Fact]
    public void A_long_sheet_is_cut_into_sheets_with_the_header_on_each_and_reads_back_as_one_table()
    {
        List<string[]> rows =
        [
            ["ID", "Text"],
            .. Enumerable.Range(1, 249).Select(i => (string[])[$"{i}", $"<b>Bread & butter {i}</b>"]),
        ];
        string text = SMLReader.CreateXMLGrid(rows, maxRows: 100);

        // The header takes one row of each sheet, so 249 rows split into 99 + 99 + 51, and the
        // last sheet has 52. Reading keeps just the first header: 1 + 249 = 250.
        Assert.Equal(
            ["100", "100", "52"],
            text.Split("ExpandedRowCount=\"").Skip(1).Select(sheet => sheet[..sheet.IndexOf('"')])
        );
        string[,] grid = SMLReader.SplitXMLGrid(text)!;
        Assert.Equal((2, 250), (grid.GetLength(0), grid.GetLength(1)));
        Assert.Equal(("ID", "249", "<b>Bread & butter 249</b>"), (grid[0, 0], grid[0, 249], grid[1, 249]));
    }

    /// <summary>
    /// No sheets give an empty grid, not null, which is kept for broken files.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData(
        "<Worksheet><Table /></Worksheet><Worksheet><Table><Row><Cell><Data>ID</Data></Cell></Row></Table></Worksheet>",
        1
    )]
    public void A_workbook_may_have_no_sheets_or_an_empty_one(string sheets, int cells) =>
        Assert.Equal(cells, SMLReader.SplitXMLGrid($"<Workbook>{sheets}</Workbook>")?.Length);

    /// <summary>
    /// The first text is never closed; the others have a row with fewer cells than the header. Null
    /// and a warning must result, not an exception.
    /// </summary>
    [Theory]
    [InlineData("<Workbook><Worksheet>")]
    [InlineData("<Workbook><Worksheet><Table><Row><Cell><Data>ID</Data></Cell></Row><Row /></Table></Worksheet></Workbook>")]
    [InlineData(
        "<Workbook><Worksheet><ss:Table><Row><Cell><Data>ID</Data></Cell><Cell><Data>Text</Data></Cell></Row><Row><Cell><Data>1</Data></Cell></Row></ss:Table></Worksheet></Workbook>"
    )]
    public void A_broken_workbook_is_reported_and_reads_as_none(string text)
    {
        using var run = TestRun.Open("Yard");
        Assert.Null(SMLReader.SplitXMLGrid(text));
        Assert.Contains(run.Logged(LogKind.Warning), line => line.StartsWith("Error importing XML file, exception: "));
    }
}

/*
 * Runs two Node scripts, story-tables.mjs and ink-files.cjs, against a tiny game built in a
 * temporary directory and checks what they report and write. The constructor lays down settings,
 * two managers and a translation table. A test then overwrites what it needs, and Derive writes
 * Stories/Main.ink, starts the table script and returns its error stream, where an empty string
 * means success. Tests about the derived tables read Stories/Metadata.json afterwards, so Derive
 * has to come first. Run ties the exit code to the error stream for all of them.
 */
using System.Diagnostics;
using System.Text;
using System.Text.Json;

namespace Veskar.Tests;

/// <summary>
/// Runs the authors' tools that read a game's ink sources and derive its tables from them. They need Node, and so do these tests.
/// </summary>
public sealed class StoryTablesTests : IDisposable
{
    private const string Opening = "VAR x = true\n=== Yard ===\n= talk\n";

    /// <summary>
    /// xUnit creates the class anew for each test case, so no case sees files left by another;
    /// Dispose deletes the directory.
    /// </summary>
    private readonly string _game = Directory.CreateTempSubdirectory("tables").FullName;

    public StoryTablesTests()
    {
        Write("GameSettings.json", """{ "PlayerInfos": [{ "Id": 1, "Name": "Ann", "InkAliases": ["Ann"] }] }""");
        Write("Managers/Inventory.asset.json", """{ "type": "InventoryManager" }""");
        // The comment inside this JSON makes every run that keeps this file also check that the
        // tool copes with comments in a manager.
        Write("Managers/Speech.asset.json", "{\n  // Kept\n  \"lines\": []\n}\n");
        // IDs 1 and 2 are taken here, which is why the tests expect 3 as the first free one. The
        // samples must repeat the English texts "Hello." and "Bye." exactly to count as
        // translated.
        Write("Stories/Translations.csv", "Id,English,German,Note\n1,Hello.,Hallo.,\n2,Bye.,Ade.,\n");
    }

    /// <summary>
    /// Each sample puts the texts of rows 1 and 2 into another ink construct, or has no spoken text
    /// at all, as with $hide. An empty result also means exit code 0, since Run compares the two.
    /// </summary>
    [Theory]
    [InlineData("Ann: Hello. #id 1 // A remark")]
    [InlineData("/* A remark: */ Ann: Hello. #id 1 /*\nAnn: One of two lines.\n*/")]
    [InlineData("Ann: Hello. #id 1 -> talk")]
    [InlineData("{ x:\n    Ann: Hello. #id 1\n- else: Ann: Bye. #id 2\n}")]
    [InlineData("{\n- x: Ann: Hello. #id 1\n- else:\n    ~ x = false\n}")]
    [InlineData("{ stopping:\n- Ann: Hello. #id 1\n- Ann: Bye. #id 2\n}")]
    [InlineData("{ x: Ann: Hello. #id 1 }")]
    [InlineData("{ x: $hide(Gate) | -> talk }")]
    [InlineData("+ Ann: Hello. #id 1")]
    [InlineData("+ (früh) [Hello. #id 1]\n- (spät) Ann: Bye. #id 2")]
    [InlineData("// @speakers Zoë\nZoë: Hello. #id 1")]
    [InlineData("{&Ann: Hello. #id 1|Ann : Bye. #id 2}\nTODO : more")]
    [InlineData("* (again) { x } [Hello. #id 1] Ann: Bye. #id 2\n+ [{x}] -> talk\n- (end) -> talk")]
    public void A_translated_line_is_accepted_however_ink_lets_it_be_written(string ink) =>
        Assert.Equal("", Derive(Opening + ink));

    /// <summary>
    /// Each sample holds at least one text without an ID. A neighbour that has one does not excuse
    /// it: in "+ [Ann: Hello. #id 1] Ann: Bye." the second text is still refused.
    /// </summary>
    [Theory]
    [InlineData("{ x: Ann: Hello. }")]
    [InlineData("{ x:\n- else: Ann: Hello.\n}")]
    [InlineData("{ Hello. #id 1|Bye. }")]
    [InlineData("+ Ann: Hello.")]
    [InlineData("+ [Ann: Hello. #id 1] Ann: Bye.")]
    [InlineData("- { x } [Hello.]")]
    public void A_line_that_would_ship_untranslated_is_refused(string ink) =>
        Assert.Contains("""the line has no "#id"; 3 is free""", Derive(Opening + ink));

    [Theory]
    [InlineData("utf-8", ',', "")]
    [InlineData("iso-8859-1", ',', "Translations.csv:1: the text is not UTF-8: save the table as")]
    [InlineData("utf-16", ',', "Translations.csv:1: the text is not UTF-8: save the table as")]
    [InlineData("utf-8", ';', "Translations.csv:1: the columns are not separated by commas: save the table as")]
    public void A_table_that_a_spreadsheet_saved_in_another_way_is_refused_with_one_line(
        string encoding,
        char separator,
        string problem
    )
    {
        // The umlaut matters: a purely ASCII table would have the same bytes in ISO-8859-1 and
        // UTF-8, and the second case could not fail.
        string table = "Id,English,German,Note\n1,Hello.,Grüße.,\n2,Bye.,Ade.,\n".Replace(',', separator);
        File.WriteAllText(Path.Combine(_game, "Stories/Translations.csv"), table, Encoding.GetEncoding(encoding));
        string problems = Derive(Opening + "Ann: Hello. #id 1\n");
        // Every string contains the empty one, so for the accepted table it is the count of line
        // breaks below that proves there was no problem.
        Assert.Contains(problem, problems);
        Assert.Equal(problem == "" ? 0 : 1, problems.Count('\n'));
    }

    [Theory]
    [InlineData("utf-8", "Höfe.ink", "")]
    [InlineData("iso-8859-1", "", "Main.ink is not UTF-8: save it in that encoding")]
    [InlineData("utf-16", "", "Main.ink is not UTF-8: save it in that encoding")]
    public void Ink_may_begin_with_a_byte_order_mark_but_must_be_UTF_8(string encoding, string included, string problem)
    {
        string story = Path.Combine(_game, "Stories/Main.ink");
        // The UTF-8 encoding obtained by name writes a byte order mark, so the first case covers
        // the mark as well. The included file need not exist, as the tool is asked just for its
        // name.
        File.WriteAllText(story, "INCLUDE Höfe.ink", Encoding.GetEncoding(encoding));

        (string output, string problems) = Run([Tool("ink-files.cjs"), story]);
        Assert.Equal(included, output.Trim('\n'));
        Assert.EndsWith(problem, problems.Trim('\n'));

        // As the compiler reads it
        const string Read = "JSON.stringify(require('node:fs').readFileSync(process.argv[1], 'utf8'))";
        (output, problems) = Run(["--require", Tool("ink-files.cjs"), "--print", Read, story]);
        // Node's own readFileSync would keep the mark and replace bad bytes silently. The exact
        // match here holds only if preloading ink-files.cjs changes that, so the mark is gone and
        // a wrong encoding stops the read.
        Assert.Equal(included == "" ? "" : $"\"INCLUDE {included}\"", output.Trim('\n'));
        Assert.EndsWith(problem, problems.Trim('\n'));
    }

    /// <summary>
    /// The problem must come first in the report, with the right line number, so that an author is
    /// not led to a consequence of it instead.
    /// </summary>
    [Theory]
    [InlineData("Ann: Hello. #id 1 #loud", "\"#id 1 #loud\" is not understood")]
    [InlineData("Ann: Hello. #loud #id 1", "\"#loud\" is not understood")]
    [InlineData("Ann: Hello. #id: 1", "\"#id: 1\" is not understood")]
    [InlineData("Ann: Hello. <> #id 1", "glue (\"<>\") joins texts")]
    public void What_keeps_a_line_from_its_translation_is_named(string line, string problem) =>
        Assert.Contains($"Main.ink:4: {problem}", Derive(Opening + line).Split('\n')[0]);

    [Fact]
    public void Each_new_line_is_offered_an_id_of_its_own()
    {
        // The first line is offered 3, and that offer counts as taken for the second, which gets
        // 4. Otherwise an author who followed both messages would use one ID twice.
        string problems = Derive(Opening + "Ann: One.\nAnn: Two.\n");
        Assert.Contains("Main.ink:4: the line has no \"#id\"; 3 is free", problems);
        Assert.Contains("Main.ink:5: the line has no \"#id\"; 4 is free", problems);
    }

    [Theory]
    [InlineData("Ann: One.", true)]
    [InlineData("Ann: One. #id 3", true)]
    [InlineData("Ann: One. #id 1", true)]
    [InlineData("Bob: One.", false)]
    public void A_new_section_can_be_played_when_only_ids_or_translations_are_missing(string line, bool isPlayable)
    {
        // All four lines are faulty: no ID, an ID without a row, a text that differs from row 1,
        // and an unknown speaker. Just the last one keeps Metadata.json from being written.
        Assert.NotEqual("", Derive(Opening + line));
        Assert.Equal(isPlayable, File.Exists(Path.Combine(_game, "Stories/Metadata.json")));
        if (!isPlayable)
            return;
        Assert.Equal(["talk"], ReadMetadata().Story!.Knots[0].Stitches);
        Assert.Contains("\"StoriesHash\": \"\"", File.ReadAllText(Path.Combine(_game, "Stories/Metadata.json")));
    }

    [Fact]
    public void A_slip_in_a_manager_is_reported_with_its_file_and_line()
    {
        Write("Managers/Inventory.asset.json", "{\n  // No comma\n  \"items\": []\n  \"objectives\": []\n}");
        Assert.Contains("Inventory.asset.json:4: ", Derive(Opening).Split('\n')[0]);
    }

    [Theory]
    [InlineData("utf-16")]
    [InlineData("iso-8859-1")]
    public void A_manager_that_is_saved_in_another_encoding_is_named_with_the_remedy(string encoding)
    {
        // The accented letter makes the ISO-8859-1 bytes invalid as UTF-8; plain ASCII would pass
        // unnoticed.
        const string Items = """{ "items": [{ "label": "Clé" }] }""";
        File.WriteAllText(Path.Combine(_game, "Managers/Inventory.asset.json"), Items, Encoding.GetEncoding(encoding));
        Assert.EndsWith("Inventory.asset.json:1: the text is not UTF-8: save it in that encoding\n", Derive(Opening));
    }

    [Fact]
    public void Settings_behind_the_line_table_are_not_lost()
    {
        // Here "lines" is not the last member. The tool must refuse the file and leave its text
        // exactly as it was, which the last assertion compares.
        const string Settings = "{\n  \"lines\": [],\n  \"scrollSubtitles\": true\n}\n";
        Write("Managers/Speech.asset.json", Settings);
        Assert.Contains("Speech.asset.json:1: the last member must be", Derive(Opening));
        Assert.Equal(Settings, File.ReadAllText(Path.Combine(_game, "Managers/Speech.asset.json")));
    }

    [Fact]
    public void Every_knot_is_a_place_and_one_without_stitches_a_section_too()
    {
        // The function is left out of the places. Yard has a stitch and so is no section itself,
        // while Cellar has none and appears in both lists; "early" stands before the first knot
        // and belongs to the story.
        Derive("= early\n->->\n=== function f ===\n~ return 1\n=== Yard ===\n= talk\n->->\n=== Cellar ===\n->->\n");
        StoryMetadata story = ReadMetadata().Story!;
        Assert.Equal(["Yard: talk", "Cellar: "], story.Knots.Select(knot => $"{knot.Name}: {string.Join(", ", knot.Stitches)}"));
        Assert.Equal(["early", "Cellar"], story.Stitches);
    }

    [Fact]
    public void Names_may_have_letters_outside_A_to_Z()
    {
        // The owners comment names the item by its label with an underscore in front. The tool has
        // to match _Schlüssel to item 4 and Ann to player 1, giving ItemOwners[4] = [1].
        Write("Managers/Inventory.asset.json", """{ "items": [{ "id": 4, "label": "Schlüssel" }] }""");
        Assert.Equal(
            "",
            Derive("// @owners _Schlüssel: Ann\n=== Küche ===\n= Tür_Look\n->->\n=== Examine_Schlüssel ===\n->->\n")
        );
        GameMetadata metadata = ReadMetadata();
        Assert.Equal(["Tür_Look"], metadata.Story!.Knots.Single(knot => knot.Name == "Küche").Stitches);
        Assert.Equal(["Examine_Schlüssel"], metadata.Story.Stitches);
        Assert.Equal([1], metadata.ItemOwners[4]);
    }

    public void Dispose() => Directory.Delete(_game, recursive: true);

    private void Write(string file, string text)
    {
        string path = Path.Combine(_game, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    /// <summary>
    /// Throws if the tool wrote no metadata, so call it after a Derive that is expected to write
    /// it.
    /// </summary>
    private GameMetadata ReadMetadata() =>
        JsonSerializer.Deserialize<GameMetadata>(File.ReadAllText(Path.Combine(_game, "Stories/Metadata.json")))!;

    /// <returns>The problems that the tool reports.</returns>
    private string Derive(string ink)
    {
        Write("Stories/Main.ink", ink);
        return Run([Tool("story-tables.mjs"), _game]).Problems;
    }

    private static string Tool(string name)
    {
        // Climbs from the test binaries to the directory that holds the solution file. Without
        // such a directory the loop runs out of parents and Path.Combine throws on null.
        string root = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(root, "Veskar.slnx")))
            root = Path.GetDirectoryName(root)!;
        return Path.Combine(root, "tools", name);
    }

    private static (string Output, string Problems) Run(string[] arguments)
    {
        ProcessStartInfo start = new("node", arguments)
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            StandardOutputEncoding = Encoding.UTF8,
        };
        try
        {
            using Process tool = Process.Start(start)!;
            string problems = tool.StandardError.ReadToEnd();
            string output = tool.StandardOutput.ReadToEnd();
            tool.WaitForExit();
            // Checked for every run: the tool must exit with 0 exactly when it wrote nothing to
            // its error stream, as a build that calls it sees the exit code.
            Assert.Equal(problems.Length == 0, tool.ExitCode == 0);
            return (output, problems);
        }
        catch (System.ComponentModel.Win32Exception)
        {
            // Starting a program that cannot be found raises Win32Exception. Skip ends the test by
            // throwing an exception of its own, so the rethrow below is not reached.
            Assert.Skip("Node is not installed.");
            throw;
        }
    }
}

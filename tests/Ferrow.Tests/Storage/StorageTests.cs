/*
 * Checks saved files and preferences against a real temporary folder, so that tests can also look
 * at, block or delete what is on the disk. The test framework creates a new instance for each
 * test, which gives each one its own folder and run. Storage and Preferences are static and work
 * on the current run, so a test that needs a restart replaces or disposes _run. Changed
 * preferences are written during frames and when the run is disposed.
 */
namespace Ferrow.Tests;

public class StorageTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ferrow-").FullName;
    private GameRun _run;

    public StorageTests() => _run = new GameRun(new RunOptions { Storage = _folder });

    public void Dispose()
    {
        // The run goes first because disposing it may still write preferences into the folder.
        // Some tests have disposed it already, so a second call must do no harm.
        _run.Dispose();
        Directory.Delete(_folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    [Fact]
    public void Files_are_written_found_and_read_by_their_exact_names()
    {
        Storage.WriteText("slot 2.save", "zwei ü");
        Storage.WriteText("slot 1.save", "one");
        Storage.Write("slot 1.jpg", [1, 2, 3]);
        Storage.WriteText("slot 1.save", "one again");
        List<string> saves = [];
        Storage.FindAll(saves, "*.save");
        // Slot 2 was written first, so the list is sorted by name and not by time.
        Assert.Equal(["slot 1.save", "slot 2.save"], saves);
        // A name that differs only in case finds nothing, even where the file system itself
        // ignores case.
        Assert.Equal(
            ("one again", "zwei ü", null),
            (Storage.ReadText("slot 1.save"), Storage.ReadText("slot 2.save"), Storage.ReadText("Slot 1.save"))
        );
        DateTime noon = new(2020, 6, 1, 12, 0, 0, DateTimeKind.Local);
        File.SetLastWriteTime(Path.Combine(_folder, "slot 1.save"), noon);
        Assert.Equal(noon, Storage.LastWritten("slot 1.save"));
        Storage.Delete("slot 1.save");
        Assert.False(Storage.Has("slot 1.save"));
    }

    /// <summary>
    /// Covers parent folders, absolute paths, backslashes and drive names. Each must be refused for
    /// reading and writing alike, whichever system the tests run on.
    /// </summary>
    [Theory]
    [InlineData("../options")]
    [InlineData("/etc/passwd")]
    [InlineData("..\\options")]
    [InlineData("C:options")]
    [InlineData("..")]
    [InlineData("")]
    public void A_name_that_leads_out_of_the_folder_is_refused(string name)
    {
        Assert.Throws<ArgumentException>(() => Storage.WriteText(name, "x"));
        Assert.Throws<ArgumentException>(() => Storage.ReadText(name));
    }

    /// <summary>
    /// New text goes to a neighbouring file with "~" added before it takes the old one's place. A
    /// directory of that name makes the first step fail, so the old file is never touched.
    /// </summary>
    [Fact]
    public void A_failed_write_leaves_the_old_file_readable()
    {
        Storage.WriteText("slot.save", "old");
        Directory.CreateDirectory(Path.Combine(_folder, "slot.save~")); // nothing can be written under this name
        Assert.ThrowsAny<Exception>(() => Storage.WriteText("slot.save", "new"));
        Assert.Equal("old", Storage.ReadText("slot.save"));
    }

    [Fact]
    public void Preferences_set_just_before_quitting_are_there_at_the_next_start()
    {
        // Quotes, a line break, an equals sign and a letter beyond ASCII check that keys are
        // escaped and restored exactly.
        string key = "Options/\"Ann\"\n=ü";
        _run.Frame(0.1f);
        Preferences.Set(key, "1,5 – \"loud\"");
        Preferences.Set("volume", -7);
        Preferences.Set("gone", 1);
        Preferences.Delete("gone");
        App.Quit();
        // The frame after Quit has to write the values, since the new run reads them from the
        // disk.
        _run.Frame(0.1f);
        _run = new GameRun(new RunOptions { Storage = _folder });
        Assert.Equal(
            ("1,5 – \"loud\"", -7, false),
            (Preferences.GetText(key), Preferences.GetInt("volume"), Preferences.Has("gone"))
        );
        // A stored text is not converted: asking for it as a number gives null.
        Assert.Null(Preferences.GetInt(key));
    }

    /// <summary>
    /// Twenty frames of 0.1 seconds make 2 seconds, so one write per half second gives about 4
    /// versions. The value changes in each frame, so each write leaves a different text; null
    /// stands for the time before the first write.
    /// </summary>
    [Fact]
    public void Preferences_reach_the_disk_at_most_twice_a_second()
    {
        HashSet<string?> written = [];
        for (int frame = 0; frame < 20; frame++)
        {
            Preferences.Set("count", frame);
            _run.Frame(0.1f);
            written.Add(Storage.ReadText("preferences.json"));
        }
        written.Remove(null);
        Assert.InRange(written.Count, 3, 5);
    }

    [Fact]
    public void A_failed_preferences_write_is_retried_until_it_succeeds()
    {
        string obstacle = Path.Combine(_folder, "preferences.json~");
        Directory.CreateDirectory(obstacle);
        Preferences.Set("volume", 5);
        // Three seconds allow several attempts, but they may leave only one line in the log. Once
        // the obstacle is gone, disposing the run writes the value.
        for (int frame = 0; frame < 30; frame++)
            _run.Frame(0.1f);
        Assert.Single(Log.Lines);
        Directory.Delete(obstacle);
        _run.Dispose();
        Assert.Equal("""{"volume":5}""", File.ReadAllText(Path.Combine(_folder, "preferences.json")));
    }

    [Theory]
    [InlineData("{ \"volume\": 7, ")]
    [InlineData("{ \"volume\": true }")]
    [InlineData("null")]
    [InlineData("")]
    public void Damaged_preferences_are_set_aside_and_reset(string text)
    {
        // The run has already started, so this works only because preferences are read at their
        // first use.
        Storage.WriteText("preferences.json", text);
        Assert.Null(Preferences.GetInt("volume"));
        Assert.Single(Log.Lines);
        Assert.Equal(text, Storage.ReadText("damaged-preferences.json"));
    }

    [Fact]
    public void An_unusable_folder_does_not_crash_the_game()
    {
        Storage.WriteText("file", "");
        _run.Dispose();
        // "file" is an ordinary file, so no folder can be created below it. Preferences then live
        // in memory alone.
        using var run = new GameRun(new RunOptions { Storage = Path.Combine(_folder, "file", "below") });
        Assert.False(Storage.Has("slot.save"));
        Assert.Null(Preferences.GetInt("volume"));
        Preferences.Set("volume", 5);
        run.Frame(0.1f);
        Assert.Equal(5, Preferences.GetInt("volume"));
        Assert.Equal(2, Log.Lines.Count);
    }

    [Fact]
    public void Several_threads_may_write_one_file_and_it_is_always_whole()
    {
        // Each text is 10,000 copies of one letter, so a mixed or shortened file equals none of
        // them.
        string[] texts = [.. Enumerable.Range(0, 20).Select(i => new string((char)('a' + i), 10000))];
        Parallel.ForEach(texts, text =>
        {
            Storage.WriteText("slot.save", text);
            Assert.Contains(Storage.ReadText("slot.save"), texts);
        });
    }

    [Fact]
    public void A_run_without_a_folder_keeps_nothing()
    {
        _run.Dispose();
        using var run = new GameRun(new RunOptions());
        Storage.WriteText("slot.save", "x");
        // The path is taken before disposal, which must remove the temporary folder.
        string folder = Storage.Folder;
        run.Dispose();
        Assert.False(Directory.Exists(folder));
    }

    [Fact]
    public void A_folder_deleted_during_play_lists_nothing_and_is_created_by_the_next_write()
    {
        Storage.WriteText("old.save", "x");
        Directory.Delete(_folder, recursive: true);

        List<string> names = [];
        Storage.FindAll(names, "*");
        Assert.Empty(names);

        // Creating the folder again also lets Dispose delete it without an exception.
        Storage.WriteText("new.save", "y");
        Assert.Equal("y", Storage.ReadText("new.save"));
    }

    [Fact]
    public void Files_are_the_same_in_a_culture_with_decimal_commas()
    {
        using CultureScope scope = new("de-DE");
        Preferences.Set("number", -1234567);
        _run.Dispose();
        // German number formats must reach neither the written file nor, below, the reading of 0.5
        // from the content.
        Assert.Equal("""{"number":-1234567}""", File.ReadAllText(Path.Combine(_folder, "preferences.json")));
        _run = new GameRun(new RunOptions { Content = Path.Combine(AppContext.BaseDirectory, "Content", "Example") });
        Assert.Equal(0.5f, Assets.Find<StreetRules>("Data/Rules")!.darkness);
    }
}

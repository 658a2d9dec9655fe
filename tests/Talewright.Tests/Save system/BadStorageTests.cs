/*
 * Damages save files and breaks saving at various points, then checks that the game reports one
 * clear failure and goes on as before. IsRefused does the work for damaged slots: it writes the
 * bytes, loads them and compares the running game with its state before. Other tests block the
 * write, throw from a listener or handler, delete the folder or name a scene that can't open.
 * Events collects what the game announces, so its content and order are part of the result.
 */
using System.Text;

namespace TLW.Tests;

public class BadStorageTests : SaveTest
{
    /// <summary>
    /// Needs slot 1 to exist, so a test must save before using it.
    /// </summary>
    private static string SlotPath => Saves.GetSaveFile(1)!.fileName;

    [Theory]
    [InlineData("Binary", false)]
    [InlineData("Binary", true)]
    [InlineData("Json", false)]
    [InlineData("Json", true)]
    [InlineData("XML", false)]
    [InlineData("XML", true)]
    public void A_slot_cut_or_altered_anywhere_is_refused_or_loads(string format, bool isCompressed)
    {
        Start(
            settings =>
            {
                settings.saveCompression = isCompressed;
                settings.autoCallUnloadUnusedAssets = false;
            },
            format: format
        );
        GlobalVariables.SetIntegerValue(Coins, 5);
        Diary.text = "saved";
        Save();
        byte[] slot = File.ReadAllBytes(SlotPath);

        int refusals = 0;
        // Takes a position in every tenth byte and tries two kinds of damage there: the file cut
        // off at that point, and the file with one byte changed.
        for (int at = 0; at < slot.Length - 10; at += 10)
        {
            byte[] altered = [.. slot];
            // A 7 becomes an 8 and anything else a 7, so the byte is sure to differ.
            altered[at] = (byte)(slot[at] == '7' ? '8' : '7');
            foreach (byte[] damaged in (byte[][])[slot[..at], altered])
            {
                if (IsRefused(damaged))
                    refusals++;
                else if (format == "Binary" || isCompressed)
                    Assert.Equal(("saved", 5), (Diary.text, GlobalVariables.GetIntegerValue(Coins)));
            }
        }
        // A slot of 1000 bytes gives 99 positions and 198 damaged files, of which at least 98 must
        // be refused.
        Assert.True(refusals >= slot.Length / 10 - 2);
    }

    /// <summary>The checksum is right, and every format can encode these.</summary>
    [Theory]
    [InlineData("variables")]
    [InlineData("inventory")]
    [InlineData("position")]
    public void A_well_formed_slot_with_a_gap_in_its_records_is_refused(string gap)
    {
        Start();
        Save();
        string slot = File.ReadAllText(SlotPath);
        SaveData data = SaveSystem.ExtractMainData(slot)!;
        PlayerData player = data.playerData[0];
        if (gap == "variables")
            data.mainData.runtimeVariablesData = null!;
        else if (gap == "inventory")
            player.inventoryData = null!;
        else
            player.playerLocX = float.NaN;
        // The divider is two characters long. The scene part behind it is carried over unchanged,
        // so the gap is the one thing wrong.
        string scenes = slot[(SaveSystem.GetDivider(slot) + 2)..];

        string damaged = SaveOperation.MergeData(Serializer.SerializeObject(data, addMethodName: true), scenes);

        Assert.True(IsRefused(Encoding.UTF8.GetBytes(damaged)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_write_that_fails_leaves_the_old_slot_and_its_screenshot(bool isThreaded)
    {
        Start(settings =>
        {
            settings.saveWithThreading = isThreaded;
            settings.saveScreenshots = SaveScreenshots.Always;
            settings.screenshotResolutionFactor = 0.1f;
        });
        Diary.text = "old";
        Save(1);
        Save(2);
        // A folder now holds this name, so no file can be written there and the save fails.
        Directory.CreateDirectory(SlotPath + "~");

        Diary.text = "new";
        // A new screenshot would have another size, so the width of 128 shows that the old one is
        // still there.
        KickStarter.settingsManager.screenshotResolutionFactor = 0.2f;
        Events.Clear();
        SaveSystem.SaveGame(1);
        Run.Await(() => Events.Count == 2);
        // Leaves time for a surplus event to arrive before the list is compared.
        Run.Frames(3);

        Assert.Equal(["saving 1", "save failed"], Events);
        AssertWarned("Could not save data to file");
        Assert.Equal((2, 128), (Options.optionsData!.lastSaveID, Saves.GatherSaveFiles()[0].screenShot!.Width));
        Load(1);
        Assert.Equal("old", Diary.text);
    }

    [Theory]
    [InlineData("a listener", false)]
    [InlineData("gathering", false)]
    [InlineData("gathering", true)]
    [InlineData("the handler", false)]
    [InlineData("the handler", true)]
    public void An_exception_ends_a_save_with_one_failure_event(string thrower, bool isThreaded)
    {
        Start(settings => settings.saveWithThreading = isThreaded);
        Run.GoesOnAfterExceptions = true;
        if (thrower == "a listener")
            EventManager.OnBeforeSaving += _ => throw new InvalidOperationException();
        else if (thrower == "gathering")
            KickStarter.runtimeVariables.globalVars.Add(null!);
        else
            SaveSystem.SaveFileHandler = new ThrowingHandler();

        SaveSystem.SaveGame(1);
        Run.Await(() => Events.Count == 2);
        Run.Frames(3);

        Assert.Equal(["saving 1", "save failed"], Events);
    }

    [Fact]
    public void Saving_works_after_the_folder_was_deleted()
    {
        Start();
        Save(1);
        Directory.Delete(Folder, recursive: true);

        Assert.Empty(Saves.GatherSaveFiles());
        Save(2);
        Assert.Equal([2], SlotIDs);
    }

    /// <summary>
    /// An unknown scene is noticed before loading is announced; a broken one fails after that.
    /// </summary>
    [Theory]
    [InlineData("Nowhere", new[] { "load failed" })]
    [InlineData("Broken", new[] { "loading 1", "load failed" })]
    public void A_load_whose_scene_cannot_open_fails_and_keeps_the_running_game(string scene, string[] expected)
    {
        // Scene names in plain JSON let the test put another scene into the slot by replacing
        // text.
        Start(settings => settings.referenceScenesInSave = ChooseSceneBy.Name, format: "Json");
        Save();
        File.WriteAllText(SlotPath, File.ReadAllText(SlotPath).Replace("\"Study\"", $"\"{scene}\""));
        Diary.text = "unsaved";
        Run.ChangeScene("Market");

        Run.GoesOnAfterExceptions = true;
        Events.Clear();
        SaveSystem.LoadGame(1);
        Run.Await(() => Events.Contains("load failed"));

        Assert.Equal(expected, Events);
        // The diary belongs to the Study, so going back shows whether its unsaved text outlived
        // the failed load.
        Run.ChangeScene("Study");
        Assert.Equal("unsaved", Diary.text);
    }

    /// <summary>
    /// Returns false if the slot loads. Otherwise it also checks that the refusal left no trace:
    /// one event, a warning, and the text, the coins and the very same data object as before. The
    /// values set here differ from the saved ones, so a partial load would show.
    /// </summary>
    private bool IsRefused(byte[] slot)
    {
        File.WriteAllBytes(SlotPath, slot);
        GlobalVariables.SetIntegerValue(Coins, 6);
        Diary.text = "running";
        SaveData records = Saves.Data;
        Events.Clear();

        SaveSystem.LoadGame(1);
        Run.Await(() => Events.Contains("loaded") || Events.Contains("load failed"));
        if (Events.Contains("loaded"))
        {
            Run.Frames(2);
            // Altered data may lead to another scene, while the next round needs the diary in the
            // Study.
            if (SceneChanger.CurrentSceneName != "Study")
                Run.ChangeScene("Study");
            return false;
        }

        Assert.Equal(["load failed"], Events);
        Assert.StartsWith("Could not load game: file with ID 1 ", Run.Logged(LogKind.Warning).Last());
        Assert.Equal(("running", 6, records), (Diary.text, GlobalVariables.GetIntegerValue(Coins), Saves.Data));
        return true;
    }

    private sealed class ThrowingHandler : SaveFileHandler_SystemFile
    {
        public override void Save(SaveFile saveFile, string dataToSave, Action<bool> callback) =>
            throw new InvalidOperationException();
    }
}

/*
 * Breaks the saves on disk in three ways and checks that the player is told and can go on. The
 * constructor leaves each test case with a new game, a finished autosave and the pause menu open,
 * and the tests rely on all three. Each test sets Tolerates before it does the damage, so that the
 * expected log lines don't fail it.
 */
namespace Veskar.Tests;

public sealed class StorageFailureTests : IDisposable
{
    private readonly Play _play = new();

    public StorageFailureTests()
    {
        _play.StartNewGame();
        _play.Until(() => !_play.IsSaving, "the autosave");
        _play.Hands.Pause();
    }

    public void Dispose() => _play.Dispose();

    [Theory]
    [InlineData(MenuName.Main, "Continue")]
    [InlineData(MenuName.Main, "Load")]
    [InlineData(MenuName.Pause, "LoadButton")]
    public void A_damaged_save_is_reported_and_the_player_is_back_where_the_load_began(MenuName menu, string button)
    {
        _play.Tolerates = line => line.Contains("is damaged");
        if (menu == MenuName.Main)
        {
            _play.Hands.Activate(MenuName.Pause, "MainMenu");
            _play.Until(() => Play.IsAtTitle, "the title");
            _play.ReachTitle();
            _play.Seconds(6); // the reminder of the autosave has gone
        }
        foreach (string file in Play.SaveFiles)
            File.WriteAllText(file, "junk");

        _play.Hands.Activate(menu, button);
        // Continue loads at once, while the other two buttons open a list in which a save must
        // still be chosen.
        if (button != "Continue")
            _play.Hands.Activate(MenuName.Load, "SavesList");
        _play.Seconds(2);

        Assert.StartsWith("Can't load", Play.CalloutText);
        // A load that fails must not leave the screen dark.
        Assert.Equal(0, KickStarter.mainCamera!.GetFadeAlpha());
        // Pressing a button proves that the menu reacts and isn't merely visible. After a load
        // from the pause menu, the player is back in the game, so its menu button is used and
        // Pause must be the newest menu.
        _play.Hands.Activate(menu == MenuName.Main ? MenuName.Main : MenuName.InGame, menu == MenuName.Main ? "Options" : "Menu");
        Assert.True(RuntimeMenu.navHistory is [.., { title: "Options" or "Pause" }], _play.Describe());
    }

    [Fact]
    public void Without_a_place_for_saves_the_game_can_be_played_and_never_claims_to_have_saved()
    {
        _play.Tolerates = _ => true;
        string folder = Storage.Folder;
        Directory.Delete(folder, recursive: true);
        // A file in the folder's place keeps the game from creating the folder or writing into it.
        // The relaunch makes the game meet this from its start.
        File.WriteAllText(folder, "");
        _play.Relaunch();
        try
        {
            _play.StartNewGame();
            _play.Until(() => CalloutShows("Can't save the game in slot 1."), "the warning");
            _play.Hands.Pause();
            _play.Hands.Activate(MenuName.Pause, "MainMenu");
            _play.Until(() => Play.IsAtTitle, "the title");
            // Looks every tenth of a second for ten seconds, as a message could come and go
            // between two distant checks.
            for (int i = 0; i < 100; i++)
            {
                _play.Seconds(0.1f);
                Assert.False(CalloutShows("Your game has been saved automatically."));
            }
            Assert.True(Play.IsShown(MenuName.Main));
        }
        finally
        {
            // Puts the folder back even after a failed assertion, before Dispose closes the game.
            File.Delete(folder);
            Directory.CreateDirectory(folder);
        }

        static bool CalloutShows(string text) => Play.IsShown(MenuName.Callout) && Play.CalloutText == text;
    }

    [Fact]
    public void A_save_that_cannot_be_written_is_reported_and_the_bar_returns()
    {
        _play.Tolerates = _ => true;
        _play.Hands.Activate(MenuName.Pause, "SaveButton");
        // The list counts from 0 and the file names and messages from 1. With one save, slot is 1,
        // the folder's name ends in _2.save and the message names slot 2.
        int slot = SaveSystem.GetNumSlots();
        // A folder in the file's place makes the write fail.
        Directory.CreateDirectory(
            Play.SaveFiles.First(file => file.EndsWith("_1.save", StringComparison.Ordinal))
                .Replace("_1.save", $"_{slot + 1}.save")
        );

        _play.Hands.Activate(MenuName.Save, "SavesList", slot);
        _play.Until(() => Play.IsShown(MenuName.Callout), "the message");
        Assert.Equal($"Can't save the game in slot {slot + 1}.", Play.CalloutText);

        _play.Until(() => Play.IsShown(MenuName.InGame), "the in-game bar", atMostSeconds: 2);
    }
}

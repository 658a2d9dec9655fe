/*
 * Each test plays or checks its own copy of the shipped content, in which one scene has been moved
 * to the front of the project. PutFirst makes and edits that copy, StartIn also launches it and
 * waits for the expected friend, and Dispose deletes the folder after the test's Play has been
 * closed.
 */
namespace Veskar.Tests;

public sealed class FirstPlaceTests : IDisposable
{
    private readonly string _content = Directory.CreateTempSubdirectory("veskar").FullName;

    [Theory]
    [InlineData("Office", "Parlo")]
    [InlineData("LampRoom", "Tovia")]
    public void An_author_starts_in_the_place_that_stands_first_in_the_project(string place, string friend)
    {
        using Play play = StartIn(place, friend);
        Assert.True(Play.Place == place && Play.IsFree && Play.IsShown(MenuName.InGame), play.Describe());
        Assert.Empty(play.Spoken);
        Vector3 start = KickStarter.sceneSettings.defaultPlayerStart!.Position;
        Assert.True(Vector3.Distance(start, Play.Player.Transform.Position) < 0.1f, play.Describe());

        play.Hands.SwitchTo(Friend.Grumm);
        Assert.Equal("Grumm", Play.Player.Name);
    }

    [Fact]
    public void The_lamp_room_echoes_after_a_load()
    {
        using Play play = StartIn("LampRoom", "Tovia");
        SaveUtils.Save(5);
        // Waiting for a file as well keeps this from ending before anything has been written.
        play.Until(() => !play.IsSaving && Play.SaveFiles.Length > 0, "the save");
        // Without leaving the lamp room, the wait after the load would be over at once.
        play.Hands.Do("Exit", "ToLighthouse");

        SaveSystem.LoadGame(5);
        play.Until(() => Play.Place == "LampRoom", "the lamp room");
        play.Settle();

        Assert.True(Find.Component<ReverbZone>("GlassReverb").Enabled);
    }

    [Fact]
    public void The_content_check_accepts_a_game_that_begins_in_a_place()
    {
        PutFirst("LampRoom");
        Assert.Empty(new ContentCheck(_content).Run());
    }

    private void PutFirst(string place)
    {
        // The copy does not overwrite files, so a test can call this only once.
        AuthorsGuide.CopyContent(_content);
        string project = Path.Combine(_content, "game.json");
        // The place is taken out with the comma before it, then put before the loader:
        // "Scenes/Loader", "Scenes/Office" becomes "Scenes/Office", "Scenes/Loader". If the
        // spacing in the project differs, Replace changes nothing and reports nothing.
        string text = File.ReadAllText(project).Replace($", \"Scenes/{place}\"", "");
        File.WriteAllText(project, text.Replace("\"Scenes/Loader\"", $"\"Scenes/{place}\", \"Scenes/Loader\""));
    }

    private Play StartIn(string place, string friend)
    {
        PutFirst(place);
        Play play = new(content: _content);
        play.Until(() => KickStarter.player?.Name == friend, "the player");
        play.Settle();
        return play;
    }

    public void Dispose() => Directory.Delete(_content, recursive: true);
}

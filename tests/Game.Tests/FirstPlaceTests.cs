namespace Veskar.Tests;

public sealed class FirstPlaceTests : IDisposable
{
    private readonly string _content = Directory.CreateTempSubdirectory("veskar").FullName;

    [Theory]
    [InlineData("Office", "Parlo")]
    [InlineData("LampRoom", "Tovia")]
    public void An_author_starts_in_the_place_that_stands_first_in_the_project(string place, string friend)
    {
        AuthorsGuide.CopyContent(_content);
        string project = Path.Combine(_content, "game.json");
        string text = File.ReadAllText(project).Replace($", \"Scenes/{place}\"", "");
        File.WriteAllText(project, text.Replace("\"Scenes/Loader\"", $"\"Scenes/{place}\", \"Scenes/Loader\""));

        using Play play = new(content: _content);
        play.Until(() => KickStarter.player?.Name == friend, "the player");
        play.Settle();
        Assert.True(Play.Place == place && Play.IsFree && Play.IsShown(MenuName.InGame), play.Describe());
        Assert.Empty(play.Spoken);

        play.Hands.SwitchTo(Friend.Grumm);
        Assert.Equal("Grumm", Play.Player.Name);
    }

    public void Dispose() => Directory.Delete(_content, recursive: true);
}

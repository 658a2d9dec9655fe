namespace Veskar.Tests;

public sealed class AuthorsGuideTests : IDisposable
{
    private const int German = 1;

    private readonly string _content = Directory.CreateTempSubdirectory("guide").FullName;

    [Fact]
    public void The_steps_of_the_guide_make_a_place_with_a_hotspot_an_item_a_conversation_and_a_translation()
    {
        AuthorsGuide.FollowIn(_content);
        using Play play = new(content: _content);
        play.ReachTitle(German);
        play.StartNewGame();
        play.Hands.Do("Exit", "ToOffice");

        play.Hands.Do("Exit", "ToGarden");
        Assert.Equal("Garden", Play.Place);
        play.Hands.Do("Look", "Gull");
        Assert.Equal("Sie sitzt auf etwas.", play.Spoken[^1]);

        play.Hands.Do("Talk", "Gull");
        Assert.Equal(["Höflich bitten.", "Gehen."], KickStarter.playerInput.activeConversation!.options.Select(it => it.label));
        play.Hands.Choose(0);
        play.Hands.Examine("SpareKey");
        Assert.Equal("Noch warm.", play.Spoken[^1]);

        play.Hands.Do("Exit", "ToOffice");
        Assert.Equal("Office", Play.Place);
    }

    public void Dispose() => Directory.Delete(_content, recursive: true);
}

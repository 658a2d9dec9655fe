/*
 * Copies the title screen and the loader from their templates and checks how they follow the
 * settings and how the loader times the scene change. The title screen test also records the
 * states raised by StateCommand and the calls that reach a custom title logic component,
 * TestTitleLogic, on the same object.
 */
namespace Corvel.Tests;

public sealed class TitleScreenTests
{
    [Theory]
    [InlineData("[VERSION]", true, "1.0")]
    [InlineData("Version 1", false, "Version 1")]
    public void The_title_screen_follows_the_settings(string subheading, bool isLinking, string expected)
    {
        using var run = StoryRun.Open("Screens", "TitleScreen", settings =>
        {
            settings.Subheading = subheading;
            settings.IsLinkingEnabled = isLinking;
        });
        TitleScreenUILogic screen = Assets.Find<GameObject>("Templates/TitleScreen")!.Copy().Get<TitleScreenUILogic>()!;
        List<string> states = [];
        StateCommand.StateChanged += (state, _) => states.Add(state);

        // The button is clicked once plainly and once with the left Ctrl key held. With linking
        // on, exactly one state is expected, so only one of the two clicks may ask for the
        // feedback form.
        run.ClickOn(screen.versionButton);
        Input.Keyboard.Press(Key.LeftControl);
        run.ClickOn(screen.versionButton);
        RuntimeMenu.NavigateTo(RuntimeMenu.MainMenu);

        Assert.Equal(expected, screen.subheading.Text);
        Assert.Equal(isLinking, screen.urlLinksContainer.IsActive);
        Assert.Equal(isLinking ? "https://example.org/chat" : "", screen.discordButton.url);
        Assert.Equal(isLinking ? ["ShowFeedbackForm"] : [], states);
        Assert.True(screen.showLogoTimeline!.IsPlaying);
        Assert.Equal(1, screen.GameObject.Get<TestTitleLogic>()!.Starts);
    }

    [Fact]
    public void The_loader_holds_the_title_scene_back_until_its_timelines_have_played()
    {
        using var run = StoryRun.Open("Screens");
        LoaderUILogic loader = Assets.Find<GameObject>("Templates/Loader")!.Copy().Get<LoaderUILogic>()!;

        run.Until(() => loader.startTimeline.IsPlaying);
        // Frames are run through the callback while waiting, since the timelines move on only with
        // the game.
        Worker.Await(() => loader.endTimeline.IsPlaying, () => run.Frames());
        run.Seconds(0.9f);
        // The scene may change neither before 0.9 seconds nor later than 1.1 seconds after the end
        // timeline was seen playing.
        Assert.False(loader.loadTimeline.IsPlaying);
        Assert.Equal("Yard", Scenes.Active.Name);
        run.Seconds(0.2f);
        Assert.Equal("TitleScreen", Scenes.Active.Name);
    }
}

/// <summary>
/// Counts its OnStart calls, of which the title screen must make exactly one. The test gets it from
/// the copied template without adding it.
/// </summary>
public sealed class TestTitleLogic : Component, ICustomTitleScreenUILogic
{
    public int Starts { get; private set; }

    public void OnStart() => Starts++;
}

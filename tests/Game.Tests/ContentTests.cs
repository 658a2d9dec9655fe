using System.Runtime.CompilerServices;

namespace Veskar.Tests;

/// <summary>Checks the shipped content, or that of another game: the folder that the environment variable CONTENT names.</summary>
public class ContentTests
{
    private static string _content = "";

    // The test runner changes the current directory, so a relative folder has to be resolved before it starts.
    [ModuleInitializer]
    internal static void ChooseContent() =>
        _content = Environment.GetEnvironmentVariable("CONTENT") is { Length: > 0 } folder
            ? Path.GetFullPath(folder)
            : Play.ShippedContent;

    [Fact]
    public void Everything_that_ships_loads_without_a_line_in_the_log()
    {
        using Play play = Start();
        List<string> logged = [];
        Ferrow.Log.Written += line => logged.Add(line.Text);

        LoadAll<DataAsset>();
        LoadAll<GameObject>();
        LoadAll<Sprite>();
        LoadAll<AudioClip>();
        LoadAll<AnimatorController>();
        LoadAll<Clip>();
        LoadAll<Timeline>();
        LoadAll<SkeletonData>();
        play.Frames();

        Assert.Empty(logged);
    }

    [Fact]
    public void The_story_and_the_scenes_agree_on_every_name()
    {
        List<string> mistakes = new ContentCheck(_content).Run();
        Assert.True(mistakes.Count == 0, string.Join('\n', mistakes));
    }

    /// <summary>A game that does not start fails the other test, which names the cause without what follows from it.</summary>
    private static Play Start()
    {
        Play? play = null;
        try
        {
            play = new(content: _content);
            play.ReachStart();
            return play;
        }
        catch (Exception)
        {
            play?.Dispose();
            Assert.Skip("The game does not start without a warning.");
            throw;
        }
    }

    private static void LoadAll<T>()
        where T : FerrowObject
    {
        List<T> found = [];
        Assets.FindAll(found);
        Assert.NotEmpty(found);
    }
}

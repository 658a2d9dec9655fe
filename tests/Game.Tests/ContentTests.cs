namespace Veskar.Tests;

public class ContentTests
{
    [Fact]
    public void Everything_that_ships_loads_without_a_line_in_the_log()
    {
        using Play play = new();
        play.ReachTitle();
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
        List<string> mistakes = new ContentCheck(Play.ShippedContent).Run();
        Assert.True(mistakes.Count == 0, string.Join('\n', mistakes));
    }

    private static void LoadAll<T>()
        where T : FerrowObject
    {
        List<T> found = [];
        Assets.FindAll(found);
        Assert.NotEmpty(found);
    }
}

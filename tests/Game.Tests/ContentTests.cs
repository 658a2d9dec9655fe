namespace Veskar.Tests;

public class ContentTests
{
    [Fact]
    public void Everything_the_game_brings_along_loads_without_a_line_in_the_log()
    {
        using Play play = Play.BeginNow();
        LoadAll<DataAsset>();
        LoadAll<GameObject>();
        LoadAll<Sprite>();
        LoadAll<AudioClip>();
        LoadAll<AnimatorController>();
        LoadAll<Clip>();
        LoadAll<SkeletonData>();

        for (int scene = 0; scene < Scenes.Count; scene++)
        {
            Scenes.Load(Scenes.NameAt(scene)!);
            play.Seconds(1);
        }
        Assert.Equal([], Log.Lines.Select(line => line.Text));
    }

    private static void LoadAll<T>() where T : FerrowObject
    {
        List<T> found = [];
        Assets.FindAll(found);
        Assert.NotEmpty(found);
    }
}

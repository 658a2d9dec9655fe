using System.Text.RegularExpressions;

namespace Veskar.Tests;

public partial class ContentTests
{
    private static readonly string _content = Path.Combine(AppContext.BaseDirectory, "Content");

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

    [Fact]
    public void The_scene_that_the_readme_begins_with_can_be_played()
    {
        string scene = Path.Combine(_content, "Scenes", "Hilltop.scene.json");
        File.WriteAllText(scene, JsonBlock().Match(File.ReadAllText(Path.Combine(_content, "README.md"))).Groups[1].Value);
        try
        {
            using Play play = Play.Begin();
            Scenes.Load("Scenes/Hilltop");
            play.Seconds(1);
            play.UntilFree();
            Assert.InRange(Vector2.Distance(new Vector2(3, -4.8f), Play.PlaceOf(Play.Player)), 0, 0.1f);

            play.Click(-9, -3.5f);
            play.Until(() => Scenes.Active.Name == "Quay", atMostSeconds: 10);
            Assert.Equal([], Log.Lines.Select(line => line.Text));
        }
        finally
        {
            File.Delete(scene);
        }
    }

    private static void LoadAll<T>()
        where T : FerrowObject
    {
        List<T> found = [];
        Assets.FindAll(found);
        Assert.NotEmpty(found);
    }

    [GeneratedRegex("```json\n(.*?)```", RegexOptions.Singleline)]
    private static partial Regex JsonBlock();
}

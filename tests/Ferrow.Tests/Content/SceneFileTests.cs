namespace Ferrow.Tests;

public class SceneFileTests : ContentTest
{
    private static readonly string _example = Path.Combine(AppContext.BaseDirectory, "Content", "Example");

    [Fact]
    public void A_scene_is_built_as_its_file_says()
    {
        Begin(_example).Frame(Tick);
        Assert.Equal(("Lantern Lane", "Street", 0), (App.Product, Scenes.Active.Name, Scenes.Active.Index));

        GameObject door = Scenes.Find("Door")!,
            icon = door.Transform.Children[0].GameObject;
        Assert.Equal((1, "Player", new Vector3(4, 0, 0)), (door.Layer, door.Tag, door.Transform.Position));
        Assert.True(Maths.Same(new Vector3(3, 0, 0), icon.Transform.Position));
        Assert.False(icon.IsActive);

        Post post = door.Get<Post>()!;
        Assert.Equal(("Door", "Gate", icon), (post.label, post.leadsTo!.Name, post.icon));
        Assert.Equal((new Color(1, 128 / 255f, 0), 0b1001), (post.colour, post.seenBy));
        Assert.Equal([("Creak", 3), ("Shut", 0)], post.notes.Select(note => (note.text, (note as LoudNote)?.volume ?? 0)));
    }

    [Fact]
    public void An_absent_key_keeps_the_default_and_lists_are_not_shared()
    {
        Begin(_example).Frame(Tick);
        List<Post> posts = [];
        Scenes.Find("Gate")!.GetAll(posts);
        Assert.Equal(("a post", "", null), (posts[0].label, posts[0].title, posts[0].sway));
        Assert.NotSame(posts[0].notes, posts[1].notes);
        Assert.Equal((true, false), (posts[0].Enabled, posts[1].Enabled));
    }

    [Fact]
    public void A_template_entry_changes_only_its_own_copy()
    {
        Begin(_example).Frame(Tick);
        Lamp first = Scenes.Find("Lamp")!.Get<Lamp>()!,
            second = Scenes.Find("Second lamp")!.Get<Lamp>()!;
        Lamp template = Assets.Find<Lamp>("Objects/Lamp")!;
        Assert.Equal((3, 2, 2), (first.strength, second.strength, template.strength));
        Assert.Equal((first.Transform.Children[0], second.Transform.Children[0]), (first.bulb, second.bulb));
        Assert.Equal((false, true), (first.bulb!.GameObject.IsActive, second.bulb!.GameObject.IsActive));
        Assert.NotNull(first.GameObject.Get<Post>());
        Assert.Equal(0.5f, first.fade.At(1));
        Assert.NotSame(first.fade, second.fade);
        Assert.Same(first.rules, second.rules);
        Assert.False(template.GameObject.IsActiveInScene);
    }

    [Fact]
    public void A_second_run_sees_fresh_data_and_none_of_the_first()
    {
        for (int run = 0; run < 2; run++)
        {
            Begin(_example).Frame(Tick);
            StreetRules rules = Assets.Find<StreetRules>("Data/Rules")!;
            Assert.Equal((0.5f, 0f, 2), (rules.darkness, Time.Now, Scenes.Find("Second lamp")!.Get<Lamp>()!.strength));
            rules.darkness = 1;
            Assets.Find<Lamp>("Objects/Lamp")!.strength = 9;
            new GameObject("Left over").MoveTo(Scenes.Kept);
            Assert.Equal(1, GameRun.Current.World.Objects.Count(it => it.Name == "Left over"));
        }
    }

    [Fact]
    public void Keys_ignore_case_and_a_misspelt_sorting_layer_is_reported()
    {
        Write("game.json", """{ "sortingLayers": ["Back", "Front"] }""");
        Write(
            "Yard.scene.json",
            """
            { "Objects": [{ "Name": "Door", "Position": [1, 2, 3],
                "Components": [{ "Type": "SpriteRenderer", "Enabled": false, "sortingLayer": "Frnt" }] }] }
            """
        );
        GameRun run = Begin();
        Scenes.Load("Yard");
        run.Frame(Tick);
        SpriteRenderer door = Scenes.Find<SpriteRenderer>()!;
        Assert.Equal(("Door", new Vector3(1, 2, 3), false), (door.Name, door.Transform.Position, door.Enabled));
        Assert.Equal("Door: the project has no sorting layer \"Frnt\"; the nearest is \"Front\"", Assert.Single(Log.Lines).Text);
    }

    [Fact]
    public void The_projects_order_of_sorting_layers_outranks_a_sprites_own_order()
    {
        Write("game.json", """{ "sortingLayers": ["Back", "Front"] }""");
        Write("dot.png", Png(1, 1, (_, _) => uint.MaxValue));
        Write(
            "Yard.scene.json",
            """
            { "objects": [
              { "name": "Camera", "position": [0, 0, -10], "components": [{ "type": "Camera" }] },
              { "name": "Door", "components": [{ "type": "SpriteRenderer", "sprite": "dot", "sortingLayer": "Front" }] },
              { "name": "Wall", "components": [{ "type": "SpriteRenderer", "sprite": "dot", "sortingLayer": "Back", "order": 9 }] }] }
            """
        );
        GameRun run = Begin();
        Scenes.Load("Yard");
        run.Frame(Tick);
        Assert.Equal(
            ["Wall", "Door"],
            run.Picture.Items.ToArray().Select(item => item.Source).OfType<SpriteRenderer>().Select(sprite => sprite.Name)
        );
    }

    [Fact]
    public void A_rectangle_lies_where_its_file_says_whatever_the_order_of_the_keys()
    {
        Write(
            "Menu.scene.json",
            """
            { "objects": [{ "name": "Menu", "components": [{ "type": "Canvas" }], "children": [
                { "name": "Title", "rect": { "offset": [10, -20], "size": [200, 40], "anchorMin": [0, 1], "anchorMax": [0, 1] }, "position": [0, 0, 3] }] }] }
            """
        );
        GameRun run = Begin();
        Scenes.Load("Menu");
        run.Frame(Tick);
        var title = (RectTransform)Scenes.Find("Title")!.Transform;
        Assert.Equal((new Vector2(10, -20), new Vector2(200, 40), 3), (title.Offset, title.Size, title.LocalPosition.Z));
        var copy = (RectTransform)title.GameObject.Copy(title.Parent).Transform;
        Assert.Equal((title.Offset, title.Size, title.Position), (copy.Offset, copy.Size, copy.Position));
    }

    [Theory]
    [InlineData("""{ "scenes": ["Yard"] }""", "scenes: there is no \"Yard.scene.json\"")]
    [InlineData("""{ "mixer": "Sounds/main" }""", "mixer: there is no \"Sounds/main.mixer.json\"")]
    [InlineData("""{ "gravity": -9.81 }""", "Gravity: 2 numbers in brackets are needed, not -9.81")]
    [InlineData("{\n  \"step\": 0.02\n  \"tags\": []\n}", "line 3: ")]
    public void A_wrong_project_file_ends_the_run_before_it_begins(string project, string problem)
    {
        Write("game.json", project);
        Assert.StartsWith($"game.json: {problem}", Assert.Throws<ContentException>(() => Begin()).Message);
        Write("game.json", "{}");
        Begin().Frame(Tick);
    }

    [Fact]
    public void Templates_may_refer_to_each_other_but_not_contain_themselves()
    {
        Write("Cat.template.json", """{ "components": [{ "type": "Post", "leadsTo": "Dog" }] }""");
        Write("Dog.template.json", """{ "components": [{ "type": "Post", "leadsTo": "Cat" }] }""");
        Write("Box.template.json", """{ "children": [{ "template": "Box" }] }""");
        Write("Hen.template.json", """{ "components": [{ "type": "Post", "leadsTo": "Egg" }] }""");
        Write("Egg.template.json", """{ "components": [{ "type": "Post" }], "children": [{ "template": "Hen" }] }""");
        Begin();
        Post cat = Assets.Find<Post>("Cat")!;
        Assert.Same(cat, cat.leadsTo!.leadsTo);
        Assert.Equal(
            "Box.template.json: \"Box\" would contain itself",
            Assert.Throws<ContentException>(() => Assets.Find<GameObject>("Box")).Message
        );
        Assert.Equal(
            "Egg.template.json: \"Hen\" would contain itself",
            Assert.Throws<ContentException>(() => Assets.Find<GameObject>("Hen")).Message
        );
    }

    [Fact]
    public void A_call_list_runs_in_order_with_arguments_converted_for_their_methods()
    {
        Write(
            "Yard.scene.json",
            """
            { "objects": [
                { "name": "Lever", "components": [{ "type": "Lever", "calls": [
                    { "target": "#Bell:Bell", "method": "Ring", "argument": 3 },
                    { "target": "#Bell:Bell", "method": "Enabled", "argument": false },
                    { "target": "#Bell", "method": "Hang", "argument": "#Lever" },
                    { "target": "#Bell", "method": "IsActive", "argument": false }] }] },
                { "name": "Bell", "components": [{ "type": "Bell" }] }] }
            """
        );
        Write(
            "Broken.scene.json",
            """{ "objects": [{ "name": "Lever", "components": [{ "type": "Lever", "calls": [{ "target": "#Lever", "method": "Pull", "argument": "x" }] }] }] }"""
        );
        GameRun run = Begin();
        Scenes.Load("Yard");
        run.Frame(Tick);
        Bell bell = Scenes.Find<Bell>()!;
        GameObject lever = Scenes.Find("Lever")!.Copy();
        lever.Get<Lever>()!.calls.Run();
        Assert.Equal((3, lever, false, false), (bell.Rung, bell.On, bell.Enabled, bell.GameObject.IsActive));
        Assert.Equal(
            "Broken.scene.json: Lever: Lever.calls[0]: Lever (GameObject) has no method \"Pull\"",
            Assert.Throws<ContentException>(() => Scenes.Load("Broken")).Message
        );
    }

    [Theory]
    [InlineData(
        """{ "name": "Door", "componets": [] }""",
        "Door: componets: scene objects have no such key; the nearest is \"components\""
    )]
    [InlineData("""{ "name": "Door", "tag": "Sky" }""", "Door: tag: the project knows no tag \"Sky\"")]
    [InlineData("""{ "name": "Door", "position": [1, 2] }""", "Door: position: 3 numbers in brackets are needed, not [1, 2]")]
    [InlineData("""{ "name": "Door", "components": [{ "type": "Pst" }] }""", "Door: no class is called \"Pst\"")]
    [InlineData("""{ "name": "Door", "components": [{ "type": "Note" }] }""", "Door: a Note is no Component")]
    [InlineData(
        """{ "name": "Door", "components": [{ "type": "Post", "leadsTo": "#Gate" }] }""",
        "Door: Post.leadsTo: nothing is called \"#Gate\""
    )]
    [InlineData(
        """{ "name": "Door", "components": [{ "type": "Post", "leadsTo": "#Twin" }] }""",
        "Door: Post.leadsTo: several objects are called \"Twin\": give the one that is meant an \"id\""
    )]
    [InlineData(
        """{ "name": "Door", "components": [{ "type": "Post", "notes": [{}, { "text": 5 }] }] }""",
        "Door: Post.notes[1].text: a text is needed, not 5"
    )]
    [InlineData(
        """{ "name": "Door", "components": [{ "type": "Post", "notes": [{ "type": "Process" }] }] }""",
        "Door: Post.notes[0]: no class is called \"Process\""
    )]
    [InlineData(
        """{ "name": "Door", "components": [{ "type": "Post", "notes": null }] }""",
        "Door: Post.notes: there must be a value"
    )]
    [InlineData(
        """{ "name": "Door", "components": [{ "type": "Post", "colour": "red" }] }""",
        "Door: Post.colour: a colour like \"#FF8800\" or, with its opacity, \"#FF8800CC\" is needed, not \"red\""
    )]
    [InlineData(
        """{ "name": "Door", "components": [{ "type": "Lamp", "rules": "Data/Roles" }] }""",
        "Door: Lamp.rules: there is no StreetRules \"Data/Roles\""
    )]
    public void An_error_names_file_object_and_field(string it, string problem)
    {
        Write("Scenes/Yard.scene.json", $$"""{ "objects": [{ "name": "Twin" }, { "name": "Twin" }, {{it}}] }""");
        GameRun run = Begin();
        run.Frame(Tick);
        Recorder recorder = new GameObject("Before").Add<Recorder>();
        var error = Assert.Throws<ContentException>(() => Scenes.Load("Scenes/Yard"));
        Assert.Equal($"Scenes/Yard.scene.json: {problem}", error.Message);
        run.Frame(Tick);
        Assert.True(recorder.IsActiveAndEnabled && Scenes.Find("Twin") is null);
    }

    public class Lever : Component
    {
        public CallList calls = new();
    }

    public class Bell : Component
    {
        public int Rung { get; private set; }
        public GameObject? On { get; private set; }

        private void Ring(int times) => Rung += times;

        private void Hang(GameObject on) => On = on;
    }
}

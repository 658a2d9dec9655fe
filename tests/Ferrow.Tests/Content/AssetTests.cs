/*
 * Checks how files in the content folder become assets: how names and types lead to them, how
 * sprites are cut from images, and how bad files are reported. A test writes its files first and
 * then calls Begin; problems show up either as a ContentException or as a null or substitute asset
 * with a line in Log. Several tests also cover an asset's life after loading, from sharing and
 * loading in the background to its release.
 */
using System.Text;

namespace Ferrow.Tests;

public class AssetTests : ContentTest
{
    /// <summary>
    /// The lowest byte is red and the highest alpha, so masking a pixel with 0xFF gives its red
    /// part.
    /// </summary>
    private const uint Red = 0xFF0000FF,
        Blue = 0xFFFF0000;

    [Fact]
    public void An_image_loads_as_a_shared_texture_and_sprite()
    {
        Write("Art/door.png", Png(2, 4, (x, y) => y == 0 ? Red : Blue));
        Begin();
        Texture texture = Assets.Find<Texture>("Art/door")!;
        Sprite sprite = Assets.Find<Sprite>("Art/door")!;
        Assert.Equal(("door", "door", 2, 4), (texture.Name, sprite.Name, texture.Width, texture.Height));
        // The picture is two pixels wide, so the two reds fill row 0 and the blue is the first
        // pixel of row 1.
        Assert.Equal([Red, Red, Blue], texture.Pixels[..3]); // rows from the bottom
        Assert.Equal((new Rect(0, 0, 2, 4), new Vector2(0.5f, 0.5f), 100), (sprite.Area, sprite.Pivot, sprite.PixelsPerUnit));
        Assert.Same(texture, sprite.Texture);
        Assert.Same(sprite, Assets.Find<Sprite>("Art/door"));
        // Paths are case-sensitive, and asking for a kind that the file does not provide gives
        // null rather than an exception.
        Assert.Null(Assets.Find<Sprite>("art/Door"));
        Assert.Null(Assets.Find<AudioClip>("Art/door"));
    }

    [Fact]
    public void A_sheet_is_cut_from_left_to_right_and_top_to_bottom()
    {
        Write("Art/walk.png", Png(20, 10, (_, _) => Red));
        Write("Art/walk.sprite.json", """{ "columns": 4, "rows": 2, "pivot": [0.5, 0], "pixelsPerUnit": 10 }""");
        Begin();
        // Cells are 20/4 by 10/2, so 5 by 5 pixels. Frame 5 is in column 5 % 4 = 1 and row 5 / 4 =
        // 1 counted from the top; that is the bottom row, and as y counts from the bottom its area
        // starts at (5, 0).
        Sprite frame = Assets.Find<Sprite>("Art/walk:walk_5")!;
        Assert.Equal(
            ("walk_5", new Rect(5, 0, 5, 5), new Vector2(0.5f, 0), 10),
            (frame.Name, frame.Area, frame.Pivot, frame.PixelsPerUnit)
        );
        // Without a frame name after the colon, the path of a sheet stands for its first sprite.
        Assert.Equal("walk_0", Assets.Find<Sprite>("Art/walk")!.Name);
        Assert.Null(Assets.Find<Sprite>("Art/walk:walk_8"));
        List<Sprite> all = [];
        Assets.FindAll(all, "Art");
        Assert.Equal(8, all.Count);
    }

    [Fact]
    public void A_sheet_can_hold_parts_of_different_sizes_by_name()
    {
        Write("Art/ann.png", Png(20, 10, (_, _) => Red));
        Write("Art/ann.sprite.json", """{ "frames": { "head": [0, 4, 6, 6], "arm": [8, 0, 12, 3] } }""");
        Write("Art/bob.png", Png(20, 10, (_, _) => Red));
        Write("Art/bob.sprite.json", """{ "frames": { "head": [0, 5, 6, 6] } }""");
        Begin();
        Assert.Equal(new Rect(8, 0, 12, 3), Assets.Find<Sprite>("Art/ann:arm")!.Area);
        Assert.Equal("head", Assets.Find<Sprite>("Art/ann")!.Name);
        // This head starts at 5 and is 6 high, which ends at 11 in a picture of height 10. The
        // head of Ann, from 4 to 10, just fits.
        Assert.Contains("\"head\"", Assert.Throws<ContentException>(() => Assets.Find<Sprite>("Art/bob:head")).Message);
    }

    [Fact]
    public void A_damaged_image_loads_as_missing_and_a_damaged_sound_as_silence_each_reported_once()
    {
        // The pixels vary so much that they compress badly, so half of the file really lacks a
        // good part of the picture.
        byte[] whole = Png(64, 64, (x, y) => (uint)(x * y * 7919) | 0xFF000000);
        Write("Art/torn.png", whole[..(whole.Length / 2)]);
        Write("Art/none.png", [1, 2, 3]);
        Write("Sounds/torn.ogg", [1, 2, 3]);
        Write("Yard.scene.json", """{ "objects": [{ "components": [{ "type": "SpriteRenderer", "sprite": "Art/torn" }] }] }""");
        GameRun run = Begin();
        Scenes.Load("Yard");
        run.Frame(Tick);
        Assert.Null(Scenes.Find<SpriteRenderer>()!.Sprite);
        Assert.Null(Assets.Find<Texture>("Art/none"));
        // A damaged sound is replaced by a clip of length 1, while a damaged image gives null. The
        // log below holds one line for each file, in the order in which they were first needed.
        Assert.Equal(1, Assets.Find<AudioClip>("Sounds/torn")!.Length);
        Assert.Equal(["Art/torn.png", "Art/none.png", "Sounds/torn.ogg"], Log.Lines.Select(line => line.Text.Split(':')[0]));
        Assert.Null(Texture.FromFile(whole.AsSpan(0, 100)));
    }

    /// <summary>
    /// The ending is compared with its case, so Thing.WAV counts as unread although .wav is
    /// supported.
    /// </summary>
    [Theory]
    [InlineData("Thing.mp3", "AudioClip", ".ogg and .wav")]
    [InlineData("Thing.WAV", "AudioClip", ".ogg and .wav")]
    [InlineData("Thing.mp4", "VideoClip", ".avi")]
    [InlineData("Thing.jpeg", "Sprite", ".png and .jpg")]
    public void A_file_with_an_ending_that_is_not_read_is_named_where_it_is_missed(string file, string kind, string endings)
    {
        string field =
            kind == "AudioClip" ? "AudioSource"
            : kind == "VideoClip" ? "VideoPlayer"
            : "SpriteRenderer";
        string key = kind == "Sprite" ? "sprite" : "clip";
        Write(file, "");
        Write(
            "Yard.scene.json",
            $$"""{ "objects": [{ "name": "It", "components": [{ "type": "{{field}}", "{{key}}": "Thing" }] }] }"""
        );
        Begin();
        // The first letter is left out so that the text matches whether or not it starts a
        // sentence.
        string missing = $"here is no {kind} \"Thing\": \"{file}\" is not read, only {endings}";
        Assert.Contains(missing, Assert.Throws<ContentException>(() => Scenes.Load("Yard")).Message);

        // A lookup from code returns null instead of throwing, and asking twice must leave a
        // single line in the log.
        for (int i = 0; i < 2; i++)
            Assert.Null(Assets.Find<Font>("Thing"));
        Assert.Contains(file, Assert.Single(Log.Lines).Text);
    }

    [Theory]
    [InlineData("thing", "the file is called \"Thing.png\"")]
    [InlineData("Thing.png", "leave out its ending .png")]
    public void A_name_that_nearly_is_that_of_a_file_is_reported_with_the_remedy(string name, string remedy)
    {
        Write("Thing.png", "");
        Write(
            "Yard.scene.json",
            $$"""{ "objects": [{ "name": "It", "components": [{ "type": "SpriteRenderer", "sprite": "{{name}}" }] }] }"""
        );
        Begin();
        string message = Assert.Throws<ContentException>(() => Scenes.Load("Yard")).Message;
        Assert.EndsWith($"there is no Sprite \"{name}\": {remedy}", message);
    }

    [Fact]
    public void A_content_file_may_begin_with_a_byte_order_mark()
    {
        Write("game.json", "\uFEFF{ \"product\": \"Yard\" }");
        Begin();
        Assert.Equal("Yard", App.Product);
    }

    [Theory]
    [InlineData("utf-16")]
    [InlineData("utf-16BE")]
    public void A_content_file_that_is_saved_as_UTF_16_is_refused_with_the_remedy(string name)
    {
        var encoding = Encoding.GetEncoding(name);
        // The bytes are written as they are, byte order mark included, since that mark tells the
        // two UTF-16 forms apart. Begin itself throws, because game.json is read at the start.
        Write("game.json", [.. encoding.Preamble, .. encoding.GetBytes("{ \"product\": \"Yard\" }")]);
        string problem = Assert.Throws<ContentException>(() => Begin()).Message;
        Assert.Equal("game.json: it is saved as UTF-16; save it as UTF-8", problem);
    }

    [Fact]
    public void An_image_that_fails_to_decode_when_drawn_is_missing_from_then_on()
    {
        byte[] data = Png(64, 64, (x, y) => (uint)(x * y * 7919) | 0xFF000000);
        // A PNG's signature and header take the first 33 bytes, so they stay intact and the
        // texture is found with its size known. The damage shows only when the pixels are decoded.
        data.AsSpan(60, 40).Fill(0xFF);
        Write("Art/bent.png", data);
        GameRun run = Begin();
        Texture bent = Assets.Find<Texture>("Art/bent")!;
        Assert.Equal(0u, bent.Pixels[0]);
        run.Frame(Tick);
        // After the frame the texture is no longer alive and a new lookup gives null; reading the
        // pixels, drawing and looking up again have together logged one line.
        Assert.Equal((false, null, 1), (bent.Alive(), Assets.Find<Texture>("Art/bent"), Log.Lines.Count));
    }

    [Fact]
    public void The_reason_why_an_image_is_damaged_can_be_read()
    {
        const string GreyWithUnknownPart =
            "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAAAAAA6fptVAAAAAE9ERFPz1zgkAAAACklEQVR4nGNoAAAAggCBd81ytgAAAABJRU5ErkJggg==";
        Write("odd.png", Convert.FromBase64String(GreyWithUnknownPart));
        Begin();
        // As with the bent picture, the lookup succeeds and the failure shows as empty pixels, so
        // the log is read after them.
        Assert.Equal(0u, Assets.Find<Texture>("odd")!.Pixels[0]);
        Assert.Equal("odd.png: the picture is damaged: one of its parts is damaged", Assert.Single(Log.Lines).Text);
    }

    [Fact]
    public void A_picture_that_is_too_large_is_not_called_damaged()
    {
        // 16385 is 2^14 + 1. The height of 1 keeps the data small, so it is the width alone that
        // is refused.
        Write("wide.png", Png(16385, 1, (x, _) => (uint)(x * 7919) | 0xFF000000));
        Begin();
        Assert.Null(Assets.Find<Texture>("wide"));
        Assert.StartsWith("wide.png: it has 16385 by 1 pixels", Assert.Single(Log.Lines).Text);
    }

    [Fact]
    public void All_assets_of_a_kind_come_in_path_order()
    {
        Write("Texts/b.txt", "B");
        Write("Texts/More/c.json", "[]");
        Write("Texts/a.csv", "A");
        Write("Texts/rules.asset.json", """{ "type": "StreetRules" }""");
        Write("Text.txt", "outside");
        Begin();
        List<TextAsset> texts = [];
        Assets.FindAll(texts, "Texts");
        // The order is that of the whole path, not of the name: "More/c" precedes "a" because
        // capitals sort before small letters. Text.txt lies outside the folder although its path
        // begins alike, and the data asset is no TextAsset.
        Assert.Equal(["c", "a", "b"], texts.Select(text => text.Name));
        Assert.Equal("rules", Assets.Find<StreetRules>("Texts/rules")!.Name);
    }

    [Fact]
    public void Data_assets_may_have_circular_references()
    {
        Write("A.asset.json", """{ "type": "Recipe", "serves": 2, "steps": [{ "uses": "B" }] }""");
        Write("B.asset.json", """{ "type": "Recipe", "steps": [{ "uses": "A" }] }""");
        Write("C.asset.json", """{ "type": "Recipe", "steps": [{ "uses": "D" }] }""");
        Write("D.asset.json", """{ "type": "Recipe", "steps": [{ "uses": "C", "txt": "" }] }""");
        Begin();
        TypesTests.Recipe a = Assets.Find<TypesTests.Recipe>("A")!;
        // The reference from B back to A must lead to the very object that is being loaded, not to
        // a second copy.
        Assert.Same(a, a.Steps[0].Uses!.Steps[0].Uses);
        // The mistake is in D but comes to light on loading C. The second attempt must fail alike,
        // which shows that no half-loaded C or D was left behind as if it were complete.
        for (int attempt = 0; attempt < 2; attempt++)
        {
            string problem = Assert.Throws<ContentException>(() => Assets.Find<TypesTests.Recipe>("C")).Message;
            Assert.Equal("D.asset.json: Steps[0].txt: a Step has no such field; the nearest is \"Text\"", problem);
        }
    }

    [Fact]
    public void A_load_by_key_ends_in_a_later_frame_or_at_once_if_the_asset_is_cached()
    {
        Write("game.json", """{ "keys": { "The door": "Art/door" } }""");
        Write("Art/door.png", Png(2, 2, (_, _) => Red));
        GameRun run = Begin();
        List<string> done = [];
        AssetLoad<Sprite> load = Assets.Load<Sprite>("The door");
        AssetLoad<Sprite> missing = Assets.Load<Sprite>("The window");
        load.Done += it => done.Add(it.Result!.Name);
        missing.Done += it => done.Add(it.Result is null ? "nothing" : "something");
        Assert.False(load.IsDone);
        Worker.Await(() => load.IsDone && missing.IsDone, () => run.Frame(Tick));
        // The two loads may end in either order, so the names are sorted before comparing. A
        // failed load raises Done as well, with a null Result.
        Assert.Equal(["door", "nothing"], done.Order());
        Assert.Equal((false, true, 1), (load.IsFailed, missing.IsFailed, Log.Lines.Count));

        // A handler added after the end is called immediately, so callers need not check IsDone
        // first.
        load.Done += _ => done.Add("at once");
        Assert.Equal("at once", done[^1]);
        Assert.Same(load.Result, Assets.Load<Sprite>("Art/door").Result);

        Write("Art/gate.png", Png(2, 2, (_, _) => Red));
        Begin();
        AssetLoad<Texture> urgent = Assets.Load<Texture>("Art/gate");
        // Finish completes the load without any frame being run, so Result can be read on the next
        // line.
        urgent.Finish();
        Assert.Equal("gate", urgent.Result!.Name);
    }

    [Fact]
    public void Only_unreferenced_textures_are_released()
    {
        Write("Art/walk.png", Png(4, 4, (_, _) => Red));
        Write("Art/walk.sprite.json", """{ "columns": 4 }""");
        Write("Art/door.png", Png(2, 2, (_, _) => Red));
        GameRun run = Begin();
        run.Frame(Tick);
        var renderer = new GameObject("Ann").Add<SpriteRenderer>();
        renderer.Sprite = Assets.Find<Sprite>("Art/walk:walk_2");
        WeakReference door = Touch("Art/door"),
            frame = Touch("Art/walk:walk_1");
        GC.Collect(); // ends a background collection, during which another one would not begin
        Assets.ReleaseUnused();
        Assert.Same(renderer.Sprite, Assets.Find<Sprite>("Art/walk:walk_2"));
        // The door is referenced by nothing but the cache, so it must go while frames run. Frame
        // walk_1 has no user either, but stays alive because walk_2, cut from the same texture, is
        // in use by the renderer.
        Worker.Await(() => !door.IsAlive, () => run.Frame(Tick));
        Assert.True(frame.IsAlive);
        Assert.Same(renderer.Sprite, Assets.Find<Sprite>("Art/walk:walk_2"));
        // Release is not final: the next lookup loads the door from its file again.
        Assert.NotNull(Assets.Find<Sprite>("Art/door"));

        // Without inlining, the sprite is referenced only inside this call. Otherwise a leftover
        // reference in the test's own frame could keep it alive and the wait above would not end
        // as expected.
        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        static WeakReference Touch(string path) => new(Assets.Find<Sprite>(path));
    }

    [Fact]
    public void A_screenshot_can_be_resized_encoded_and_read_back()
    {
        Begin();
        var picture = new Texture(64, 32);
        // 32 * 32 = 1024 pixels are 16 rows of 64, so the lower half is red and the upper half
        // blue.
        for (int i = 0; i < picture.Pixels.Length; i++)
            picture.Pixels[i] = i < 32 * 32 ? Red : Blue;
        Texture small = picture.Resized(32, 16);
        Assert.Equal((Red, Blue), (small.Pixels[0], small.Pixels[^1]));
        Texture back = Texture.FromFile(small.ToJpeg(95))!;
        Assert.Equal((32, 16), (back.Width, back.Height));
        // JPEG is lossy, so the red part is compared within a range: near 255 in the red corner
        // and near 0 in the blue one.
        Assert.InRange(back.Pixels[0] & 0xFF, 240u, 255u);
        Assert.InRange(back.Pixels[^1] & 0xFF, 0u, 15u);
    }
}

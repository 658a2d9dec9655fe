/*
 * Runs the game once in a real window and reads back what it drew. The game's components leave
 * their findings in static members of Uploads and Words, and the window test looks at these only
 * after the run has ended. The tests of the key table and of the failure page open no window.
 */
namespace Ferrow.Window.Tests;

/// <summary>What the player sees in the real window. One test opens it: a process can open only one window.</summary>
[Collection(nameof(GameRun))]
public class WindowTests
{
    private const uint Sea = 0xFF800000,
        Red = 0xFF0000FF; // as bytes: red, green, blue, opacity

    [Fact]
    public void Sprites_texts_and_meshes_show_where_the_game_says_and_blend()
    {
        Assert.SkipWhen(
            OperatingSystem.IsLinux() && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY")),
            "There is no display: ./test brings one."
        );
        // Returns once Words has called App.Quit, so everything below reads what the components
        // have left behind.
        GameWindow.Run(new RunOptions { Content = Path.Combine(AppContext.BaseDirectory, "Content") });
        Assert.Equal(Enumerable.Repeat(Red, 6), Uploads.Middles);

        Texture picture = Words.Picture!;
        Vector2 back = Words.Places["Back"],
            front = Words.Places["Front"];
        // A world unit is taken as a tenth of the picture's height. Back is red 0.4 units from its
        // middle and sea at 0.6, so it is one unit wide.
        float unit = picture.Height / 10f;

        Assert.Equal(Red, At(back - new Vector2(unit * 0.4f, 0)));
        Assert.Equal(Sea, At(back - new Vector2(unit * 0.6f, 0)));
        Assert.Equal(Sea, At(back + new Vector2(0, unit * 0.6f)));
        // Red and green each come to about half of 255, which is 127.5; the ranges leave room for
        // rounding.
        uint blended = At((back + front) / 2);
        Assert.InRange(blended & 0xFF, 0x7Eu, 0x80u);
        Assert.InRange(blended >> 8 & 0xFF, 0x7Fu, 0x81u);
        Assert.Equal(0xFF000060, At(Words.Places["Bright"]));
        // A quarter of white is 255 / 4, about 64 or 0x40. Without mipmaps, single pixels would
        // come out white or black.
        for (int x = -20; x <= 20; x++)
            Assert.InRange(At(Words.Places["Stripes"] + new Vector2(x, 0)) & 0xFF, 0x3Eu, 0x42u);

        Vector2 inset = new Vector2(picture.Width, picture.Height) * 0.2f;
        Assert.Equal(Red, At(inset));
        Assert.Equal(0xFF00FF00, At(inset + new Vector2(unit * 0.8f, 0)));
        Assert.Equal(0xFFFF0000, At(inset + new Vector2(0, unit * 0.8f)));

        List<Vector2> ink = [];
        // The picture's rows count from the bottom but Words.Box from the top, so y is turned
        // over.
        for (int y = 0; y < picture.Height; y++)
        for (int x = 0; x < picture.Width; x++)
            if ((picture.Pixels[y * picture.Width + x] & 0xFFFF) == 0xFFFF)
                ink.Add(new Vector2(x, picture.Height - 1 - y));
        Assert.InRange(ink.Max(p => p.X) - ink.Min(p => p.X), Words.Size.X * 0.9f, Words.Size.X);
        Assert.All(ink, p => Assert.True(Words.Box.Contains(p), $"{p} lies outside the text's box"));

        uint At(Vector2 place) => picture.Pixels[(int)place.Y * picture.Width + (int)place.X];
    }

    [Fact]
    public void Every_key_that_a_game_can_ask_for_arrives()
    {
        IEnumerable<Key> arriving = Enumerable
            .Range(0, 300)
            .SelectMany(code => (Key[])[KeyTable.Find(code), KeyTable.Find(code | 1 << 30)]);
        Assert.Empty(Enum.GetValues<Key>().Except(arriving));
    }

    /// <summary>
    /// A Latin letter counts by what it types, so 'q' at position 4 is Q, while 'ф' at the same
    /// position falls back to A.
    /// </summary>
    [Theory]
    [InlineData('q', 4, true, Key.Q)] // French: the A's position
    [InlineData('é', 31, true, Key.Alpha2)]
    [InlineData('-', 35, true, Key.Alpha6)]
    [InlineData('ф', 4, false, Key.A)] // Russian
    [InlineData(';', 20, false, Key.Q)] // Greek
    [InlineData(13, 40, false, Key.Return)]
    [InlineData(1 << 30 | 82, 82, false, Key.UpArrow)]
    public void A_digit_and_a_key_that_types_none_of_ours_count_by_their_position(
        int code,
        int scanCode,
        bool isLatin,
        Key key
    ) => Assert.Equal(key, KeyTable.Find(code, scanCode, isLatin));

    [Fact]
    public void A_game_that_cannot_start_shows_the_error_until_the_player_has_read_it()
    {
        using var run = new GameRun(new RunOptions());
        new GameObject("Failure").Add<FailurePage>().Message = "There is no scene \"Nowhere\".";
        run.Frame(0);
        run.Frame(0.1f);
        Assert.Contains(run.Picture.Items.ToArray(), item => item.Text?.Contains("Nowhere") == true);
        // The key takes effect in the next frame, which ends the run.
        Input.Keyboard.Press(Key.Escape);
        run.Frame(0.1f);
        Assert.Null(GameRun.CurrentOrNull);
    }
}

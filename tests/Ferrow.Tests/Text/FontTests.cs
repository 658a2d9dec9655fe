/*
 * Checks reading, choosing and replacing fonts, using the font embedded in the engine's assembly
 * as the sound sample. Tests cut or change copies of its bytes to get damaged files, so the shared
 * array itself must stay unchanged.
 */
using System.Text;

namespace Ferrow.Tests;

public class FontTests : ContentTest
{
    private static readonly byte[] _font = ReadFont();

    [Fact]
    public void A_damaged_font_is_refused_before_any_glyph_is_read()
    {
        byte[] changed = [.. _font];
        // One flipped bit in the middle leaves the length and the header as they were, so only a
        // check of the contents can notice it.
        changed[_font.Length / 2] ^= 1;
        byte[][] damaged =
        [
            [],
            Encoding.UTF8.GetBytes("This is no font, however long it may be."),
            _font[..(_font.Length / 2)],
            changed,
        ];
        Assert.All(damaged, data => Assert.Throws<InvalidDataException>(() => FontFile.Read(data)));
        // The unchanged font must pass, and glyph 0 stands for a missing character.
        Assert.NotEqual(0, FontFile.Read(_font).GlyphOf(new Rune('a')));
    }

    [Fact]
    public void The_project_sets_the_default_font()
    {
        Write("Fonts/Title.ttf", _font);
        Write("Fonts/Broken.ttf", _font[..5000]);
        Write("game.json", "{ \"font\": \"Fonts/Title\" }");
        GameRun run = Begin();
        Assert.Equal(Assets.Find<Font>("Fonts/Title"), run.Text.DefaultFont);

        Write("game.json", "{ \"font\": \"Fonts/Broken\" }");
        run = Begin();
        // A style without a font uses the default one, so a real width shows that a readable font
        // took the broken one's place.
        Assert.True(new TextStyle(null, 20, default).Measure("still readable").X > 100);
        Assert.Contains(run.Log.Lines, line => line.Kind == LogKind.Error && line.Text.Contains("Fonts/Broken.ttf"));
    }

    [Fact]
    public void Missing_glyphs_come_from_system_fonts()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            File.WriteAllBytes(Path.Combine(folder, "Broken.ttf"), _font[..1000]);
            File.WriteAllBytes(Path.Combine(folder, "Empty.otf"), []);
            File.WriteAllBytes(Path.Combine(folder, "Whole.ttf"), _font);
            // Damaged files and a missing folder are passed over, and the search goes on to the
            // whole font. A character that no font has gives null.
            var fonts = new SystemFonts(folder, folder + "/missing");
            Assert.True(fonts.Find(new Rune('Ж'))!.GlyphOf(new Rune('Ж')) > 0);
            Assert.Null(fonts.Find(new Rune('世')));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static byte[] ReadFont()
    {
        using Stream stream = typeof(Font).Assembly.GetManifestResourceStream("Inter-Regular.ttf")!;
        var data = new byte[stream.Length];
        // A single Read may return fewer bytes than asked for; ReadExactly fills the array or
        // throws.
        stream.ReadExactly(data);
        return data;
    }
}

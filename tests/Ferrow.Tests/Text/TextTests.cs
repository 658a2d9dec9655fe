/*
 * Checks line breaking, alignment, tags and drawing of text, mostly by comparing sizes and the
 * draw list instead of pictures. Expected widths are measured with the same style, so the tests do
 * not depend on the font's exact figures. Paint is the common path: it clears the shared draw
 * list, lays the text out in a box and draws it, after which a test may read both the returned
 * item and _list.
 */
namespace Ferrow.Tests;

public class TextTests : EngineTest
{
    private static readonly TextStyle _style = new(null, 20, new Color(1, 1, 1));

    private readonly TextBlock _text = new();
    private readonly DrawList _list = new();

    /// <summary>
    /// The second value is the room given, the third the expected lines. Spaces at a line's end do
    /// not count, non-breaking hyphens and spaces hold words together, a word wider than the room
    /// is cut, and a closing quote stays with its full stop.
    /// </summary>
    [Theory]
    [InlineData("one two three", "one two ", "one two|three")]
    [InlineData("one two", "one tw", "one|two")]
    [InlineData("well-known", "well-know", "well-|known")]
    [InlineData("a well\u2011known", "a well\u2011know", "a|well\u2011known")]
    [InlineData("10 km\u00A0away", "10 km awa", "10|km away")]
    [InlineData("so incomprehensible", "incompre", "so|incompre|hensible")]
    [InlineData("a\n\nb", "a", "a||b")]
    [InlineData("the end.”", "the end.", "the|end.”")]
    public void Lines_end_where_a_reader_expects_it(string text, string widest, string lines)
    {
        string[] expected = lines.Split('|');
        float width = expected.Max(line => _style.Measure(line).X);
        Vector2 size = _style.Measure(text, _style.Measure(widest).X);
        // Only the total size is compared: the widest expected line and the number of lines. A
        // break in the wrong place shows up in one of the two.
        Assert.Equal(new Vector2(width, expected.Length * _style.Measure("x").Y), size, (a, b) => Vector2.Distance(a, b) < 0.1f);
    }

    /// <summary>
    /// Plain wrapping gives "one two one" and "two"; balancing narrows this to "one two" twice. The
    /// height must equal that of the unbalanced text, so balancing adds no line.
    /// </summary>
    [Theory]
    [InlineData("one two one two", "one two one ", "one two")]
    [InlineData("incomprehensible is", "incomprehensible i", "incomprehensible")] // two even halves would split the word
    [InlineData("one\none two one two", "one two one ", "one two")]
    public void Balanced_lines_are_as_short_as_their_number_allows(string text, string room, string longestLine)
    {
        float width = _style.Measure(room).X;
        Vector2 size = (_style with { IsBalanced = true }).Measure(text, width);
        Assert.Equal(_style.Measure(longestLine).X, size.X, tolerance: 0.5f);
        Assert.Equal(_style.Measure(text, width).Y, size.Y);
    }

    [Fact]
    public void A_carriage_return_after_a_full_line_adds_no_blank_line()
    {
        float width = _style.Measure("one").X;
        Assert.Equal(_style.Measure("one \na", width), _style.Measure("one \r\na", width));
    }

    [Fact]
    public void Text_is_drawn_at_the_size_it_was_measured_at()
    {
        // An H has hardly any room at its sides, so the ink must reach from end to end.
        Vector2 size = _style.Measure("HHHHHHHHHH");
        foreach (float zoom in new[] { 1f, 1.37f, 3f })
        {
            Rect area = Paint("HHHHHHHHHH", _style, zoom: zoom).Area;
            // The area is in zoomed pixels, so it is divided by the zoom to compare it with the
            // measured width.
            Assert.InRange(area.Width / zoom, size.X - 4, size.X + 1);
        }
    }

    [Fact]
    public void Text_lies_in_its_box_as_it_is_aligned()
    {
        Rect low = Paint("Hi", _style with { Align = TextAlign.BottomRight }, new Vector2(300, 200)).Area;
        Rect high = Paint("Hi", _style with { Align = TextAlign.TopLeft }, new Vector2(300, 200)).Area;
        // Y grows upwards here: text at the bottom has a small Y, and text at the top ends near
        // the box height of 200.
        Assert.InRange(low.X + low.Width, 295, 301);
        Assert.InRange(low.Y, 0, 10);
        Assert.InRange(high.X, 0, 5);
        Assert.InRange(high.Y + high.Height, 190, 200);
    }

    /// <summary>
    /// Tag names ignore case and need not be closed. Unknown names, missing or invalid values and
    /// unfinished tags stay as text; 1e39 is too large for a float, so it counts as invalid.
    /// </summary>
    [Theory]
    [InlineData("<b>Bold</b> and <I>not</I>", "Bold and not")]
    [InlineData("1 < 2, <foo> </foo> <size> <color=nothing>", "1 < 2, <foo> </foo> <size> <color=nothing>")]
    [InlineData("<uppercase>loud<b> and bold</uppercase>, then quiet", "LOUD AND BOLD, then quiet")]
    [InlineData("<color=#FF0000><link=\"a b\">H<sub>2</sub>O", "H2O")]
    [InlineData("open <b", "open <b")]
    [InlineData("<size=1e39>huge", "<size=1e39>huge")]
    public void Known_tags_are_applied_and_everything_else_is_text(string text, string read)
    {
        Assert.Equal(read, Paint(text, _style).Text);
        Assert.Equal(text, Paint(text, _style with { HasTags = false }).Text);
    }

    [Fact]
    public void A_colour_tag_fades_with_the_text()
    {
        Paint("<color=#FF0000>H", _style with { Color = new Color(0, 1, 0, 0.5f) });
        // The tag replaces the green but keeps the opacity of 0.5. Colours are multiplied by their
        // opacity, so red and alpha are both 0x80 and the other two are 0.
        Assert.All(_list.Vertices.ToArray(), vertex => Assert.Equal(0x80000080, vertex.Color));
    }

    [Fact]
    public void Showing_a_part_of_the_text_leaves_every_letter_in_its_place()
    {
        const string Text = "<b>Hello</b> there, my friend";
        Paint(Text, _style, new Vector2(100, 100));
        DrawVertex[] whole = _list.Vertices.ToArray();
        // Tags do not count as characters, so 7 gives "Hello t". Its vertices must equal the start
        // of the whole text's, which means that the layout does not depend on the visible part.
        DrawItem item = Paint(Text, _style, new Vector2(100, 100), visible: 7);

        Assert.Equal("Hello t", item.Text);
        Assert.Equal(whole[.._list.Vertices.Length], _list.Vertices.ToArray());
        // The list is not cleared here, so the one item counted below is the earlier one, and zero
        // characters add nothing.
        _text.Paint(_list, null, Matrix3x2.Identity, _style.Color, visibleCharacters: 0);
        Assert.Equal(1, _list.Items.Length);
    }

    [Fact]
    public void An_unknown_letter_shows_as_a_box_and_an_unknown_space_as_a_plain_one()
    {
        Assert.True(Paint("\uE123", _style).Area.Width > 5);
        Assert.Equal(_style.Measure("a b"), _style.Measure("a\u3000b"));
    }

    [Fact]
    public void Letters_stay_readable_when_zooming_has_used_up_many_sizes()
    {
        // The zoom runs from 1 to about 8.5 in 1500 steps, each asking for glyphs of another size.
        for (int i = 0; i < 1500; i++)
        {
            Run.Text.Glyphs.BeginFrame();
            Paint("MWQ@&", _style, zoom: 1 + i / 200f);
            Run.Text.Glyphs.EndFrame();
        }
        DrawItem item = Paint("I", _style);
        ReadOnlySpan<DrawVertex> corners = _list.Vertices;
        // Corners 0 and 2 lie opposite each other, so their mean is the middle of the letter in
        // the texture. The stem of an "I" passes through it, so that pixel must be solid white.
        Vector2 middle =
            (corners[0].Coordinate + corners[2].Coordinate) / 2 * new Vector2(item.Texture!.Width, item.Texture.Height);
        Assert.Equal(0xFFFFFFFF, item.Texture.Pixels[(int)middle.Y * item.Texture.Width + (int)middle.X]);
    }

    [Fact]
    public void Text_that_stays_the_same_allocates_nothing()
    {
        float opacity = 1;
        // The first call fills the buffers and caches; only later calls have to do without
        // allocations. The opacity changes each time, so a new colour alone must not cost any
        // memory either.
        PaintAndMeasure();
        Assert.Equal(0, Allocated.By(PaintAndMeasure));

        void PaintAndMeasure()
        {
            Paint(
                "A <b>steady</b> line of text",
                _style with
                {
                    Color = new Color(1, 1, 1, opacity -= 0.1f),
                },
                new Vector2(100, 50),
                visible: 12
            );
            _style.Measure("another line");
        }
    }

    /// <summary>
    /// A visible count of -1 shows the whole text. The result is the first item, so the text must
    /// draw something.
    /// </summary>
    private DrawItem Paint(string text, TextStyle style, Vector2? box = null, float zoom = 1, int visible = -1)
    {
        _list.Clear();
        _text.Set(text, style, box ?? new Vector2(1000, 100));
        _text.Paint(_list, null, Matrix3x2.CreateScale(zoom), new Color(1, 1, 1), visible);
        return _list.Items[0];
    }
}

/*
 * Checks the text forms used in saves: numbers and vectors, escaped free text, and the choice of
 * IDs for new records. Saves must read the same on any machine, so numbers are tested under
 * several cultures.
 */
namespace TLW.Tests;

public class SaveTextTests
{
    /// <summary>
    /// German writes a decimal comma, which would clash with the comma between vector parts, and
    /// Swedish can use a minus sign other than the ASCII one.
    /// </summary>
    [Theory]
    [InlineData("en-US")]
    [InlineData("de-DE")]
    [InlineData("sv-SE")]
    public void Numbers_round_trip_exactly_in_any_culture(string culture)
    {
        using CultureScope scope = new(culture);
        Assert.Equal("-1.5,0,16777216", SaveText.Of(new Vector3(-1.5f, 0, 16777216)));
        foreach (float value in (float[])[0.1f, -2.5f, 16777217f, 1e-20f, float.MaxValue])
            Assert.Equal(value, SaveText.Float(SaveText.Of(value)));
        Assert.Equal(-12, SaveText.Int(SaveText.Of(-12)));
    }

    [Fact]
    public void What_cannot_be_read_counts_as_zero()
    {
        Assert.Equal((0, 0f), (SaveText.Int("x"), SaveText.Float("")));
        // One unreadable part costs only itself, but a wrong number of parts makes the whole
        // vector zero.
        Assert.Equal(new Vector3(1, 0, 3), SaveText.Vector3("1,x,3"));
        Assert.Equal(Vector3.Zero, SaveText.Vector3("1,2"));
        Assert.Equal(Vector3.Zero, SaveText.Vector3("1,2,3,4"));
    }

    [Fact]
    public void Free_text_is_safe_between_separators()
    {
        string saved = TaleGame.PrepareStringForSaving("a|b:c");
        Assert.Equal("a*PIPE*b*COLON*c", saved);
        Assert.Equal("a|b:c", TaleGame.PrepareStringForLoading(saved));
        Assert.Equal("", TaleGame.PrepareStringForSaving(null));
    }

    /// <summary>
    /// The result is the smallest free number from the lowest on. Gaps are filled ({1, 2} gives 0),
    /// and order or duplicates make no difference.
    /// </summary>
    [Theory]
    [InlineData(new int[0], 0, 0)]
    [InlineData(new[] { 0, 1, 2 }, 0, 3)]
    [InlineData(new[] { 1, 0 }, 0, 2)]
    [InlineData(new[] { 1, 2 }, 0, 0)]
    [InlineData(new[] { 2, 1, 1 }, 1, 3)]
    public void A_new_record_never_takes_the_ID_of_another(int[] used, int lowest, int expected) =>
        Assert.Equal(expected, NewID.For(used, lowest));
}

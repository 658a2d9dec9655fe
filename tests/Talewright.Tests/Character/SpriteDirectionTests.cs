/*
 * Checks which directional sprite is chosen for a facing angle, by comparing the choice with a
 * plain search over the available directions, and checks that the saved text of the directions is
 * read back unchanged.
 */
namespace TLW.Tests;

public class SpriteDirectionTests
{
    /// <summary>
    /// The position in this list is also the position in _angles and in the eight-character text,
    /// so the three must keep the same order: entry 1 is "L", at 90 degrees.
    /// </summary>
    private static readonly string[] _suffixes = ["D", "L", "R", "U", "DL", "UL", "UR", "DR"];
    private static readonly int[] _angles = [0, 90, 270, 180, 45, 135, 225, 315];

    [Fact]
    public void The_available_direction_nearest_to_the_facing_is_shown()
    {
        // Runs through the 255 sets with at least one direction. The empty set is left out, as it
        // has no nearest direction.
        for (int set = 1; set < 256; set++)
        {
            SpriteDirectionData data = new();
            // Bit i becomes character i, so set 5 reads "10100000" and offers D and R.
            data.LoadData(string.Concat(Enumerable.Range(0, 8).Select(i => (set >> i & 1) == 1 ? '1' : '0')));
            for (int facing = 0; facing < 360; facing++)
            {
                int shown = Array.IndexOf(_suffixes, data.GetDirectionalSuffix(facing));
                int nearest = Enumerable.Range(0, 8).Where(i => (set >> i & 1) == 1).Min(i => Distance(_angles[i], facing));
                // Distances are compared, not names, so either side of a tie passes: with D and L
                // available, 45 is equally far from both.
                Assert.True(
                    (set >> shown & 1) == 1 && Distance(_angles[shown], facing) == nearest,
                    $"{data.SaveData()} at {facing}"
                );
            }
        }
    }

    [Theory]
    [InlineData("11110000", Directions.Four)]
    [InlineData("11111111", Directions.Eight)]
    [InlineData("00000000", Directions.None)]
    [InlineData("01100000", Directions.Custom)]
    public void Saved_directions_are_read_back(string text, Directions directions)
    {
        SpriteDirectionData data = new();
        data.LoadData(text);
        Assert.Equal((text, directions), (data.SaveData(), data.directions));

        // A text of the wrong length must leave the directions read before as they were.
        data.LoadData("1111");
        Assert.Equal(text, data.SaveData());
        Assert.Equal(text, new SpriteDirectionData(data).SaveData());
    }

    /// <summary>
    /// Measures the shorter way round the circle: 350 and 0 are 10 degrees apart, not 350.
    /// </summary>
    private static int Distance(int a, int b) => Math.Min(Math.Abs(a - b), 360 - Math.Abs(a - b));
}

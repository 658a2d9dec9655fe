/*
 * Pins down the conventions of the maths helpers: rotation directions, rounding, curves, random
 * ranges and bounded turns. The tests call static functions directly and need no running engine.
 * Chance keeps its generator state between calls, so its test seeds it before drawing.
 */
namespace Ferrow.Tests;

public class MathsTests
{
    [Fact]
    public void Rotations_follow_the_engines_handedness()
    {
        Assert.True(
            Close(Vector3.UnitX, Vector3.Transform(Vector3.UnitZ, Maths.Rotation(new(0, 90, 0)))),
            "yaw turns clockwise seen from above"
        );
        Assert.True(Close(-Vector3.UnitY, Vector3.Transform(Vector3.UnitZ, Maths.Rotation(new(90, 0, 0)))), "pitch looks down");
        Assert.True(
            Close(Vector3.UnitY, Vector3.Transform(Vector3.UnitX, Maths.Rotation(new(0, 0, 90)))),
            "roll turns anticlockwise"
        );
    }

    [Fact]
    public void Angles_and_rotation_undo_each_other()
    {
        // Pitch stops at 85 degrees because yaw and roll cannot be told apart at 90. Rotations are
        // compared instead of angles, since different angles can describe the same rotation.
        for (int pitch = -85; pitch <= 85; pitch += 17)
        for (int yaw = 0; yaw < 360; yaw += 40)
        for (int roll = 0; roll < 360; roll += 50)
        {
            Quaternion q = Maths.Rotation(new Vector3(pitch, yaw, roll));
            Assert.True(Maths.Angle(q, Maths.Rotation(Maths.Angles(q))) < 0.1f, $"{pitch}, {yaw}, {roll}");
        }
    }

    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(0, -1, 0)]
    [InlineData(1, 0, 0)]
    [InlineData(0.3f, 5, -2)]
    public void Look_maps_forward_to_the_direction_also_straight_up(float x, float y, float z)
    {
        var direction = new Vector3(x, y, z);
        Assert.True(Close(Vector3.Normalize(direction), Vector3.Transform(Vector3.UnitZ, Maths.Look(direction))));
    }

    /// <summary>
    /// NaN, infinity and values beyond the int range, such as 3e9, give int.MinValue. Flooring
    /// would turn -2.9 into -3.
    /// </summary>
    [Theory]
    [InlineData(2.9f, 2)]
    [InlineData(-2.9f, -2)]
    [InlineData(float.NaN, int.MinValue)]
    [InlineData(float.PositiveInfinity, int.MinValue)]
    [InlineData(3e9f, int.MinValue)]
    public void Whole_cuts_towards_zero(float value, int whole) => Assert.Equal(whole, Maths.Whole(value));

    [Fact]
    public void A_curve_is_smooth_between_its_keys_and_constant_outside_them()
    {
        Curve ease = Curve.Ease();
        Assert.Equal([0, 0, 0.5f, 1, 1], new[] { -1, 0, 0.5f, 1, 7 }.Select(ease.At));
        // A smooth start stays well below the straight line, which would give 0.1 here.
        Assert.InRange(ease.At(0.1f), 0.02f, 0.04f);
        Assert.Equal(0.3f, Curve.Linear().At(0.3f), 0.0001f);
        Assert.Equal(0, new Curve().At(1));
    }

    [Fact]
    public void Random_numbers_stay_in_their_bounds_and_repeat_with_their_seed()
    {
        Chance.Seed(7);
        // The first bound is included and the second is not, in either direction: (2, 5) gives 2
        // to 4, and (5, 2) gives 3 to 5. Equal bounds give that number.
        int[] first = [.. Enumerable.Range(0, 200).Select(_ => Chance.Int(2, 5))],
            down = [.. first.Select(_ => Chance.Int(5, 2))];
        Assert.Equal((2, 4, 3, 5, 9), (first.Min(), first.Max(), down.Min(), down.Max(), Chance.Int(9, 9)));
        Chance.Seed(7);
        Assert.Equal(first, first.Select(_ => Chance.Int(2, 5)));
    }

    [Fact]
    public void A_turn_towards_a_direction_is_bounded_in_angle_and_length()
    {
        // A turn of 45 degrees leads halfway from X to Y, and the length may grow by 1, from 2 to
        // 3 instead of 5.
        Vector3 turned = Maths.TurnTowards(Vector3.UnitX * 2, Vector3.UnitY * 5, MathF.PI / 4, 1);
        Assert.True(Close(new Vector3(1, 1, 0) * (3 / MathF.Sqrt(2)), turned));
        // Opposite directions leave the plane of the turn open, so the length alone is checked.
        Assert.Equal(3, Maths.TurnTowards(Vector3.UnitX * 3, -Vector3.UnitX * 3, 1, 0).Length(), 0.0001f);
    }

    private static bool Close(Vector3 a, Vector3 b) => Vector3.Distance(a, b) < 1e-5f;
}

/*
 * Checks the game's arithmetic helpers: formulas given as text, easing of moves, rotation beyond
 * the end point and signed angles. They are plain functions, so no scene is opened.
 */
namespace TLW.Tests;

public class FormulaTests
{
    /// <summary>
    /// The sign in an exponent is no operator: "2e+3-1" is 2000 - 1. Text that is no formula gives
    /// NaN instead of an exception.
    /// </summary>
    [Theory]
    [InlineData("2+3*4", 14)]
    [InlineData("(2 + 3) * 4", 20)]
    [InlineData("10/4", 2.5)]
    [InlineData("7%3", 1)]
    [InlineData("-3+1", -2)]
    [InlineData("1.5E-07*2+5", 5.0000003)]
    [InlineData("2e+3-1", 1999)]
    [InlineData("abc", double.NaN)]
    public void Formulas_are_evaluated(string formula, double expected) =>
        Assert.Equal(expected, TaleGame.CalculateFormula(formula));

    /// <summary>
    /// Linear is not clamped to 1. Smooth is (1 - cos(πt)) / 2, ease-in 1 - cos(πt/2) and ease-out
    /// sin(πt/2). A custom curve that is missing counts as finished.
    /// </summary>
    [Theory]
    [InlineData(MoveMethod.Linear, 1.5f, 1.5f)]
    [InlineData(MoveMethod.Smooth, 0.25f, 0.1464466f)]
    [InlineData(MoveMethod.EaseIn, 0.5f, 0.2928932f)]
    [InlineData(MoveMethod.EaseOut, 0.5f, 0.7071068f)]
    [InlineData(MoveMethod.CustomCurve, 0.5f, 1)]
    public void A_move_gains_and_loses_speed_as_its_method_says(MoveMethod method, float time, float expected) =>
        Assert.Equal(expected, TaleGame.Interpolate(time, method), 5);

    [Fact]
    public void A_curve_is_stretched_over_the_whole_move()
    {
        Curve curve = new();
        // Tangents of 5 match the slope (20 - 10) / (4 - 2), so the curve is straight. Time 0.5
        // falls on key time 3 and gives 15.
        curve.Keys.AddRange([new(2, 10, 0, 5), new(4, 20, 5, 0)]);
        Assert.Equal(
            [10, 15, 20],
            new[] { 0, 0.5f, 1 }.Select(time => TaleGame.Interpolate(time, MoveMethod.CustomCurve, curve))
        );
    }

    [Fact]
    public void Turning_beyond_the_end_goes_on_the_short_way()
    {
        Quaternion from = Maths.Rotation(new(0, 350, 0)),
            to = Maths.Rotation(new(0, 10, 0));
        // From 350 to 10 degrees is 20 forward; one and a half times that is 350 + 30 = 380, or
        // 20.
        Assert.Equal(20, Maths.Angles(TaleGame.Lerp(from, to, 1.5f)).Y, 3);
        Assert.Equal(0, Maths.Angle(TaleGame.Lerp(from, to, 0.5f), Quaternion.Identity), 3);
    }

    [Fact]
    public void Angles_between_directions_are_positive_anticlockwise()
    {
        Assert.Equal(90, TaleGame.SignedAngle(Vector2.UnitX, Vector2.UnitY), 3);
        Assert.Equal(-90, TaleGame.SignedAngle(Vector2.UnitY, Vector2.UnitX), 3);
        Assert.Equal(0, TaleGame.SignedAngle(Vector2.Zero, Vector2.UnitX));
    }
}

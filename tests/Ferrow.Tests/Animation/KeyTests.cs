/*
 * Checks the curves that MotionKey.Connect builds from keyframes, by their values and by slopes
 * measured with a small central difference. Through makes the curve for a test and Slope reads its
 * steepness.
 */
namespace Ferrow.Tests;

/// <summary>The curves through keyframes.</summary>
public class KeyTests
{
    [Fact]
    public void A_smooth_curve_passes_through_its_keys_without_overshooting()
    {
        Curve curve = Through(KeyCurve.Smooth, (0, 0), (1, 10), (2, 20), (3, 21), (4, 0));
        // At 1 both neighbouring segments rise by 10 a second; at 3 the curve turns from rising to
        // falling, so it must be flat there to stay below 21.
        Assert.Equal(10, Slope(curve, 1), 0.2f);
        Assert.Equal(0, Slope(curve, 3), 0.2f);
        for (float time = 0; time <= 4; time += 0.01f)
            Assert.InRange(curve.At(time), -0.001f, 21.001f);
    }

    [Fact]
    public void A_curve_that_ends_where_it_began_is_smooth_across_the_loop_point()
    {
        Curve curve = Through(KeyCurve.Smooth, (0, 0), (1, 5), (3, -5), (4, 0));
        // The first and last segments both rise by 5 a second, so the slopes on either side of the
        // seam should agree near 5.
        Assert.Equal(Slope(curve, 0.005f), Slope(curve, 3.995f), 0.2f);
        Assert.InRange(Slope(curve, 0.005f), 4, 6);
    }

    [Theory]
    [InlineData(KeyCurve.Ease, 1.5625f, 5)]
    [InlineData(KeyCurve.In, 0.625f, 2.5f)]
    [InlineData(KeyCurve.Out, 4.375f, 7.5f)]
    [InlineData(KeyCurve.Linear, 2.5f, 5)]
    [InlineData(KeyCurve.Hold, 0, 0)]
    internal void Each_easing_interpolates_to_the_next_key_differently(KeyCurve kind, float quarter, float half)
    {
        Curve curve = Through(kind, (0, 0), (1, 10), (2, 10));
        // At a quarter of the way Ease gives 3t² - 2t³ = 0.15625, In gives t² = 0.0625 and Out
        // gives 1 - (1 - t)² = 0.4375, each times 10. The comparison has no tolerance.
        Assert.Equal((quarter, half, 10, 10), (curve.At(0.25f), curve.At(0.5f), curve.At(1), curve.At(1.5f)));
    }

    /// <summary>
    /// Keys must come in time order, as the last one's time is passed on as the length.
    /// </summary>
    private static Curve Through(KeyCurve kind, params (float Time, float X)[] keys) =>
        MotionKey.Connect(
            [
                .. keys.Select(key => new PoseKey
                {
                    Time = key.Time,
                    X = key.X,
                    Curve = kind,
                }),
            ],
            static key => key.X,
            keys[^1].Time
        )!;

    /// <summary>
    /// Samples 0.005 to either side, so the time must lie at least that far inside the curve.
    /// </summary>
    private static float Slope(Curve curve, float time) => (curve.At(time + 0.005f) - curve.At(time - 0.005f)) / 0.01f;
}

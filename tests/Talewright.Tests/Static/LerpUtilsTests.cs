/*
 * Checks lerp objects that remember their running transition while the caller keeps the value and
 * hands it back on each update.
 */
namespace TLW.Tests;

public class LerpUtilsTests
{
    [Fact]
    public void A_value_eases_to_its_target_and_arrives_on_time()
    {
        using var run = TestRun.Open("Yard");
        LerpUtils.FloatLerp lerp = new();
        float value = 0;
        void Pass(float seconds)
        {
            // The frame comes first because Update advances by the length of the current one. The
            // three passes add up to 1 s, when the target must be met exactly.
            run.Frames(1, seconds);
            value = lerp.Update(value, 10, 2);
        }

        Pass(0.5f);
        Assert.Equal(7.5f, value, 4);
        Pass(0.25f);
        Assert.InRange(value, 7.6f, 9.9f);
        Pass(0.25f);
        Assert.Equal(10, value);
    }

    [Fact]
    public void A_changed_target_starts_a_new_transition_from_the_current_value()
    {
        using var run = TestRun.Open("Yard");
        LerpUtils.Vector2Lerp lerp = new(linearMotion: true);
        run.Frames(1, seconds: 0.5f);
        Vector2 halfway = lerp.Update(Vector2.Zero, new(10, 0), 2);
        Assert.Equal(new Vector2(5, 0), halfway);
        // No frame has run in between, so the same 0.5 s counts again: halfway from (5, 0) to (5,
        // 10).
        Assert.Equal(new Vector2(5, 5), lerp.Update(halfway, new(5, 10), 2));
    }
}

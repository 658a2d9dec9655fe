/*
 * Checks two properties of the frame loop in the yard: that a settled scene allocates nothing, and
 * that a skipped cutscene still leaves its effects behind.
 */
namespace TLW.Tests;

public class FrameTests
{
    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        using var run = TestRun.Open("Yard");
        for (int i = 0; i < 10; i++)
            new GameObject("UpdateCounter").Add<UpdateCounter>();
        // Lets one-time allocations happen before the measurement.
        run.Frames(100);

        Assert.Equal(0, Allocated.By(() => run.Frames(100)));
    }

    [Fact]
    public void The_skip_key_ends_a_cutscene_with_its_effects_applied()
    {
        using var run = TestRun.Open("Yard", _ => KickStarter.variablesManager.vars.Add(
                new GVar
                {
                    id = 101,
                    type = VariableType.Integer,
                    val = 30,
                }
            ));
        Assets.Find<ActionListAsset>("Lists/Cutscene")!.Interact();
        run.Seconds(1);
        Assert.Equal(GameState.Cutscene, KickStarter.stateHandler.gameState);

        run.Press(Key.Escape);
        run.Until(() => KickStarter.stateHandler.IsInGameplay(), atMostSeconds: 0.2f);
        // The variable started at 30, so 40 shows that the rest of the cutscene was applied
        // although it was cut short.
        Assert.Equal(40, GlobalVariables.GetIntegerValue(101));
    }
}

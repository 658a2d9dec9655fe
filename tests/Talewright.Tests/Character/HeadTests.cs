/*
 * Checks where a character's head turns and which of several requests wins. A custom animation
 * engine takes the place of a real one and keeps the last angles it was given, so the tests can
 * read the head's movement directly.
 */
namespace TLW.Tests;

public class HeadTests
{
    // The character faces away from the viewer; right and up are screen directions.
    [Theory]
    [InlineData(2, 0, 1.5f)] // to the right
    [InlineData(-2, 0, -1.5f)]
    [InlineData(0, 3, 0)] // ahead
    [InlineData(-0.01f, -3, -100 / 60f)] // behind: clamped to the head's limit
    public void The_head_turns_towards_its_target(float x, float y, float turn)
    {
        using var run = Characters.OpenFlatScene();
        (NPC ann, HeadWatcher head) = AddWatched(run);
        // Ahead is up the screen, so (2, 0) is 90 degrees to the right. The angles are in units of
        // 60 degrees: 90 / 60 = 1.5, and the limit of 100 gives about 1.67.
        GameObject lamp = new("Lamp");
        lamp.Transform.Position = new Vector3(x, y, 0);

        ann.SetHeadTurnTarget(lamp.Transform, Vector3.Zero, false);
        run.Frames(10);
        // After ten frames the head must be under way, neither still nor finished. A turn of 0 is
        // left out because it would divide by zero.
        if (turn != 0)
            Assert.InRange(head.Angles.X / turn, 0.05f, 0.95f);
        run.Until(() => !ann.IsMovingHead(), atMostSeconds: 3);
        run.Frames();
        Assert.Equal(turn, head.Angles.X, 0.02f);

        ann.ClearHeadTurnTarget(true);
        Assert.Equal(Vector2.Zero, head.Angles);
    }

    [Fact]
    public void A_manual_head_target_takes_priority_over_a_hotspot()
    {
        using var run = Characters.OpenFlatScene();
        NPC ann = run.AddCharacter();
        Transform lamp = new GameObject("Lamp").Transform,
            door = new GameObject("Door").Transform;
        List<string> heard = [];
        EventManager.OnSetHeadTurnTarget += (_, target, _, _) => heard.Add(target.Name);
        EventManager.OnClearHeadTurnTarget += (_, _) => heard.Add("ahead");

        ann.SetHeadTurnTarget(door, Vector3.Zero, false, HeadFacing.Hotspot);
        ann.SetHeadTurnTarget(lamp, Vector3.Zero, false, HeadFacing.Manual);
        ann.SetHeadTurnTarget(door, Vector3.Zero, false, HeadFacing.Hotspot);
        ann.ClearHeadTurnTarget(false, HeadFacing.Hotspot);
        ann.SetHeadTurnTarget(lamp, Vector3.Zero, false, HeadFacing.Manual);
        Assert.Equal(lamp, ann.headTurnTarget);
        ann.ClearHeadTurnTarget(false);
        // Only changes that take effect are announced. The hotspot's second request, its clearing
        // and the repeated lamp raise nothing.
        Assert.Equal(["Door", "Lamp", "ahead"], heard);
    }

    [Fact]
    public void A_destroyed_head_target_is_dropped()
    {
        using var run = Characters.OpenFlatScene();
        NPC ann = run.AddCharacter();
        GameObject lamp = new("Lamp"),
            door = new("Door");
        ann.SetHeadTurnTarget(lamp.Transform, Vector3.Zero, false);
        lamp.DestroyNow();
        ann.SetHeadTurnTarget(door.Transform, Vector3.Zero, false, HeadFacing.Hotspot);
        // A hotspot's request is accepted here, so a destroyed target no longer holds the head.
        Assert.Equal(door.Transform, ann.headTurnTarget);
    }

    private static (NPC, HeadWatcher) AddWatched(TestRun run)
    {
        NPC ann = run.AddCharacter();
        ann.SetAnimEngine(AnimationEngine.Custom, nameof(HeadWatcher));
        return (ann, (HeadWatcher)ann.GetAnimEngine()!);
    }
}

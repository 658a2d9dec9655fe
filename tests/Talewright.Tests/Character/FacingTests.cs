/*
 * Checks which sprite animation a 2D character shows for the way it faces, and how mirroring, a
 * locked direction and angle snapping change that choice. Each test turns the character found in
 * the square scene, lets a few frames pass so that the animation and the sprite child catch up,
 * and then reads the clip name and the sprite's scale or rotation.
 */
namespace TLW.Tests;

public class FacingTests
{
    /// <summary>
    /// Angles start at 0 for facing the viewer and run through left at 90, up at 180 and right at
    /// 270. Down-left is therefore 45 and up-right 225.
    /// </summary>
    [Theory]
    [InlineData(0, -1, 0, "D")]
    [InlineData(-1, 0, 90, "L")]
    [InlineData(0, 1, 180, "U")]
    [InlineData(1, 0, 270, "R")]
    [InlineData(-1, -1, 45, "DL")]
    [InlineData(1, 1, 225, "UR")]
    public void A_2D_character_is_drawn_in_its_facing_direction(float right, float away, float angle, string direction)
    {
        using var run = TestRun.Open("Scenes/Square");
        Char ann = Ann;
        ann.SetRotation(Maths.Look(new Vector3(right, 0, away)));
        run.Frames(2);

        Assert.Equal(angle, ann.GetSpriteAngle(), 0.01f);
        Assert.Equal($"idle_{direction}", ann.GetAnimator()!.Current().Name);
        Assert.True(Maths.Same(Quaternion.Identity, ann.spriteChild!.Rotation), "The sprite has turned away from the camera.");
    }

    [Fact]
    public void The_picture_of_a_character_that_lies_on_its_side_does_not_spin()
    {
        using var run = TestRun.Open("Scenes/Square");
        Ann.Transform.Angles = new Vector3(0, 0, 90);
        run.Frames(2);
        // Comparing two successive frames catches a rotation that is added again every frame.
        Quaternion rotation = Ann.spriteChild!.Rotation;
        run.Frames();
        Assert.True(Maths.Same(rotation, Ann.spriteChild.Rotation));
    }

    [Fact]
    public void A_missing_side_is_the_other_one_mirrored()
    {
        using var run = TestRun.Open("Scenes/Square");
        Char ann = Ann;
        ann.frameFlipping = TLW_2DFrameFlipping.LeftMirrorsRight;
        ann.SetLookDirection(new Vector3(-1, 0, -1), true);
        run.Frames(2);
        // Down-left has to borrow the down-right clip and flip it with a scale of -1, while the
        // direction asked for without flipping is still down-left.
        Assert.Equal(("idle_DR", -1), (ann.GetAnimator()!.Current().Name, ann.spriteChild!.LocalScale.X));
        Assert.Equal("_DL", ann.GetSpriteDirection(ignoreFrameFlipping: true));

        // An action's animation is not mirrored; afterwards the mirroring returns.
        ann.charState = CharState.Custom;
        run.Frames();
        Assert.Equal(1, ann.spriteChild.LocalScale.X);
        ann.charState = CharState.Idle;
        run.Frames();
        Assert.Equal(-1, ann.spriteChild.LocalScale.X);
    }

    [Fact]
    public void A_locked_direction_outlasts_turning_animations_and_saving()
    {
        using var run = TestRun.Open("Scenes/Square");
        Char ann = Ann;
        ann.frameFlipping = TLW_2DFrameFlipping.LeftMirrorsRight;
        ann.SetSpriteDirection(CharDirection.DownLeft);
        ann.SetLookDirection(new Vector3(1, 0, 0), true);
        ann.charState = CharState.Custom;
        run.Frames(2);
        // Read during the custom state, to show that the saved direction is the locked one,
        // without mirroring, even then.
        string saved = ann.GetSpriteDirectionToSave();
        ann.charState = CharState.Idle;
        run.Frames(2);
        Assert.Equal(("idle_DR", -1, "DL"), (ann.GetAnimator()!.Current().Name, ann.spriteChild!.LocalScale.X, saved));

        // Initialising the scene lifts the lock, so the look direction set earlier, to the right,
        // shows at last.
        ann.OnInitialiseScene();
        run.Frames(2);
        Assert.Equal(("idle_R", 1), (ann.GetAnimator()!.Current().Name, ann.spriteChild.LocalScale.X));
    }

    /// <summary>
    /// Exactly half of the first step goes down, so 45 becomes 0 and 45.1 becomes 90. The result is
    /// not wrapped: 350 becomes 360, not 0.
    /// </summary>
    [Theory]
    [InlineData(45, AngleSnapping.NinetyDegrees, 0)]
    [InlineData(45.1f, AngleSnapping.NinetyDegrees, 90)]
    [InlineData(350, AngleSnapping.FortyFiveDegrees, 360)]
    [InlineData(22.5f, AngleSnapping.FortyFiveDegrees, 0)]
    [InlineData(100, AngleSnapping.None, 100)]
    public void Angles_snap_to_the_nearest_step(float angle, AngleSnapping snapping, float snapped) =>
        Assert.Equal(snapped, Char.FlattenSpriteAngle(angle, snapping));

    private static Char Ann => Scenes.Find<NPC>()!;
}

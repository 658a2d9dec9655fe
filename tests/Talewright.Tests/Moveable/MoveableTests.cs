/*
 * Checks scripted moves and turns of the crate: where they end, how they stop, what a save records
 * and when they are refused. The tests start them through Move, let time pass with Run or finish
 * them with EndMovement, then read the crate's position and the mover's state. The constructor has
 * to hang the crate on the bench first, because the expected values depend on that parent.
 */
namespace TLW.Tests;

/// <summary>The crate hangs under a parent that is displaced, turned and scaled, so that the two spaces differ.</summary>
public class MoveableTests : WorkshopTest
{
    private static Moveable Mover => Get<Moveable>("Crate");

    public MoveableTests() => Crate.SetParent(Get<Transform>("Bench"), keepWorld: true);

    [Theory]
    [InlineData(true, "1 2 0")]
    [InlineData(false, "0 2 0")]
    public void A_translation_ends_in_its_own_space_whatever_starts_later(bool inWorldSpace, string end)
    {
        Move(TransformType.Translate, new(1, 2, 0), inWorldSpace);
        Move(TransformType.Rotate, new(0, 0, 30), !inWorldSpace);
        Assert.Equal(end, Text(Mover.GetTargetPosition()));
        Mover.EndMovement();
        Assert.Equal((end, false), (Text(Crate.Position), Mover.IsMoving()));
    }

    [Fact]
    public void A_stopped_move_stays_half_way()
    {
        // The move is linear and lasts one second, so half a second on the way from x 4 to 0 gives
        // 2; the further second shows that nothing resumes it.
        Move(TransformType.Translate, new(0, 0, 0), inWorldSpace: true);
        Run.Seconds(0.5f);
        KickStarter.TurnOffTLW();
        Run.Seconds(1);
        Assert.Equal("2 0 0", Text(Crate.Position));
    }

    [Fact]
    public void A_move_to_the_current_position_does_not_start()
    {
        Move(TransformType.Translate, Crate.Position, inWorldSpace: true);
        Assert.False(Mover.IsMoving());
    }

    /// <summary>
    /// The parent is turned by 90 degrees: a local 30 is saved as 120 in world space, and a world
    /// 30 as -60, written 300, in local space.
    /// </summary>
    [Theory]
    [InlineData(Space.WorldSpace, false, "0 2 0", 120)]
    [InlineData(Space.LocalSpace, true, "1 1.5 0", 300)]
    public void A_save_holds_the_ends_in_the_space_it_is_loaded_in(Space savedIn, bool inWorldSpace, string position, float angle)
    {
        Mover.GameObject.Add<RememberMoveable>().saveTransformInSpace = savedIn;
        Move(TransformType.Translate, new(1, 2, 0), inWorldSpace);
        Move(TransformType.Rotate, new(0, 0, 30), inWorldSpace);
        MoveableData data = Mover.SaveData(new MoveableData());
        Assert.Equal((position, angle), (Text(new(data.LocX, data.LocY, data.LocZ)), MathF.Round(data.RotZ)));
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void A_move_into_a_solid_collider_is_refused(bool isTrigger, bool moves)
    {
        Get<Collider2D>("Pit").IsTrigger = isTrigger;
        Mover.GameObject.Add<CircleCollider2D>().Radius = 0.2f;
        Mover.GameObject.Add<Body2D>().IsKinematic = true;
        Mover.predictCollisions = true;
        Move(TransformType.Translate, new(0.5f, 0, 0), inWorldSpace: true);
        Assert.Equal((moves, !moves), (Mover.IsMoving(), WasWarned("Cannot move Crate")));
    }

    /// <summary>
    /// Keeping earlier movements lets a translation and a rotation run side by side.
    /// </summary>
    private void Move(TransformType type, Vector3 target, bool inWorldSpace) =>
        Mover.Move(target, MoveMethod.Linear, inWorldSpace, 1, type, doEulerRotation: true, null, clearExisting: false);
}

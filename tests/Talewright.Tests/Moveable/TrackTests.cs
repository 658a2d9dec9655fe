/*
 * Checks how objects bound to a track answer to the pointer, to scripted moves, to gravity and
 * obstacles, and to saving and loading. A test usually sets up an object and its track, places it
 * with SnapToTrack, then drags it or runs an action list, and compares trackValue, which goes from
 * 0 at one end to 1 at the other. Pointer input stays pressed until Release, so a test may still
 * be holding the object when it asserts. The objects are looked up by name at each use, which
 * keeps the properties valid after a scene is opened again.
 */
namespace TLW.Tests;

public class TrackTests : DragTest
{
    private const DragMovementCalculation ByForce = DragMovementCalculation.DragVector;
    private const DragMovementCalculation ByCursor = DragMovementCalculation.CursorPosition;

    private static Moveable_Drag Drawer => Get<Moveable_Drag>("Drawer");
    /// <summary>
    /// This is whatever track the drawer is on at the moment of the call. Once the drawer has moved
    /// to Branch, Rail means Branch, so tests that change track fetch the rail by name.
    /// </summary>
    private static DragTrack Rail => Drawer.track!;

    public static MatrixTheoryData<string, bool, DragMovementCalculation> Kinds =>
        new(["Drawer", "Lever", "Bead"], [true, false], [ByForce, ByCursor]);

    [Theory]
    [MemberData(nameof(Kinds))]
    public void A_dragged_object_keeps_to_its_track_and_stops_at_the_ends(
        string name,
        bool hasBody,
        DragMovementCalculation calculation
    )
    {
        Moveable_Drag draggable = Prepare(name, hasBody, calculation);
        DragTrack track = draggable.track!;

        PressAt(track.GetGizmoPosition(0));
        MoveAlong(share => track.GetGizmoPosition(share * 0.4f), 0.5f);
        Run.Seconds(0.3f);
        Assert.InRange(draggable.trackValue, 0.08f, 0.99f);
        // The lever's own position is its pivot, not a point on the arc; the point that follows
        // the track lies one unit along its Right.
        Vector3 handle = draggable.Transform.Position + (name == "Lever" ? draggable.Transform.Right : Vector3.Zero);
        AssertNear(track.GetGizmoPosition(draggable.trackValue), handle);

        // Each end is approached by five pulls that aim 0.3 beyond it. Each pull lets go and grips
        // the object again where it now is, since a single drag need not bring it all the way; the
        // last pull is still held at the check.
        foreach (float end in new float[] { 1, 0 })
        {
            float beyond = end == 1 ? 1.3f : -0.3f;
            for (int pull = 0; pull < 5; pull++)
            {
                Release();
                Run.Seconds(0.4f);
                float from = draggable.trackValue;
                PressAt(track.GetGizmoPosition(from));
                MoveAlong(share => track.GetGizmoPosition(float.Lerp(from, beyond, share)), 0.6f);
            }
            Run.Seconds(0.5f);
            Assert.Equal(end, draggable.trackValue, 0.02f);
        }
    }

    [Theory]
    [InlineData(ByForce)]
    [InlineData(ByCursor)]
    public void A_one_way_track_ignores_a_drag_backwards(DragMovementCalculation calculation)
    {
        Prepare("Drawer", false, calculation).dragTrackDirection = DragTrackDirection.ForwardOnly;
        Drawer.SnapToTrack(Rail, 0.8f);

        Drag(Drawer.Transform.Position, Rail.GetGizmoPosition(0));

        // Being held proves that the press reached the drawer, so the unchanged value comes from
        // the one-way rule and not from a missed grip.
        Assert.True(Drawer.IsHeld);
        Assert.Equal(0.8f, Drawer.trackValue, 0.001f);
    }

    [Theory]
    [InlineData(ByForce)]
    [InlineData(ByCursor)]
    public void A_released_object_without_a_body_coasts_and_comes_to_rest(DragMovementCalculation calculation)
    {
        Prepare("Drawer", false, calculation);
        Drag(Drawer.Transform.Position, Rail.GetGizmoPosition(0.4f), 0.3f);
        Release();
        float atRelease = Drawer.trackValue;

        Run.Seconds(3);
        float atRest = Drawer.trackValue;
        Run.Seconds(1);

        // It has to travel at least 0.03 past the point of release, yet stop short of the end, so
        // that friction and not the end of the track brings it to rest.
        Assert.InRange(atRest, atRelease + 0.03f, 0.99f);
        Assert.Equal(atRest, Drawer.trackValue, 1e-4f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_released_object_snaps_once_and_an_action_can_take_it_out_again(bool hasBody)
    {
        Prepare("Drawer", hasBody, ByForce);
        Rail.doSnapping = true;
        // From 0.5 the drawer comes to region 2 at 0.45, although region 1 at 0.52 is closer.
        // Nothing snaps before the release: half a second earlier the value is still 0.5.
        Rail.allTrackSnapData = [new() { id = 1, positionAlong = 0.52f }, new() { id = 2, positionAlong = 0.45f }];
        List<int> snaps = [];
        EventManager.OnDraggableSnap += (_, _, region) => snaps.Add(region.ID);
        Drawer.SnapToTrack(Rail, 0.9f);
        PressAt(Drawer.Transform.Position);
        Drawer.SnapToTrack(Rail, 0.5f);
        Run.Seconds(0.5f);
        Assert.Equal(0.5f, Drawer.trackValue, 0.001f);

        Release();
        Run.Seconds(4);
        Assert.Equal(0.45f, Drawer.trackValue, 0.001f);
        Assert.Equal([2], snaps);

        Cutscene list = NewList<Cutscene>(ActionTrackSet.CreateNew(Drawer, 1, 200, waitUntilFinish: true));
        list.Interact();
        Assert.True(list.AreActionsRunning());
        Run.Until(() => !list.AreActionsRunning(), 5);
        Assert.Equal(1, Drawer.trackValue, 0.01f);
        Run.Until(() => !Drawer.IsAutoMoving(), 5);
    }

    /// <summary>
    /// The length is a distance for the drawer's straight track and an angle in degrees for the
    /// circular tracks of the lever and the bead.
    /// </summary>
    [Theory]
    [InlineData("Drawer", 0.3f, 1, 60)]
    [InlineData("Drawer", 0.3f, 1, 12)]
    [InlineData("Drawer", 2, 0.1f, 60)]
    [InlineData("Lever", 15, 1, 60)]
    [InlineData("Bead", 15, 0.1f, 12)]
    [InlineData("Bead", 350, 0.3f, 60)]
    public void A_scripted_move_arrives_on_a_short_track_and_with_a_light_body(
        string name,
        float length,
        float mass,
        int framesPerSecond
    )
    {
        Moveable_Drag draggable = Prepare(name, true, ByForce);
        draggable.Rigidbody!.Mass = mass;
        if (draggable.track is DragTrack_Straight rail)
            rail.maxDistance = length;
        else
            ((CircularDragTrack)draggable.track!).maxAngle = length;
        draggable.track!.Connect(draggable);
        Cutscene list = NewList<Cutscene>(ActionTrackSet.CreateNew(draggable, 0.5f, 200, waitUntilFinish: true));

        list.Interact();
        // Five seconds pass at either frame rate: 300 steps of 1/60 or 60 steps of 1/12.
        Run.Frames(5 * framesPerSecond, 1f / framesPerSecond);

        Assert.False(list.AreActionsRunning());
        Assert.Equal(0.5f, draggable.trackValue, 0.01f);
    }

    [Theory]
    [InlineData(0, 1, 1000)]
    [InlineData(0, 50, 200)]
    [InlineData(1, 10, 200)]
    public void A_scripted_move_lifts_or_lowers_a_body_of_any_weight_and_holds_it(float from, float mass, float speed)
    {
        // With zero angles the rail stands upright and 0 is its lower end, so a move to 0.5 lifts
        // the drawer from 0 and lowers it from 1.
        Rail.Transform.Angles = Vector3.Zero;
        Drawer.SnapToTrack(Rail, from);
        Drawer.Rigidbody!.Mass = mass;
        Drawer.Rigidbody.HasGravity = true;
        var move = ActionTrackSet.CreateNew(Drawer, 0.5f, speed, waitUntilFinish: true);
        Cutscene list = NewList<Cutscene>(move);

        list.Interact();
        Run.Until(() => !list.AreActionsRunning(), 20);
        AssertIsHeld();

        Save();
        Load();
        AssertIsHeld();

        Drawer.SnapToTrack(Rail, from);
        move.Skip();
        AssertIsHeld();

        // Gravity goes first, because nothing holds the drawer up once the scripted move is
        // stopped.
        Drawer.Rigidbody.HasGravity = false;
        Drawer.StopAutoMove();
        AssertIsHeld();

        void AssertIsHeld()
        {
            Run.Seconds(3);
            Assert.Equal(0.5f, Drawer.trackValue, 0.01f);
        }
    }

    /// <summary>
    /// The counterpart to a held body: no scripted move is under way when the game is saved, so
    /// loading must not start holding the drawer, and it drops to the lower end.
    /// </summary>
    [Fact]
    public void An_object_that_was_saved_as_it_fell_falls_on()
    {
        Rail.Transform.Angles = Vector3.Zero;
        Drawer.Rigidbody!.HasGravity = true;
        Drawer.SnapToTrack(Rail, 0.5f);
        Save();

        Load();
        Run.Seconds(3);

        Assert.Equal(0, Drawer.trackValue, 0.01f);
    }

    [Theory]
    [InlineData(ByForce, true, "Branch")]
    [InlineData(ByCursor, true, "Branch")]
    [InlineData(ByForce, false, "Rail")]
    public void A_drag_across_an_enabled_junction_changes_track(
        DragMovementCalculation calculation,
        bool isEnabled,
        string expected
    )
    {
        Prepare("Drawer", true, calculation).SnapToTrack(Rail, 0.5f);
        // Region 3 is the junction to Branch. The action switches it on or off before the drag,
        // and only when it is on can the upward pull lift the drawer above 1.1.
        NewList<Cutscene>(ActionTrackRegion.CreateNew(Rail, 3, isEnabled)).Interact();

        Drag(Drawer.Transform.Position, Drawer.Transform.Position + Vector3.UnitY);

        Assert.Equal(expected, Drawer.track!.Name);
        Assert.Equal(isEnabled, Drawer.Transform.Position.Y > 1.1f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_wheel_counts_its_turns_and_stops_at_the_limit(bool hasBody)
    {
        Moveable_Drag wheel = Prepare("Lever", hasBody, ByCursor);
        var hinge = (DragTrack_Hinge)wheel.track!;
        hinge.doLoop = true;
        hinge.limitRevolutions = true;
        hinge.maxRevolutions = 3;

        PressAt(hinge.GetGizmoPosition(0));
        MoveAlong(share => hinge.GetGizmoPosition(share * 2.25f), 9);
        Run.Seconds(3);
        Assert.Equal(2.25f, wheel.GetPositionAlong(), 0.02f);

        Save();
        // The wheel is still gripped after the first drag. This one aims at 3.25 turns, a quarter
        // past the limit of 3, after the save has recorded 2.25.
        MoveAlong(share => hinge.GetGizmoPosition(2.25f + share), 4);
        Run.Seconds(2);
        Assert.Equal(3, wheel.GetPositionAlong(), 0.01f);

        Load();
        Run.Frames(5);
        Assert.Equal(2.25f, Get<Moveable_Drag>("Lever").GetPositionAlong(), 0.02f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Tracks_and_positions_survive_saving_and_loading(bool inNewRun)
    {
        Rail.GetSnapData(3)!.IsEnabled = false;
        Drawer.SnapToTrack(Get<DragTrack>("Branch"), 0.7f);
        Get<Moveable_Drag>("Lever").AutoMoveAlongTrack(0.5f, 0, false);
        Get<Moveable_Drag>("Bead").AutoMoveAlongTrack(0.25f, 0, false);
        Get<Moveable_Drag>("Bead").TurnOff();
        Save();
        if (inNewRun)
            Open();
        else
        {
            // Within the same run every saved value is first overwritten, and the drawer is left
            // in the pointer's grip, so loading has to restore the state and also end the hold.
            Drawer.SnapToTrack(Get<DragTrack>("Rail"), 0f);
            Rail.GetSnapData(3)!.IsEnabled = true;
            Get<Moveable_Drag>("Lever").AutoMoveAlongTrack(1, 50, false);
            Drag(Drawer.Transform.Position, Rail.GetGizmoPosition(1), 0.2f);
        }

        Load();
        Run.Seconds(1);

        Assert.False(PlayerInput.IsDragObjectHeld());
        AssertNear(new Vector3(-3, 1.7f, 0), Drawer.Transform.Position);
        // Rail would now give Branch, the track the drawer was loaded onto, so the rail is looked
        // up by name.
        Assert.False(Get<DragTrack>("Rail").GetSnapData(3)!.IsEnabled);
        Assert.Equal(45, Get<Moveable_Drag>("Lever").Transform.Angles.Z, 0.1f);
        Assert.Equal(0.25f, Get<Moveable_Drag>("Bead").trackValue, 0.001f);
        Assert.False(Get<Moveable_Drag>("Bead").CanGrab());
    }

    [Fact]
    public void Loading_does_not_snap_a_settled_object_again()
    {
        Rail.doSnapping = true;
        // The whole number 3 selects the region with that ID, which lies at 0.5, and not a
        // position. Positions are passed as floats, hence the suffix in calls such as
        // SnapToTrack(branch, 0f).
        Drawer.SnapToTrack(Rail, 3);
        Run.Frames(5);
        Save();
        Open();
        // Snapping is switched on again after opening and after loading; if it were off in either
        // stage, a count of zero would prove nothing.
        Rail.doSnapping = true;
        int snaps = 0;
        EventManager.OnDraggableSnap += (_, _, _) => snaps++;

        Load();
        Rail.doSnapping = true;
        Run.Frames(10);

        Assert.Equal(0.5f, Drawer.trackValue, 0.001f);
        Assert.Equal(0, snaps);
    }

    /// <summary>
    /// With 0.5 and a margin of 0.25, equality holds strictly between 0.25 and 0.75. At 0.75 itself
    /// both EqualTo and NotEqualTo fail, so the bound belongs to neither. The margin does not widen
    /// MoreThan: 0.6 passes although it is only 0.1 above.
    /// </summary>
    [Fact]
    public void The_track_check_excludes_the_bounds_of_its_margin()
    {
        (float Value, IntCondition Condition, bool Expected)[] rows =
        [
            (0.6f, IntCondition.EqualTo, true),
            (0.75f, IntCondition.EqualTo, false),
            (0.75f, IntCondition.NotEqualTo, false),
            (0.2f, IntCondition.NotEqualTo, true),
            (0.5f, IntCondition.LessThan, false),
            (0.6f, IntCondition.MoreThan, true),
        ];
        foreach ((float value, IntCondition condition, bool expected) in rows)
        {
            Drawer.SnapToTrack(Rail, value);
            var check = ActionTrackCheck.CreateNew(Drawer, 0.5f, condition, 0.25f);
            check.AssignValues(null);
            Assert.True(expected == check.CheckCondition(), $"{value} {condition}");
        }
    }

    /// <summary>
    /// Neither a drag nor a scripted move can make progress on such a track, so the waiting list
    /// has to end by itself within three frames.
    /// </summary>
    [Fact]
    public void A_track_without_length_is_reported_and_blocks_no_list()
    {
        DragTrack_Straight stub = new GameObject("Stub").Add<DragTrack_Straight>();
        stub.maxDistance = 0;
        stub.Transform.Position = new Vector3(0, 2, 0);
        Drawer.SnapToTrack(stub, 0.5f);
        Cutscene list = NewList<Cutscene>(ActionTrackSet.CreateNew(Drawer, 1, 200, waitUntilFinish: true));

        Drag(stub.Transform.Position, Vector3.UnitY);
        list.Interact();
        Run.Frames(3);

        AssertWarned("Track Stub has no length");
        Assert.False(list.AreActionsRunning());
        AssertNear(stub.Transform.Position, Drawer.Transform.Position);
    }

    [Fact]
    public void A_position_that_is_not_a_number_is_reported_and_undone()
    {
        Prepare("Drawer", false, ByForce).SnapToTrack(Rail, 0.3f);
        // These frames let the drawer settle at 0.3, the place it must return to once both its
        // value and its position have become NaN.
        Run.Frames(2);

        Drawer.SnapToTrack(Rail, float.NaN);
        Drawer.Transform.Position = new Vector3(float.NaN);
        Run.Frames(2);

        AssertWarned("Drawer was given a position that is not a number");
        AssertNear(Rail.GetGizmoPosition(0.3f), Drawer.Transform.Position);
    }

    [Fact]
    public void The_end_sound_plays_again_only_after_the_object_has_left_the_end()
    {
        Moveable_Drag lever = Get<Moveable_Drag>("Lever");
        lever.collideSoundClip = Assets.Find<AudioClip>("Sounds/Step");
        List<float> heardAt = [];
        EventManager.OnPlaySound += (_, _, _, _) => heardAt.Add(lever.trackValue);

        // The first 0 sounds. The step to 0.02 is too small to count as leaving, so the second 0
        // is silent; 0.5 is far enough away, and 1 sounds again.
        foreach (float value in new[] { 0.5f, 0, 0.02f, 0, 0.5f, 1 })
        {
            lever.AutoMoveAlongTrack(value, 0, false);
            Run.Frames(3);
        }

        Assert.Equal([0, 1], heardAt.Select(value => MathF.Round(value, 3)));
    }

    [Fact]
    public void A_scripted_move_stops_at_a_body_on_a_blocking_layer()
    {
        GameObject obstacle = new("Obstacle");
        // The value is for the obstacle's centre. Both bodies have a size, so the drawer already
        // stops near 0.5.
        obstacle.Transform.Position = Rail.GetGizmoPosition(0.9f);
        obstacle.Add<BoxCollider3D>();
        obstacle.Add<Body3D>().IsKinematic = true;
        Cutscene list = NewList<Cutscene>(ActionTrackSet.CreateNew(Drawer, 1, 20, false, true, 1, waitUntilFinish: true));

        list.Interact();
        Run.Until(() => !list.AreActionsRunning(), 5);

        Assert.Equal(0.5f, Drawer.trackValue, 0.05f);
    }

    [Fact]
    public void A_scripted_move_that_is_held_up_blocks_no_list_and_arrives_later()
    {
        // Here the action names no blocking layer, so only physical contact holds the drawer up.
        // The list ends even so, while the move stays pending and finishes once the obstacle is
        // destroyed.
        GameObject obstacle = new("Obstacle") { Layer = Layers.Find("Ignore Raycast") };
        obstacle.Transform.Position = Rail.GetGizmoPosition(0.9f);
        obstacle.Add<BoxCollider3D>();
        obstacle.Add<Body3D>().IsKinematic = true;
        Cutscene list = NewList<Cutscene>(ActionTrackSet.CreateNew(Drawer, 1, 200, waitUntilFinish: true));

        list.Interact();
        Run.Until(() => !list.AreActionsRunning(), 5);
        Assert.Equal(0.5f, Drawer.trackValue, 0.05f);

        obstacle.Destroy();
        Run.Seconds(5);
        Assert.Equal(1, Drawer.trackValue, 0.01f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_screw_advances_when_it_is_turned(bool hasBody)
    {
        var branch = Get<DragTrack_Straight>("Branch");
        branch.rotationType = DragRotationType.Screw;
        branch.dragMustScrew = true;
        Prepare("Drawer", hasBody, ByForce).SnapToTrack(branch, 0f);

        Drag(Drawer.Transform.Position, Drawer.Transform.Position - Vector3.UnitX);

        Assert.InRange(Drawer.trackValue, 0.02f, 1);
        // The turn in radians is the value divided by 0.3 and by 2: 0.3 gives 0.5 radians, about
        // 28.6 degrees. Even at 1 it is about 95.5 degrees, so the angle never wraps in this
        // comparison.
        Assert.Equal(float.RadiansToDegrees(Drawer.trackValue / 0.3f / 2), Drawer.Transform.Angles.Y, 0.5f);
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void A_pointer_that_circles_behind_a_hinge_takes_the_lever_to_the_other_end_unless_prevented(bool prevents, float end)
    {
        Moveable_Drag lever = Prepare("Lever", false, ByCursor);
        lever.track!.preventEndToEndJumping = prevents;

        PressAt(lever.track.GetGizmoPosition(0));
        // The pointer runs backwards for two and a half track lengths, far enough round the hinge
        // to come up to the other end from behind.
        MoveAlong(share => lever.track.GetGizmoPosition(share * -2.5f), 2);
        Run.Seconds(3);

        Assert.Equal(end, lever.trackValue, 0.02f);
    }

    [Fact]
    public void A_sliding_object_is_heard_while_it_moves_and_once_at_the_end()
    {
        // The crate stays inactive until its track and clips are assigned, so that it starts up
        // with them in place.
        GameObject crate = new("Crate") { IsActive = false };
        Moveable_Drag draggable = crate.Add<Moveable_Drag>();
        var rail = Get<DragTrack_Straight>("Branch");
        rail.generateColliders = false;
        draggable.track = rail;
        draggable.moveSoundClip = Assets.Find<AudioClip>("Sounds/Step");
        draggable.collideSoundClip = draggable.moveSoundClip;
        crate.IsActive = true;
        List<string> sounds = [];
        EventManager.OnPlaySound += (sound, _, _, _) => sounds.Add(sound.Name);
        Run.Frames(3);

        draggable.AutoMoveAlongTrack(1, 200, removePlayerControl: false);
        Run.Until(() => !draggable.IsAutoMoving(), atMostSeconds: 20);
        Run.Seconds(1);

        // Both sounds use the same clip, so the name of the source tells them apart: the moving
        // sound has its own, and the end sound comes from the crate.
        Assert.Equal(["Crate (Move sound)", "Crate"], sounds);
        Assert.False(Get<Sound>("Crate (Move sound)").IsPlaying());
    }

    [Fact]
    public void A_rolling_object_starts_at_its_value_and_carries_children_that_kept_their_place()
    {
        var rail = Get<DragTrack_Straight>("Branch");
        rail.rotationType = DragRotationType.Roll;
        GameObject wheel = new("Wheel") { IsActive = false };
        // The wheel begins one unit off the rail. When it is put on the rail the picture keeps its
        // place, and so gains an offset of (1, 0), which the roll then turns to about (0.54,
        // 0.84).
        wheel.Transform.Position = rail.Transform.Position + Vector3.UnitX;
        Transform picture = new GameObject("Picture", wheel.Transform).Transform;
        Moveable_Drag draggable = wheel.Add<Moveable_Drag>();
        draggable.track = rail;
        draggable.retainOriginalTransform = true;
        draggable.trackValueOnStart = 1;

        wheel.IsActive = true;
        Run.Frames(3);

        // A rail of length 1 turns a wheel of width 0.5 by one radian.
        AssertNear(rail.GetGizmoPosition(1) + new Vector3(MathF.Cos(1), MathF.Sin(1), 0), picture.Position);
    }

    [Fact]
    public void A_region_sounds_once_for_each_entry()
    {
        AudioClip click = Assets.Find<AudioClip>("Sounds/Step")!;
        Rail.allTrackSnapData[0].soundOnEnter = click;

        // The steps run in order and depend on each other: 0.45 enters the region, 0.55 is still
        // inside, 0.8 leaves it and the last 0.55 enters again. Stopping the clip after each step
        // keeps an earlier sound from being counted twice.
        Assert.Equal([false, true, false, false, true], new[] { 0.2f, 0.45f, 0.55f, 0.8f, 0.55f }.Select(SoundsAt));

        bool SoundsAt(float position)
        {
            Drawer.SnapToTrack(Rail, position);
            Run.Frames();
            return Audio.StopAt(click);
        }
    }

    [Theory]
    [InlineData(true, true, 1)]
    [InlineData(false, true, 1)]
    [InlineData(true, false, 0)]
    public void An_enabled_region_sounds_once_as_a_moving_object_crosses_it(bool hasBody, bool isEnabled, int soundsPerCrossing)
    {
        Prepare("Drawer", hasBody, ByForce);
        TrackSnapData region = Rail.GetSnapData(3)!;
        AudioClip clip = region.soundOnEnter = Assets.Find<AudioClip>("Sounds/Step")!;
        region.IsEnabled = isEnabled;

        foreach (float end in new float[] { 1, 0 })
        {
            int sounds = 0;
            Drawer.AutoMoveAlongTrack(end, 200, removePlayerControl: true);
            // The condition also does the counting: each check stops the clip if it is playing, so
            // a second start during the same crossing would raise the count. Within 0.1 of the
            // end, the region at 0.5 has been passed.
            Run.Until(
                () =>
                {
                    sounds += Audio.StopAt(clip) ? 1 : 0;
                    return MathF.Abs(Drawer.trackValue - end) < 0.1f;
                },
                10
            );
            Assert.Equal(soundsPerCrossing, sounds);
        }
    }

    private static Moveable_Drag Prepare(string name, bool hasBody, DragMovementCalculation calculation)
    {
        Moveable_Drag draggable = Get<Moveable_Drag>(name);
        // The calculation belongs to the track the object is on now. If the object is moved to
        // another track afterwards, that track's own setting applies.
        draggable.track!.dragMovementCalculation = calculation;
        if (!hasBody)
            draggable.Rigidbody!.Destroy();
        return draggable;
    }
}

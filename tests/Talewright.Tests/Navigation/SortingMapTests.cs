/*
 * Tests how a sorting map turns a position into a character's scale, a sprite's sorting order and
 * a small Z offset. MakeMap builds the map used throughout, and MakeFollower a person whose
 * picture follows it. Since followers update as frames run, the tests move the person, run some
 * frames and only then read the picture.
 */
namespace TLW.Tests;

/// <summary>The map begins 2 units below the centre of the view and goes up; its areas end 5 and 10 units further.</summary>
public class SortingMapTests
{
    [Fact]
    public void Characters_shrink_with_depth_linearly_or_by_a_curve()
    {
        using var run = TestRun.Open("Yard");
        // The areas end at Y = 3 and Y = 8. Linear scale goes from 100 to 80 in the first and on
        // to 40 in the second, so 5.5, halfway through the second, gives 60. The curve runs over
        // the full 10 units: Y = 0.5 is a quarter of the way and gives 75. At its end the scale is
        // held at 1 instead of 0.
        SortingMap map = MakeMap();
        (float Y, float Linear, float Curved)[] cases =
        [
            (-9, 100, 100),
            (-2, 100, 100),
            (0.5f, 90, 75),
            (3, 80, 50),
            (5.5f, 60, 25),
            (8, 40, 1),
            (20, 40, 1),
        ];
        foreach ((float y, float linear, float curved) in cases)
        {
            map.sortingMapScaleType = SortingMapScaleType.Linear;
            Assert.Equal(linear, map.GetScale(new Vector3(3, y, 0)), 0.01f);
            map.sortingMapScaleType = SortingMapScaleType.AnimationCurve;
            Assert.Equal(curved, map.GetScale(new Vector3(3, y, 0)), 0.01f);
        }
    }

    [Fact]
    public void Objects_take_the_sorting_order_of_their_area()
    {
        using var run = TestRun.Open("Yard");
        KickStarter.sceneSettings.SetSortingMap(MakeMap());
        FollowSortingMap ann = MakeFollower(0);
        ann.offsetOriginal = true;
        SpriteRenderer picture = ann.GameObject.Get<SpriteRenderer>()!;
        picture.Order = 3;

        // The picture's own order of 3 is added to the area's 20 or 10. Positions before the map
        // use the first area and those beyond it the last.
        Assert.Equal([23, 23, 13, 13], ((float[])[-7, 0, 4, 15]).Select(OrderAt));

        ann.LockSortingOrder(50);
        Assert.Equal(50, OrderAt(0));
        ann.lockSorting = false;
        Assert.Equal(23, OrderAt(0));

        // With sorting switched off a lock still works, but unlocking returns the picture to its
        // own order of 3.
        KickStarter.sceneSettings.sortingMap!.affectSorting = false;
        ann.LockSortingOrder(50);
        Assert.Equal(50, OrderAt(0));
        ann.lockSorting = false;
        Assert.Equal(3, OrderAt(0));

        int OrderAt(float y)
        {
            ann.Transform.Parent!.Position = new Vector3(0, y, 0);
            run.Frames();
            return picture.Order;
        }
    }

    [Fact]
    public void Within_one_area_the_object_lower_on_screen_is_in_front()
    {
        using var run = TestRun.Open("Yard");
        KickStarter.sceneSettings.SetSortingMap(MakeMap());
        FollowSortingMap ann = MakeFollower(0),
            bob = MakeFollower(-1);
        run.Frames(3);
        // Ann is higher on screen than Bob and in the same area, so her picture is pushed back by
        // 0.001.
        Assert.Equal((0.001f, 0), (ann.Transform.Position.Z, bob.Transform.Position.Z));

        bob.Transform.Parent!.Position = new Vector3(0, 1, 0);
        run.Frames(2);
        Assert.Equal((0, 0.001f), (ann.Transform.Position.Z, bob.Transform.Position.Z));

        // At Y = 6 Bob is in the second area, so neither shares an area and both offsets return to
        // 0.
        bob.Transform.Parent!.Position = new Vector3(0, 6, 0);
        run.Frames(2);
        Assert.Equal((0, 0), (ann.Transform.Position.Z, bob.Transform.Position.Z));
    }

    private static SortingMap MakeMap()
    {
        SortingMap map = new GameObject("Map").Add<SortingMap>();
        map.Transform.Position = new Vector3(0, -2, 0);
        // Tilting by -90 degrees about X makes the map's depth run up the screen, so an area's z
        // is measured along Y from -2.
        map.Transform.Angles = new Vector3(-90, 0, 0);
        map.sortingAreas =
        [
            new SortingArea
            {
                z = 5,
                order = 20,
                scale = 80,
            },
            new SortingArea
            {
                z = 10,
                order = 10,
                scale = 40,
            },
        ];
        map.scalingAnimationCurve = new Curve();
        // Both tangents are -1, which makes the curve a straight line from 1 down to 0.
        map.scalingAnimationCurve.Keys.AddRange([new CurveKey(0, 1, -1, -1), new CurveKey(1, 0, -1, -1)]);
        return map;
    }

    /// <summary>
    /// The picture is a child of the person, so tests can move the person while the follower shifts
    /// only the picture in Z.
    /// </summary>
    private static FollowSortingMap MakeFollower(float y)
    {
        GameObject person = new("Person");
        person.Transform.Position = new Vector3(0, y, 0);
        GameObject picture = new("Picture", person.Transform);
        picture.Add<SpriteRenderer>();
        return picture.Add<FollowSortingMap>();
    }
}

/*
 * Checks how transforms combine through a hierarchy and stay current when a parent moves, changes
 * or is replaced. Each test builds a small tree of objects and compares world values without
 * running a frame, so changes must be visible on the next read.
 */
namespace Ferrow.Tests;

public class TransformTests : EngineTest
{
    [Fact]
    public void A_child_keeps_its_place_in_the_world_when_it_changes_parents()
    {
        Transform a = new GameObject("A").Transform,
            b = new GameObject("B").Transform,
            child = new GameObject("Child", a).Transform;
        a.Position = new Vector3(5, 1, 0);
        a.Angles = new Vector3(0, 0, 90);
        a.LocalScale = new Vector3(2, 2, 2);
        b.Position = new Vector3(-3, 0, 2);
        b.Angles = new Vector3(0, 45, 0);
        child.LocalPosition = new Vector3(1, 0, 0);
        // The child's offset (1, 0, 0) is scaled to 2, turned by 90 degrees to (0, 2, 0) and added
        // to (5, 1, 0).
        Assert.True(Maths.Same(new Vector3(5, 3, 0), child.Position));

        child.SetParent(b);
        Assert.True(Vector3.Distance(new Vector3(5, 3, 0), child.Position) < 1e-5f);
        Assert.True(Maths.Angle(Maths.Rotation(new Vector3(0, 0, 90)), child.Rotation) < 0.01f);
        Assert.True(Vector3.Distance(new Vector3(2, 2, 2), child.Scale) < 1e-5f);
    }

    [Fact]
    public void Moving_a_grandparent_takes_effect_immediately()
    {
        Transform top = new GameObject("Top").Transform;
        Transform leaf = new GameObject("Leaf", new GameObject("Middle", top).Transform).Transform;
        // Reading the position before the move means that a remembered value would show up as
        // stale afterwards.
        Assert.Equal(Vector3.Zero, leaf.Position);
        int version = leaf.Version;
        top.Position = Vector3.UnitX;
        Assert.Equal(Vector3.UnitX, leaf.Position);
        // The version of a descendant must change too, so that its users can notice the move.
        Assert.NotEqual(version, leaf.Version);
        Assert.Equal(leaf, top.Find("Middle/Leaf"));
    }

    [Fact]
    public void Children_follow_an_object_whose_transform_becomes_a_rectangle()
    {
        GameObject top = new("Top");
        Transform leaf = new GameObject("Leaf", top.Transform).Transform;
        var box = top.Add<BoxCollider2D>();
        Assert.True(leaf.Position == Vector3.Zero && box.Contains(Vector2.Zero));
        // Adding the rectangle replaces the transform of an object that already has a child and a
        // collider; both must follow the new one.
        top.Add<RectTransform>().Position = new Vector3(5, 0, 0);
        Assert.Equal((new Vector3(5, 0, 0), false), (leaf.Position, box.Contains(Vector2.Zero)));
    }

    [Fact]
    public void An_object_with_a_zero_scale_still_converts_points_along_its_other_axes()
    {
        Transform flat = new GameObject("Flat").Transform;
        flat.LocalScale = new Vector3(2, 2, 0);
        flat.Position = new Vector3(1, 0, 0);
        // (3, 4) minus (1, 0) is (2, 4), and halved (1, 2). Dividing by the zero scale would spoil
        // z, which must be 0.
        Assert.Equal(new Vector3(1, 2, 0), flat.PointToLocal(new Vector3(3, 4, 0)));
    }
}

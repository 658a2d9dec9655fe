namespace Ferrow.Tests;

public class CopyTests : EngineTest
{
    [Fact]
    public void A_copy_has_remapped_references_and_its_plain_name_when_it_wakes()
    {
        var outside = new GameObject("Outside");
        var door = new GameObject("Door")
        {
            IsActive = false,
            Tag = "Way",
            Layer = 3,
        };
        var icon = new GameObject("Icon", door.Transform) { IsActive = false };
        icon.Transform.LocalPosition = new(0, 1, 0);
        Pointer pointer = door.Add<Pointer>();
        pointer.Icon = icon;
        pointer.Others = [icon.Transform, outside.Transform, pointer];
        pointer.Limits = new() { Target = icon, Weight = 2 };
        pointer.Enabled = false;

        GameObject copy = door.Copy();
        Pointer its = copy.Get<Pointer>()!;
        Transform itsIcon = copy.Transform.Find("Icon")!;
        Assert.Equal(("Door", "Way", 3, false), (copy.Name, copy.Tag, copy.Layer, its.Enabled));
        Assert.Equal((itsIcon.GameObject, false, new Vector3(0, 1, 0)), (its.Icon, its.Icon!.IsActive, itsIcon.Position));
        Assert.Equal([itsIcon, outside.Transform, its], its.Others);
        Assert.Equal((itsIcon.GameObject, 2), (its.Limits.Target, its.Limits.Weight));
        Assert.NotSame(pointer.Limits, its.Limits);
        Assert.Null(its.NameInWake);

        copy.IsActive = true;
        Assert.Equal("Door", its.NameInWake);
        Assert.Null(pointer.NameInWake);
    }

    [Fact]
    public void A_copy_is_placed_in_the_world_before_it_wakes()
    {
        var parent = new GameObject("Parent");
        parent.Transform.Position = new(10, 0, 0);
        var original = new GameObject("It");
        original.Add<Pointer>();
        GameObject copy = original.Copy(new Vector3(1, 2, 3), Maths.Turn(90, Vector3.UnitZ), parent.Transform);
        Assert.Equal(new Vector3(1, 2, 3), copy.Get<Pointer>()!.PlaceInWake);
        Assert.True(Maths.Same(new Vector3(0, 1, 0), copy.Transform.Right));
    }

    public sealed class Pointer : Component
    {
        public GameObject? Icon;
        public Component[] Others = [];
        public Limit Limits = new();

        public string? NameInWake { get; private set; }
        public Vector3 PlaceInWake { get; private set; }

        public override void OnWake()
        {
            NameInWake = Name;
            PlaceInWake = Transform.Position;
        }
    }

    public sealed class Limit
    {
        public GameObject? Target;
        public int Weight;
    }
}

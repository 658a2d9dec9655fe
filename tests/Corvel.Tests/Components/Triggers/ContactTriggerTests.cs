/*
 * Moves the player into and out of a trigger area and checks which events the components make of
 * it. The constructor gives the player a body and a collider and places the area at _inside; each
 * test then adds the component it is about and calls MoveTo. The frames that MoveTo runs give the
 * physics time to report a contact, and they also decide what counts as a bounce.
 */
namespace Corvel.Tests;

/// <summary>The triggers that react to physics contacts. The player has a body and, beside its hotspot, a collider.</summary>
public sealed class ContactTriggerTests : IDisposable
{
    private static readonly Vector3 _inside = new(4, 0, 0);
    private static readonly Vector3 _outside = new(-4, 0, 0);

    private readonly StoryRun _run = StoryRun.Open();
    private readonly GameObject _area = new("Area");

    public ContactTriggerTests()
    {
        // A kinematic body is not moved by forces, so the player changes its place only through
        // MoveTo.
        _run.Player.GameObject.Add<Body2D>().IsKinematic = true;
        _run.Player.GameObject.Add<CircleCollider2D>();
        _area.Transform.Position = _inside;
        _area.Add<BoxCollider2D>().IsTrigger = true;
    }

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// MoveTo runs 6 frames between entering and leaving. With a precision of 3 the exit counts and
    /// the map becomes "Garden"; with 30 it comes too soon, is taken for a bounce, and "Porch"
    /// stays.
    /// </summary>
    [Theory]
    [InlineData(3, "Garden")]
    [InlineData(30, "Porch")]
    public void A_sorting_map_trigger_switches_the_map_on_entering_and_on_leaving_unless_that_is_a_bounce(
        int framePrecision,
        string mapAfterLeaving
    )
    {
        SortingMapTrigger trigger = _area.Add<SortingMapTrigger>();
        trigger.inSortingMap = new GameObject("Porch").Add<SortingMap>();
        trigger.outSortingMap = new GameObject("Garden").Add<SortingMap>();
        trigger.framePrecision = framePrecision;
        FollowSortingMap follower = Find.ComponentInChildren<FollowSortingMap>(_run.Player.GameObject);

        MoveTo(_inside);
        Assert.Equal("Porch", follower.GetSortingMap()?.Name);
        MoveTo(_outside);
        Assert.Equal(mapAfterLeaving, follower.GetSortingMap()?.Name);
    }

    [Fact]
    public void A_player_collider_reports_the_beginning_and_the_end_of_a_contact()
    {
        // Contacts are reported for each pair of colliders, and the hotspot's collider shares the player's body.
        Find.Component<Hotspot>("AnnHotspot").GameObject.DestroyNow();
        _run.Player.GameObject.Add<PlayerCollider>();
        List<bool> contacts = [];
        PlayerCollider.OnCollision += (isBeginning, other) =>
        {
            // The player may touch other objects of the scene, and only contacts with the area
            // belong to this test.
            if (other.GameObject == _area)
                contacts.Add(isBeginning);
        };

        MoveTo(_inside);
        MoveTo(_outside);
        Assert.Equal([true, false], contacts);
    }

    /// <summary>
    /// The count of 6 lies between the two precisions, 3 and 30, of the sorting map test and cannot
    /// leave that range without upsetting its cases.
    /// </summary>
    private void MoveTo(Vector3 position)
    {
        _run.Player.Teleport(position);
        _run.Frames(6);
    }
}

/*
 * Checks that a MemberList can be walked with Each while its members change: one is switched off,
 * added or throws during the walk, or is destroyed before it. The first test works on the live
 * list of sounds that the state handler holds, which fills as components are added to objects; the
 * second fills a list by hand.
 */
namespace TLW.Tests;

public class MemberListTests
{
    [Fact]
    public void Members_may_be_added_removed_or_throw_during_iteration()
    {
        using var run = TestRun.Open("Yard");
        UpdateCounter first = Add("First"),
            leaving = Add("Leaving"),
            failing = Add("Failing"),
            last = Add("Last");
        UpdateCounter? newcomer = null;
        first.Updating = () =>
        {
            leaving.Enabled = false;
            // The second walk runs this again and must not add another member.
            newcomer ??= Add("Newcomer");
        };
        failing.Updating = () => throw new InvalidOperationException("No thanks");

        MemberList<Sound> members = KickStarter.stateHandler.Sounds;
        members.Each(static member => member._Update());

        // First switches Leaving off before its turn, so that stays at 0. Failing counts its
        // update although it throws, and Last still gets its turn. Newcomer joins during the walk
        // and waits for the next one. Five were added and one left, which makes 4.
        Assert.Equal((1, 0, 1, 1, 0), (first.Updates, leaving.Updates, failing.Updates, last.Updates, newcomer!.Updates));
        Assert.Contains(Log.Lines, line => line.Kind == LogKind.Exception && line.About == failing);
        Assert.Equal(4, members.Count);

        failing.Updating = null;
        members.Each(static member => member._Update());
        Assert.Equal((2, 0, 2, 2, 1), (first.Updates, leaving.Updates, failing.Updates, last.Updates, newcomer.Updates));

        static UpdateCounter Add(string name) => new GameObject(name).Add<UpdateCounter>();
    }

    [Fact]
    public void A_destroyed_member_is_removed_automatically()
    {
        using var run = TestRun.Open("Yard");
        MemberList<Marker> members = new();
        Marker gone = new GameObject("Gone").Add<Marker>(),
            there = new GameObject("There").Add<Marker>();
        members.Add(gone);
        members.Add(there);
        gone.GameObject.DestroyNow();
        List<Marker> walked = [];
        members.Each(walked.Add);
        Assert.Equal([there], walked);
        Assert.Equal(1, members.Count);
    }
}

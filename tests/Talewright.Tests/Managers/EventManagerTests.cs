/*
 * Checks what the static events of EventManager return and how long their listeners last. The
 * Call_ methods raise the events, and the tests add listeners that write to a list or counter,
 * whose content then shows which were raised and in what order. Listeners survive a change of
 * scene but are dropped when a run ends, so each test opens a run of its own and starts with none
 * left over.
 */
using System.Reflection;

namespace TLW.Tests;

public class EventManagerTests
{
    [Fact]
    public void Requests_without_listeners_change_nothing()
    {
        using var run = TestRun.Open("Yard");
        List<Hotspot> hotspots = [];
        bool wentOn = false;
        // With nobody there to delay the scene change, the call itself invokes the callback before
        // it returns.
        EventManager.Call_OnDelayChangeScene(new SceneInfo(0, "Yard", true), () => wentOn = true);
        Assert.True(wentOn);
        // The same list instance must come back, not a copy. The unanswered token gives an empty
        // text rather than the value passed in, and the log message comes back unchanged.
        Assert.Same(hotspots, EventManager.Call_OnModifyHotspotDetectorCollection(new DetectHotspots(), hotspots));
        Assert.Equal("", EventManager.Call_OnRequestTextTokenReplacement("key", "value"));
        Assert.Equal("message", EventManager.Call_OnDebugLog("message", DebugLogType.Info, null, true));
    }

    [Fact]
    public void The_last_result_counts_and_a_listener_removed_during_a_raise_misses_the_next()
    {
        using var run = TestRun.Open("Yard");
        List<string> heard = [];
        // A named local function, because a listener must be able to name itself in order to
        // unsubscribe.
        string Leaver(string key, string value)
        {
            heard.Add("leaver");
            EventManager.OnRequestTextTokenReplacement -= Leaver;
            return "first";
        }
        EventManager.OnRequestTextTokenReplacement += Leaver;
        EventManager.OnRequestTextTokenReplacement += (_, _) =>
        {
            heard.Add("stayer");
            return "last";
        };
        // Delegates are immutable, so the first raise finishes the list it began with: Leaver is
        // heard, then the other, whose result counts. The second raise reaches only the one that
        // stayed.
        Assert.Equal("last", EventManager.Call_OnRequestTextTokenReplacement("", ""));
        Assert.Equal("last", EventManager.Call_OnRequestTextTokenReplacement("", ""));
        Assert.Equal(["leaver", "stayer", "stayer"], heard);
    }

    [Fact]
    public void A_destroyed_component_listens_to_no_event()
    {
        // Reflection finds every concrete component type in the assembly, so a new component is
        // tested without being added here.
        IEnumerable<Type> kinds = typeof(EventManager)
            .Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(Component)) && !type.IsAbstract);
        List<string> heard = [];
        foreach (Type kind in kinds)
        {
            // A fresh run for each type keeps the listeners of one component from being blamed on
            // the next.
            using var run = TestRun.Open("Yard");
            run.GoesOnAfterExceptions = true; // Some lack what their template would give them.
            GameObject gameObject = new(kind.Name);
            gameObject.Add(kind);
            // Gives the component a frame in which to start and subscribe before it is destroyed.
            run.Frames();
            gameObject.DestroyNow();
            heard.AddRange(EventsHeardByDestroyedObjects().Select(slot => $"{kind.Name}: {slot}"));
        }
        Assert.Empty(heard);

        // An event declared like a field stores its listeners in a private static field of the
        // same name, hence NonPublic. A field without listeners is null and fails the Delegate
        // test. The Target of a call is the object its method is bound to, so a match means that a
        // destroyed object would still be called.
        static IEnumerable<string> EventsHeardByDestroyedObjects() =>
            typeof(EventManager)
                .GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
                .Where(slot =>
                    slot.GetValue(null) is Delegate all
                    && all.GetInvocationList().Any(call => call.Target is FerrowObject { IsDestroyed: true })
                )
                .Select(slot => slot.Name);
    }

    [Fact]
    public void A_destroyed_hotspot_raises_only_its_unregister_event()
    {
        using var run = TestRun.Open("Yard");
        List<string> heard = [];
        EventManager.OnHotspotSelect += _ => heard.Add("select");
        EventManager.OnUnregisterHotspot += _ => heard.Add("unregister");
        Hotspot hotspot = new GameObject("Door").Add<Hotspot>();
        EventManager.Call_OnChangeHotspot(hotspot, wasSelected: true);
        hotspot.GameObject.DestroyNow();
        // The same call as before, but the hotspot is gone by now, so no second "select" may
        // follow.
        EventManager.Call_OnChangeHotspot(hotspot, wasSelected: true);
        Assert.Equal(["select", "unregister"], heard);
    }

    [Fact]
    public void An_item_outside_any_collection_can_be_selected_and_deselected()
    {
        using var run = TestRun.Open("Yard");
        List<string> heard = [];
        EventManager.OnInventorySelect += _ => heard.Add("select");
        EventManager.OnInventorySelect_Alt += (_, _) => heard.Add("select in collection");
        EventManager.OnInventoryDeselect += _ => heard.Add("deselect");
        // Tells a missing collection from a real one, as the listener must cope with null.
        EventManager.OnInventoryDeselect_Alt += (collection, _) =>
            heard.Add(collection is null ? "deselect in none" : "deselect in collection");
        InvInstance item = new(new InvItem { id = 1 });
        // The two events differ without a collection: selecting skips the _Alt event, while
        // deselecting raises it with null.
        EventManager.Call_OnChangeInventory(null, item, InventoryEventType.Select);
        EventManager.Call_OnChangeInventory(null, item, InventoryEventType.Deselect);
        Assert.Equal(["select", "deselect", "deselect in none"], heard);
    }

    [Fact]
    public void Listeners_outlive_scenes_but_not_the_run()
    {
        // Declared outside both runs, so that the second can show that the count no longer grows.
        int heard = 0;
        using (var run = TestRun.Open("Yard"))
        {
            EventManager.OnVariableChange += _ => heard++;
            EventManager.OnShakeCamera += (_, _) => heard++;
            // Replaces the scene, after which both listeners must still be heard once each.
            Scenes.Load("Cellar");
            run.Frames(3);
            EventManager.Call_OnVariableChange(new GVar());
            EventManager.Call_OnShakeCamera(1, 1);
            Assert.Equal(2, heard);
        }
        using (TestRun.Open("Yard"))
        {
            EventManager.Call_OnVariableChange(new GVar());
            EventManager.Call_OnShakeCamera(1, 1);
            // Still 2: the listeners added in the first run are gone, although the events
            // themselves are static.
            Assert.Equal(2, heard);
        }
    }

    [Fact]
    public void Authored_event_reactions_listen_while_the_event_manager_exists()
    {
        Reaction reaction = new();
        // The reaction is added to the settings as the run opens, so the event manager finds and
        // registers it on its own.
        using var run = TestRun.Open("Yard", settings => settings.events.Add(reaction));
        Assert.True(reaction.IsRegistered);
        KickStarter.eventManager.Enabled = false;
        Assert.False(reaction.IsRegistered);
    }

    /// <summary>
    /// Remembers which of the two calls came last, and reacts to no real event.
    /// </summary>
    private sealed class Reaction : EventBase
    {
        public override string EventName => "Test";

        public bool IsRegistered { get; private set; }

        public override void Register() => IsRegistered = true;

        public override void Unregister() => IsRegistered = false;
    }
}

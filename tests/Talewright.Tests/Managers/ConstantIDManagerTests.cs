/*
 * Checks how objects are found by their Constant ID when numbers repeat, when a second scene is
 * open and when objects are kept between scenes. NewObject makes the numbered objects, and each
 * test looks them up through ConstantID or the manager held by the state handler. Each test works
 * in a run of its own, which is disposed at its end.
 */
namespace TLW.Tests;

public class ConstantIDManagerTests
{
    private static ConstantID NewObject(string name, int number, Scene? scene = null)
    {
        GameObject it = new(name);
        // The move comes before the component is added, so the component already belongs to the
        // target scene when it comes into being.
        if (scene != null)
            it.MoveTo(scene);
        ConstantID constantID = it.Add<ConstantID>();
        constantID.constantID = number;
        return constantID;
    }

    [Fact]
    public void The_first_of_several_objects_with_one_ID_is_found_until_it_is_destroyed()
    {
        using var run = TestRun.Open("Yard");
        ConstantID first = NewObject("First", 7),
            second = NewObject("Second", 7);
        second.GameObject.Add<Hotspot>();
        Assert.Same(first, ConstantID.GetComponent(7));
        // Asking for a Hotspot passes over the first object with the number, which has none, and
        // goes on to the second.
        Assert.Same(second.GameObject, ConstantID.GetComponent<Hotspot>(7)!.GameObject);

        // Being inactive is enough to drop out of the search, and the next object with the number
        // takes over.
        first.GameObject.IsActive = false;
        Assert.Same(second, ConstantID.GetComponent(7));
        Assert.Null(ConstantID.GetComponent(8));
        NewObject("Nobody", 0);
        // Zero means "no ID", so an object that carries it is still not found.
        Assert.Null(ConstantID.GetComponent(0));
    }

    [Fact]
    public void Objects_that_share_a_number_are_reported_when_their_scene_starts()
    {
        using var run = TestRun.Begin("Yard");
        // The objects are made as the scene loads, so that they are there when its start looks for
        // shared numbers.
        Scenes.Loaded += _ =>
        {
            NewObject("Door", 7).GameObject.Add<RememberNote>().constantID = 7;
            NewObject("Gate", 7);
        };
        run.Frames(3);
        // Door carries the number on two components, yet exactly one warning is expected: an
        // object does not clash with itself.
        Assert.StartsWith(
            "'Gate' and 'Door' share the Constant ID 7",
            Assert.Single(run.Logged(LogKind.Warning), line => line.Contains("Constant ID"))
        );
    }

    [Fact]
    public void While_a_second_scene_is_open_the_main_one_has_priority()
    {
        using var run = TestRun.Open("Yard");
        Scene shed = Scenes.Load("Scenes/Shed", add: true).Scene;
        run.Frames(2);
        // Lists the shed as a sub-scene, next to the main scene.
        KickStarter.sceneChanger.SubScenes.Add(new GameObject("SubScene").Add<SubScene>());
        ConstantID inside = NewObject("Inside", 7, shed),
            outside = NewObject("Outside", 7);
        ConstantIDManager manager = KickStarter.stateHandler.ConstantIDManager;

        // The main scene wins here although its object was made last. Without the priority, the
        // object in the shed is found.
        Assert.Same(outside, manager.GetConstantID(7, prioritisePersistentOrMainScene: true));
        Assert.Same(inside, manager.GetConstantID(7, prioritisePersistentOrMainScene: false));
        Assert.Same(inside, manager.GetConstantID(7, shed, sceneOnlyPrioritises: false));
        inside.GameObject.DestroyNow();
        // With sceneOnlyPrioritises false the search is confined to the shed and now fails. With
        // true the shed merely comes first, and the search falls back on the main scene.
        Assert.Null(manager.GetConstantID(7, shed, sceneOnlyPrioritises: false));
        Assert.Same(outside, manager.GetConstantID(7, shed, sceneOnlyPrioritises: true));
    }

    [Fact]
    public void Persistent_menus_are_saved_while_hidden_and_players_separately()
    {
        using var run = TestRun.Open("Yard");
        GameObject menu = NewKept("Menu");
        menu.Add<Canvas>();
        GameObject page = new("Page", menu.Transform);
        RememberNote hidden = page.Add<RememberNote>();
        // A component on an inactive page below a kept Canvas must still be collected, or a hidden
        // menu would be left out.
        page.IsActive = false;
        RememberNote lamp = NewKept("Lamp").Add<RememberNote>();
        GameObject ann = Assets.Find<GameObject>("Characters/Ann")!.Copy();
        ann.MoveTo(Scenes.Kept);
        // The hat has a matching component and is kept too, but it hangs below a player character
        // and so must not appear in the set.
        new GameObject("Hat", ann.Transform).Add<RememberNote>();

        HashSet<RememberNote> Kept() =>
            KickStarter.stateHandler.ConstantIDManager.GetPersistentButNotPlayerComponents<RememberNote>();
        Assert.Equal([lamp, hidden], Kept());
        menu.DestroyNow();
        Assert.Equal([lamp], Kept());

        static GameObject NewKept(string name)
        {
            GameObject kept = new(name);
            kept.MoveTo(Scenes.Kept);
            return kept;
        }
    }
}

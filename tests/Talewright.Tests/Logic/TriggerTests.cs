/*
 * Checks when a trigger runs its action list: as a visitor enters, stays or leaves, with both ways
 * of detecting it, and in game states that hold the trigger back. NewTrigger builds each trigger
 * around the origin with one action that notes "in", so the notes show how often the list ran. A
 * test places a visitor, lets some frames pass and compares the notes with the text it expects.
 * TakeNotes also empties the notes, so each check sees just the runs since the one before.
 */
namespace TLW.Tests;

public class TriggerTests : ActionListTest
{
    /// <summary>
    /// The values of triggerType, which is a plain number. OnEnter and OnExit give one run per
    /// crossing, while Continuous gives one run for each frame spent inside, so three frames read
    /// "in in in".
    /// </summary>
    private const int OnEnter = 0,
        Continuous = 1,
        OnExit = 2;

    [Theory]
    [InlineData(TriggerDetectionMethod.TransformPosition, OnEnter, "in", "")]
    [InlineData(TriggerDetectionMethod.TransformPosition, Continuous, "in in in", "")]
    [InlineData(TriggerDetectionMethod.TransformPosition, OnExit, "", "in")]
    [InlineData(TriggerDetectionMethod.RigidbodyCollision, OnEnter, "in", "")]
    [InlineData(TriggerDetectionMethod.RigidbodyCollision, OnExit, "", "in")]
    public void A_trigger_runs_its_list_on_enter_stay_or_exit(
        TriggerDetectionMethod method,
        int type,
        string whileInside,
        string afterwards
    )
    {
        GameObject visitor = new("Visitor");
        // Starts well outside the trigger, so that the later move to the origin is a real entry.
        visitor.Transform.Position = new Vector3(5, 0, 0);
        visitor.Add<CircleCollider2D>().Radius = 0.1f;
        // The collision method needs a body and a collider on the visitor. Being kinematic, the
        // body stays where the test puts it.
        visitor.Add<Body2D>().IsKinematic = true;
        NewTrigger(trigger =>
        {
            trigger.detectionMethod = method;
            trigger.triggerType = type;
            trigger.detects = TriggerDetects.AnyObject;
            trigger.obsToDetect = [visitor];
        });
        Frames(3);
        // Nothing may run before the visitor arrives, not even for OnExit, which could mistake
        // "outside" for "has left".
        Assert.Equal("", TakeNotes());

        visitor.Transform.Position = Vector3.Zero;
        Frames(3);
        Assert.Equal(whileInside, TakeNotes());
        // Going back out leaves OnEnter and Continuous silent, and gives OnExit its single "in".
        visitor.Transform.Position = new Vector3(5, 0, 0);
        Frames(3);
        Assert.Equal(afterwards, TakeNotes());
    }

    [Theory]
    [InlineData(TriggerDetectionMethod.TransformPosition)]
    [InlineData(TriggerDetectionMethod.RigidbodyCollision)]
    public void Turning_a_trigger_off_is_no_exit(TriggerDetectionMethod method)
    {
        // Three ways to stop a trigger while the visitor is still inside: its own method, its
        // collider and its whole object.
        System.Action<TLW_Trigger>[] switches =
        [
            trigger => trigger.TurnOff(),
            trigger => trigger.GameObject.Get<Collider2D>()!.Enabled = false,
            trigger => trigger.GameObject.IsActive = false,
        ];
        // Neither the visitor nor the trigger is moved from its starting position, so the two
        // overlap from the first frame.
        GameObject visitor = new("Visitor");
        visitor.Add<CircleCollider2D>().Radius = 0.1f;
        visitor.Add<Body2D>().IsKinematic = true;
        foreach (System.Action<TLW_Trigger> turnOff in switches)
        {
            TLW_Trigger trigger = NewTrigger(trigger =>
            {
                trigger.detectionMethod = method;
                trigger.triggerType = OnExit;
                trigger.detects = TriggerDetects.AnyObject;
                trigger.obsToDetect = [visitor];
            });
            // The trigger must first notice the visitor inside. Without these frames there would
            // be nothing to exit from, and the test would prove nothing.
            Frames(3);
            turnOff(trigger);
            Frames(3);
        }
        Assert.Equal("", TakeNotes());
    }

    [Fact]
    public void A_trigger_respects_its_state_and_passes_the_detected_object_to_its_list()
    {
        GameObject visitor = new("Visitor");
        TLW_Trigger trigger = NewTrigger(trigger =>
        {
            trigger.detectionMethod = TriggerDetectionMethod.TransformPosition;
            trigger.triggerType = Continuous;
            // The state is the only thing that holds this trigger back, as the visitor is inside
            // it from the start.
            trigger.triggerReacts = TriggerReacts.OnlyDuringCutscenes;
            trigger.obsToDetect = [visitor];
            trigger.useParameters = true;
            // The detected object is written into this parameter, which starts without one.
            trigger.parameters = [new ActionParameter(0) { parameterType = ParameterType.GameObject }];
        });
        Frames(2);
        Assert.Equal("", TakeNotes());
        // Once a cutscene is enforced, the same overlap gives one run in each of the two frames.
        KickStarter.stateHandler.EnforceCutsceneMode = true;
        Frames(2);
        Assert.Equal("in in", TakeNotes());
        Assert.Same(visitor, trigger.parameters[0].gameObject);

        trigger.TurnOff();
        Frames(2);
        Assert.Equal((false, ""), (trigger.IsOn(), TakeNotes()));
    }

    [Theory]
    [InlineData(TriggerDetectionMethod.TransformPosition, LoadingGame.InSameScene, false)]
    [InlineData(TriggerDetectionMethod.RigidbodyCollision, LoadingGame.InSameScene, false)]
    [InlineData(TriggerDetectionMethod.TransformPosition, LoadingGame.No, true)]
    public void No_trigger_fires_while_a_save_loads_or_the_game_is_paused(
        TriggerDetectionMethod method,
        LoadingGame loading,
        bool isPaused
    )
    {
        GameObject visitor = new("Visitor");
        visitor.Add<CircleCollider2D>();
        visitor.Add<Body2D>().IsKinematic = true;
        NewTrigger(trigger =>
        {
            trigger.detectionMethod = method;
            trigger.triggerType = Continuous;
            trigger.triggerReacts = TriggerReacts.DuringCutscenesAndGameplay;
            trigger.detects = TriggerDetects.AnyObjectWithComponent;
            // Names are separated by semicolons. The visitor has a Body2D but no Hotspot, so one
            // matching name is enough, and the empty entry between them must not spoil the match.
            trigger.detectComponent = "Hotspot;;Body2D";
            trigger.obsToDetect = [visitor];
        });

        // Each row sets just one obstacle, either loading or pausing, so each is shown to be
        // enough by itself.
        KickStarter.saveSystem.loadingGame = loading;
        KickStarter.stateHandler.EnforcePauseMode = isPaused;
        Frames(5);
        Assert.Empty(Notes);
        KickStarter.saveSystem.loadingGame = LoadingGame.No;
        KickStarter.stateHandler.EnforcePauseMode = false;
        Frames(5);
        // With the obstacle gone the same trigger fires, which proves that its silence was not due
        // to a wrong setup.
        Assert.NotEmpty(Notes);
    }

    private static TLW_Trigger NewTrigger(Action<TLW_Trigger> set)
    {
        // The object stays inactive until set has filled in the fields, so the trigger never runs
        // half configured.
        GameObject place = new("Place") { IsActive = false };
        place.Add<CircleCollider2D>().IsTrigger = true;
        TLW_Trigger trigger = place.Add<TLW_Trigger>();
        trigger.actionListType = ActionListType.RunInBackground;
        trigger.actions = [new ActionNote("in")];
        set(trigger);
        place.IsActive = true;
        return trigger;
    }
}

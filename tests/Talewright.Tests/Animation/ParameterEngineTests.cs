/*
 * Checks the animation engines that write animator parameters instead of choosing states by name.
 * The constructor gives the scene's NPC a controller with the needed parameters and selects the
 * sprite engine; one test switches to another engine itself. The tests then move the character or
 * run actions on it, and read the results back through Parameter.
 */
namespace TLW.Tests;

public sealed class ParameterEngineTests : IDisposable
{
    private readonly TestRun _run = TestRun.Open("Scenes/Square");
    private readonly NPC _ann = Scenes.Find<NPC>()!;
    private readonly Animator _animator;

    public ParameterEngineTests()
    {
        _animator = _ann.GetAnimator()!;
        _animator.Controller = Assets.Find<AnimatorController>("Animators/Dials");
        _ann.SetAnimEngine(AnimationEngine.SpritesFerrowComplex);
    }

    public void Dispose() => _run.Dispose();

    [Fact]
    public void A_sprite_character_writes_its_direction_turn_speed_and_talk_but_an_NPC_never_its_jump()
    {
        _ann.turnParameter = "Turn";
        _ann.jumpParameter = "Jump";
        _ann.SetLookDirection(-Vector3.UnitZ, true);
        // The second argument decides whether the turn is instant. Here it is not, so two frames
        // later the character is still on its way from down to right and Turn is -1; the instant
        // turn below brings it back to 0.
        _ann.SetLookDirection(Vector3.UnitX, false);
        _run.Frames(2);
        Assert.Equal(-1, Parameter("Turn").Float);

        _ann.SetLookDirection(Vector3.UnitX, true);
        _ann.SetMoveDirectionAsForward();
        _ann.charState = CharState.Move;
        KickStarter.dialog.StartDialog(_ann, "Hello[hold]");
        _run.Seconds(2);
        Assert.Equal(0, Parameter("Turn").Float);
        Assert.Equal(2, Parameter("Direction").Int);
        Assert.Equal(270, Parameter("Angle").Float, 0.1f);
        Assert.Equal(1, Parameter("Speed").Float, 0.01f);
        Assert.True(Parameter("IsTalking").Bool);
        // The test never sets Jump, so the true comes from the controller. An engine that wrote an
        // NPC's jump would have replaced it, as Ann is only walking.
        Assert.True(Parameter("Jump").Bool);
    }

    [Theory]
    [InlineData(100, AngleSnapping.None, 10)]
    [InlineData(-50, AngleSnapping.FortyFiveDegrees, 225)]
    public void A_sprite_characters_head_yaw_is_a_sprite_angle(float degrees, AngleSnapping snapping, float expected)
    {
        _ann.headYawParameter = "Yaw";
        _ann.angleSnapping = snapping;
        _ann.SetLookDirection(Vector3.UnitX, true);
        // Facing right is sprite angle 270, and the head's yaw is added to it. 270 + 100 = 370
        // wraps round to 10; 270 - 50 = 220 snaps to the nearest multiple of 45, which is 225.
        _ann.animEngine!.TurnHead(new Vector2(float.DegreesToRadians(degrees), 0));

        Assert.Equal(expected, Parameter("Yaw").Float, 0.1f);
    }

    [Theory]
    [InlineData(0, true, true)]
    [InlineData(1, true, false)]
    [InlineData(1, false, true)]
    public void A_skip_leaves_out_a_trigger_whose_value_is_one(float value, bool isSkipped, bool isRaised)
    {
        var action = ActionAnim.CreateNew_Motivo_ChangeParameterValue(_animator, "Ring");
        action.parameterValue = value;
        action.AssignValues(null);
        if (isSkipped)
            action.Skip();
        else
            action.Run();

        Assert.Equal(isRaised, Parameter("Ring").Bool);
    }

    [Theory]
    [InlineData(AnimationEngine.Motivo, 3, 7)]
    [InlineData(AnimationEngine.SpritesFerrowComplex, 2, 3)]
    public void The_speed_parameter_can_be_renamed_with_new_speeds_and_is_saved(AnimationEngine engine, float walk, float run)
    {
        _ann.SetAnimEngine(engine);
        // A recognisable walk speed to start from. The sprite engine writes newSpeed to the chosen
        // standard, Run, and leaves this 2 alone, while Motivo takes newSpeed as the walk speed
        // and parameterValue as the run speed.
        _ann.walkSpeedScale = 2;
        var action = ActionCharAnim.CreateNew_Motivo_SetStandard(_ann, MotivoCharParameter.MoveSpeedFloat, "Pace");
        action.standard = AnimStandard.Run;
        action.changeSpeed = true;
        action.newSpeed = 3;
        action.parameterValue = 7;
        action.AssignValues(null);
        action.Run();

        Assert.Equal((walk, run), (_ann.walkSpeedScale, _ann.runSpeedScale));
        Assert.Equal("Pace", _ann.animEngine!.SaveNPCData(new NPCData(), _ann).walkAnim);
    }

    [Theory]
    [InlineData("Bow", false, 1)]
    [InlineData("Bow", true, 0.5f)]
    [InlineData("Missing", false, 0)]
    public void A_list_waits_for_a_state_only_while_it_can_end(string state, bool isSwitchedOff, float seconds)
    {
        Cutscene list = new GameObject("List").Add<Cutscene>();
        list.actions = [ActionCharAnim.CreateNew_Motivo_PlayCustom(_ann, state, transitionTime: 0.1f)];
        float start = Time.Now;
        list.Interact();
        if (isSwitchedOff)
            list.CallLater(0.5f, () => _animator.GameObject.IsActive = false);

        // The time limit lies well above the longest expected wait of one second, so a list that
        // never lets go shows up as a wrong duration.
        _run.Until(() => !list.AreActionsRunning(), atMostSeconds: 2);
        Assert.Equal(seconds, Time.Now - start, 0.1f);
        // Compares two truth values, so the warning must appear for the missing state and must be
        // absent for the others.
        Assert.Equal(state == "Missing", _run.Logged(LogKind.Warning).Any(line => line.Contains($"Cannot play clip {state} on")));
    }

    private AnimatorParameter Parameter(string name) => _animator.Find(name)!;
}

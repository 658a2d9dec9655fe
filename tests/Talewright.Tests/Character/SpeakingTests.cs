namespace TLW.Tests;

public sealed class SpeakingTests : IDisposable
{
    private readonly TestRun _run = TestRun.Open("Scenes/Square");
    private readonly NPC _ann = Scenes.Find<NPC>()!;

    public void Dispose() => _run.Dispose();

    [Fact]
    public void His_lips_take_each_shape_at_its_time_until_the_line_ends()
    {
        KickStarter.speechManager.phonemes = ["B/M/P", "AY/AH/IH", "G/J/CH", "OY/OH"];
        Speech speech = KickStarter.dialog.StartDialog(_ann, "Boat")!;
        _ann.StartLipSync([new(0, Time.Now), new(3, Time.Now + 0.1f), new(1, Time.Now + 0.3f)]);

        List<int> shapes = [];
        for (int i = 0; i < 24; i++)
        {
            _run.Frames();
            if (shapes.Count == 0 || shapes[^1] != _ann.GetLipSyncFrame())
                shapes.Add(_ann.GetLipSyncFrame());
            if (i == 10)
                Assert.Equal(0.75f, _ann.GetLipSyncNormalised());
        }
        Assert.Equal([0, 3, 1], shapes);

        KickStarter.dialog.KillDialog(speech);
        Assert.Equal((false, false, 0), (_ann.isTalking, _ann.isLipSyncing, _ann.GetLipSyncFrame()));
    }

    [Fact]
    public void What_he_says_stands_over_his_head_and_out_of_sight_behind_the_camera()
    {
        _ann.Transform.Position = new Vector3(2, -3, 0);
        _ann.speechMenuPlacement = Scenes.Find("Hand")!.Transform;
        _run.Frames();
        Vector2 place = _ann.GetSpeechScreenPosition();
        Assert.Equal(0.5f + 2.5f / (10 * 16 / 9f), place.X, 0.001f);
        Assert.Equal(0.7f, place.Y, 0.001f);

        _ann.Transform.Position = new Vector3(0, 0, -20);
        Assert.Equal(5, _ann.GetSpeechScreenPosition(keepWithinScreen: false).X);
    }

    [Fact]
    public void He_wears_one_of_his_faces_and_one_he_does_not_have_gives_him_his_usual_one()
    {
        _ann.expressions = [new() { ID = 2, label = "Happy" }];
        List<string?> worn = [];
        EventManager.OnCharacterSetExpression += (_, expression) => worn.Add(expression?.label);

        _ann.SetExpression("Happy");
        Assert.Equal(2, _ann.GetExpressionID());
        _ann.SetExpression(7);
        _ann.SetExpression(99);
        Assert.Null(_ann.CurrentExpression);
        Assert.Equal(["Happy", null], worn);
        Assert.Contains("Cannot find expression with ID = 7 on character Ann", string.Join('\n', _run.Logged(LogKind.Warning)));
    }

    [Fact]
    public void He_is_called_by_his_label_which_cannot_become_blank()
    {
        Assert.Equal("Ann", _ann.GetName());
        _ann.SetName("Captain Ann", 12);
        _ann.SetName("", 13);
        Assert.Equal(("Captain Ann", 12), (_ann.GetName(), _ann.displayLineID));
    }

    [Fact]
    public void He_holds_what_he_has_a_hand_for()
    {
        GameObject lamp = new("Lamp");
        Assert.False(_ann.HoldObject(lamp, Hand.Left));
        _ann.ReleaseHeldObjects(delete: true);

        _ann.rightHandBone = Scenes.Find("Hand")!.Transform;
        Assert.True(_ann.HoldObject(lamp, Hand.Right));
        _ann.Transform.Position = new Vector3(2, 0, 0);
        Assert.Equal(new Vector3(2.5f, 1, 0), lamp.Transform.Position);

        _ann.ReleaseHeldObject(Hand.Right);
        _ann.Transform.Position = Vector3.Zero;
        Assert.Equal(new Vector3(2.5f, 1, 0), lamp.Transform.Position);
    }

    [Fact]
    public void His_steps_are_heard_while_he_walks()
    {
        _ann.audioSource = _ann.GameObject.Get<AudioSource>();
        _ann.walkSound = Assets.Find<AudioClip>("Sounds/Step");
        int steps = 0;
        EventManager.OnPlayFootstepSound += (_, _, isWalking, _, _) => steps += isWalking ? 1 : 0;

        _ann.charState = CharState.Move;
        _ann.isRunning = true;
        _run.Seconds(1);
        Assert.True(_ann.audioSource!.IsPlaying);
        Assert.InRange(steps, 3, 4);

        _ann.charState = CharState.Idle;
        _run.Frames();
        Assert.False(_ann.audioSource.IsPlaying);
    }
}

/*
 * Checks what a character shows and does while speaking, and some related traits: lip shapes, the
 * place of its speech, its expression, its name, held objects and footsteps. The tests share one
 * scene and one NPC through two fields. xUnit creates a new instance of the class for each test
 * and disposes it afterwards, so changes to the NPC do not reach the next test.
 */
namespace TLW.Tests;

public sealed class SpeakingTests : IDisposable
{
    /// <summary>
    /// Field initialisers run in the order they are written. The scene must be open before the next
    /// field searches it, so these two must not be swapped.
    /// </summary>
    private readonly TestRun _run = TestRun.Open("Scenes/Square");
    private readonly NPC _ann = Scenes.Find<NPC>()!;

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Lip_sync_shows_each_shape_at_its_time_until_the_line_ends()
    {
        // Four groups give the shapes 0 to 3. Shape 3 is therefore 3 / 4 = 0.75 when normalised,
        // as checked below.
        KickStarter.speechManager.phonemes = ["B/M/P", "AY/AH/IH", "G/J/CH", "OY/OH"];
        Speech speech = KickStarter.dialog.StartDialog(_ann, "Boat")!;
        _ann.StartLipSync([new(0, Time.Now), new(3, Time.Now + 0.1f), new(1, Time.Now + 0.3f)]);

        List<int> shapes = [];
        for (int i = 0; i < 24; i++)
        {
            _run.Frames();
            // Only changes are noted, so 24 frames come down to the order in which the shapes
            // appeared.
            if (shapes.Count == 0 || shapes[^1] != _ann.GetLipSyncFrame())
                shapes.Add(_ann.GetLipSyncFrame());
            // Eleven frames of 1/60 second make about 0.18 seconds, which lies between the start
            // of shape 3 at 0.1 and that of shape 1 at 0.3.
            if (i == 10)
                Assert.Equal(0.75f, _ann.GetLipSyncNormalised());
        }
        Assert.Equal([0, 3, 1], shapes);

        KickStarter.dialog.KillDialog(speech);
        Assert.Equal((false, false, 0), (_ann.isTalking, _ann.isLipSyncing, _ann.GetLipSyncFrame()));
    }

    [Fact]
    public void Speech_is_placed_above_the_head_and_off_screen_when_behind_the_camera()
    {
        _ann.Transform.Position = new Vector3(2, -3, 0);
        _ann.speechMenuPlacement = Scenes.Find("Hand")!.Transform;
        _run.Frames();
        Vector2 place = _ann.GetSpeechScreenPosition();
        // The hand is 0.5 right of and 1 above the character, so at (2.5, -2). The view is 10
        // units high and 10 * 16 / 9 wide, and places are counted from the top left: x is 0.5 +
        // 2.5 / 17.78, y is 0.5 + 2 / 10 = 0.7.
        Assert.Equal(0.5f + 2.5f / (10 * 16 / 9f), place.X, 0.001f);
        Assert.Equal(0.7f, place.Y, 0.001f);

        _ann.Transform.Position = new Vector3(0, 0, -20);
        // Places on the screen run from 0 to 1, so 5 is far outside it.
        Assert.Equal(5, _ann.GetSpeechScreenPosition(keepWithinScreen: false).X);
    }

    [Fact]
    public void An_unknown_expression_falls_back_to_the_default_one()
    {
        _ann.expressions = [new() { ID = 2, label = "Happy" }];
        List<string?> worn = [];
        EventManager.OnCharacterSetExpression += (_, expression) => worn.Add(expression?.label);

        _ann.SetExpression("Happy");
        Assert.Equal(2, _ann.GetExpressionID());
        _ann.SetExpression(7);
        // Neither 7 nor 99 exists. The first clears the expression and raises the event with null;
        // the second changes nothing more, so the list ends with a single null.
        _ann.SetExpression(99);
        Assert.Null(_ann.CurrentExpression);
        Assert.Equal(["Happy", null], worn);
        Assert.Contains("Cannot find expression with ID = 7 on character Ann", string.Join('\n', _run.Logged(LogKind.Warning)));
    }

    [Fact]
    public void A_characters_name_is_its_label_which_cannot_become_blank()
    {
        Assert.Equal("Ann", _ann.GetName());
        _ann.SetName("Captain Ann", 12);
        // The blank name is refused together with its line ID, so 12 stays and not 13.
        _ann.SetName("", 13);
        Assert.Equal(("Captain Ann", 12), (_ann.GetName(), _ann.displayLineID));
    }

    [Fact]
    public void A_character_holds_an_object_only_in_a_hand_that_it_has()
    {
        GameObject lamp = new("Lamp");
        Assert.False(_ann.HoldObject(lamp, Hand.Left));
        // The lamp was refused, so it must not be deleted with the held objects; it is used again
        // below.
        _ann.ReleaseHeldObjects(delete: true);

        _ann.rightHandBone = Scenes.Find("Hand")!.Transform;
        Assert.True(_ann.HoldObject(lamp, Hand.Right));
        _ann.Transform.Position = new Vector3(2, 0, 0);
        Assert.Equal(new Vector3(2.5f, 1, 0), lamp.Transform.Position);

        // A released object stays where it is in the world, so the character's return to the
        // origin must not take the lamp along.
        _ann.ReleaseHeldObject(Hand.Right);
        _ann.Transform.Position = Vector3.Zero;
        Assert.Equal(new Vector3(2.5f, 1, 0), lamp.Transform.Position);
    }

    [Fact]
    public void Footsteps_play_while_the_character_walks()
    {
        _ann.audioSource = _ann.GameObject.Get<AudioSource>();
        _ann.walkSound = Assets.Find<AudioClip>("Sounds/Step");
        int steps = 0;
        EventManager.OnPlayFootstepSound += (_, _, isWalking, _, _) => steps += isWalking ? 1 : 0;

        _ann.charState = CharState.Move;
        // The test assigns a walk sound but no running sound, and the steps of this runner are
        // still expected to be reported as walking.
        _ann.isRunning = true;
        _run.Seconds(1);
        Assert.True(_ann.audioSource!.IsPlaying);
        Assert.InRange(steps, 3, 4);

        _ann.charState = CharState.Idle;
        _run.Frames();
        Assert.False(_ann.audioSource.IsPlaying);
    }
}

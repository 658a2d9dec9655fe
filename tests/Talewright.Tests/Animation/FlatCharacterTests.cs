/*
 * Drives one NPC in the Square scene through its own fields, speech and cutscene actions, and
 * checks which animation state results. xUnit builds a new instance for each test case, so the
 * scene is opened afresh and closed again by Dispose. A test changes the character, advances a few
 * frames so that the engine can react, and then compares Body (layer 0) or Head (layer 1). State
 * names are a base name plus a direction suffix, such as walk plus _R.
 */
namespace TLW.Tests;

/// <summary>A 2D character's animation, observed through its animator's states.</summary>
public sealed class FlatCharacterTests : IDisposable
{
    private readonly TestRun _run = TestRun.Open("Scenes/Square");
    /// <summary>
    /// Field initialisers run in the order they are written, so the scene is already open when the
    /// NPC is looked up.
    /// </summary>
    private readonly NPC _ann = Scenes.Find<NPC>()!;

    private string Body => _ann.GetAnimator()!.Current().Name;
    private string Head => _ann.GetAnimator()!.Current(1).Name;

    public void Dispose() => _run.Dispose();

    [Fact]
    public void A_character_plays_idle_talk_walk_and_run_animations()
    {
        _ann.SetLookDirection(new Vector3(1, 0, 0), true);
        _run.Frames(2);
        Assert.Equal("idle_R", Body);

        Speech speech = Say(_ann);
        _run.Frames(2);
        Assert.Equal("talk_R", Body);
        // The speech has to end before the walk is checked, so that talking no longer has a say in
        // the body's animation.
        EventManager.Call_OnStopSpeech(speech, _ann);

        _ann.charState = CharState.Move;
        _run.Frames(2);
        Assert.Equal("walk_R", Body);
        _ann.isRunning = true;
        _run.Frames(2);
        Assert.Equal("run_R", Body);

        // charState and isRunning stay as they are, so the change of runAnimSprite alone brings
        // the walk back.
        _ann.runAnimSprite = "";
        _run.Frames(2);
        Assert.Equal("walk_R", Body);
    }

    [Fact]
    public void A_separate_head_layer_talks_and_turns_while_the_body_walks()
    {
        _ann.separateTalkingLayer = true;
        _ann.SetLookDirection(new Vector3(0, 0, -1), true);
        _ann.charState = CharState.Move;
        Transform bird = new GameObject("Bird").Transform;
        // The target lies on the negative x side while the body looks along negative z, so the two
        // layers need different suffixes: D for the body, L for the head.
        bird.Position = new Vector3(-5, 0, 0);
        _ann.SetHeadTurnTarget(bird, Vector3.Zero, true, HeadFacing.Manual);
        Say(_ann);
        _run.Frames(2);
        Assert.Equal(("walk_D", "talk_L"), (Body, Head));
    }

    [Fact]
    public void A_character_without_directions_has_one_animation_of_each_kind()
    {
        // With both flags false no suffix is added, so the state is plain "bow" rather than
        // "bow_U".
        _ann.spriteDirectionData = new SpriteDirectionData(false, false);
        _ann.idleAnimSprite = "bow";
        _run.Frames(2);
        Assert.Equal("bow", Body);
    }

    [Fact]
    public void A_missing_animation_is_named_and_the_game_goes_on()
    {
        // Ann faces up at the start, so the engine asks for "dance_U". That state doesn't exist,
        // and the animator stays in the idle_U it was already playing.
        _ann.idleAnimSprite = "dance";
        _run.Frames(2);
        Assert.Contains(
            "Cannot play animation dance_U (layer 0) on character Ann's Animator, Picture",
            string.Join('\n', _run.Logged(LogKind.Warning))
        );
        Assert.Equal("idle_U", Body);
    }

    [Fact]
    public void A_list_waits_for_an_animation_and_the_character_then_returns_to_idle()
    {
        _ann.SetLookDirection(new Vector3(1, 0, 0), true);
        Cutscene list = Cutscenes.Start(
            new ActionCharAnim
            {
                animChar = _ann,
                clip2D = "wave",
                includeDirection = true,
                willWait = true,
            }
        );
        // The wave must last longer than 25 frames and be over by 35, which brackets the moment
        // when the list is released and idle returns.
        _run.Frames(25);
        Assert.Equal(("wave_R", true), (Body, KickStarter.actionListManager.IsListRunning(list)));
        _run.Frames(10);
        Assert.Equal(("idle_R", false), (Body, KickStarter.actionListManager.IsListRunning(list)));

        // Once more, with the animation still standing at its end from the last time
        BowAndHold();
        _run.Frames(40);
        // The state already stands at its end here. The animation has to start again from the
        // beginning, or the list would see a finished animation and stop at once.
        list = BowAndHold();
        _run.Frames(20);
        Assert.True(KickStarter.actionListManager.IsListRunning(list));

        Cutscene BowAndHold() =>
            Cutscenes.Start(
                new ActionCharAnim
                {
                    animChar = _ann,
                    clip2D = "bow",
                    willWait = true,
                    idleAfter = false,
                }
            );
    }

    /// <summary>
    /// The text chooses the interruption by exact comparison, and a text that matches neither of
    /// the first two goes to the last branch. Change a label here and in the conditions together.
    /// </summary>
    [Theory]
    [InlineData("the character is told to walk on")]
    [InlineData("the character is hidden")]
    [InlineData("another animation takes over")]
    public void No_list_waits_for_an_animation_that_never_ends(string because)
    {
        Cutscene list = Cutscenes.Start(
            new ActionCharAnim
            {
                animChar = _ann,
                clip2D = "bow",
                willWait = true,
            }
        );
        if (because == "the character is told to walk on")
            _ann.MoveToPoint(new Vector3(3, 0, 0));
        else if (because == "the character is hidden")
            _ann.spriteChild!.GameObject.IsActive = false;
        else
            Cutscenes.Start(
                new ActionCharAnim
                {
                    animChar = _ann,
                    clip2D = "wave_D",
                    idleAfter = false,
                }
            );
        // Five frames are too few for the bow to end by itself, since the test above still finds
        // it running after 20. Only the interruption can have released the list.
        _run.Frames(5);
        Assert.False(KickStarter.actionListManager.IsListRunning(list));
    }

    [Fact]
    public void A_standard_animation_can_be_exchanged_with_its_speed_and_is_saved()
    {
        Cutscenes.Start(
            new ActionCharAnim
            {
                animChar = _ann,
                method = AnimMethodChar.SetStandard,
                standard = AnimStandard.Walk,
                clip2D = "run",
                changeSpeed = true,
                newSpeed = 5,
            }
        );
        _ann.charState = CharState.Move;
        _run.Frames(2);
        // isRunning is not set, so "run_U" is the exchanged walk animation and not the character's
        // run. The saved name below is the base name without its direction.
        Assert.Equal(("run_U", 5), (Body, _ann.walkSpeedScale));
        Assert.Equal("run", _ann.GetAnimEngine()!.SaveNPCData(new NPCData(), _ann).walkAnim);
    }

    [Fact]
    public void Actions_lock_and_unlock_a_characters_scale_and_direction()
    {
        SortingMap map = new GameObject("Map").Add<SortingMap>();
        map.affectScale = true;
        map.originScale = 50;
        FollowSortingMap follower = _ann.spriteChild!.GameObject.Add<FollowSortingMap>();
        follower.SetSortingMap(map);
        // The copy is made after the follower has been added and given its map, so Ben is scaled
        // by the map too. Scales are percentages: 50 gives 0.5, and the locked 150 below gives
        // 1.5.
        NPC ben = _ann.GameObject.Copy().Get<NPC>()!;
        _run.Frames(2);
        Assert.Equal(0.5f, ben.Transform.LocalScale.X);

        Cutscenes.Start(
            new ActionCharRender
            {
                _char = ben,
                renderLock_scale = RenderLock.Set,
                scale = 150,
                renderLock_direction = RenderLock.Set,
                direction = CharDirection.UpLeft,
            }
        );
        _run.Frames(2);
        Assert.Equal((1.5f, "idle_UL"), (ben.Transform.LocalScale.X, ben.GetAnimator()!.Current().Name));

        Cutscenes.Start(
            new ActionCharRender
            {
                _char = ben,
                renderLock_scale = RenderLock.Release,
                renderLock_direction = RenderLock.Release,
                setNewDirections = true,
                spriteDirectionData = new(true, false),
            }
        );
        // 135 degrees is a diagonal heading. The new direction data has its second flag off, so
        // the heading resolves to the plain R and not to a two-letter suffix such as the UL above.
        ben.SetRotation(135);
        _run.Frames(2);
        Assert.Equal((0.5f, "idle_R"), (ben.Transform.LocalScale.X, ben.GetAnimator()!.Current().Name));

        // With the map no longer affecting scale, a released lock has no other source to fall back
        // on. The scale must then return to 1 and not stay at the locked 2.
        map.affectScale = false;
        ben.lockScale = true;
        ben.spriteScale = 2;
        _run.Frames(2);
        ben.lockScale = false;
        _run.Frames(2);
        Assert.Equal(1, ben.Transform.LocalScale.X);
    }

    [Fact]
    public void An_unknown_animation_engine_is_reported()
    {
        _ann.SetAnimEngine(AnimationEngine.Custom, "Puppets");
        _run.Frames(5);
        Assert.Contains("Could not create animation engine for Ann", string.Join('\n', _run.Logged(LogKind.Warning)));
    }

    [Fact]
    public void A_crowd_that_walks_turns_and_talks_allocates_nothing()
    {
        // Set before the copying, so that the copies take over the mirrored frames and the
        // separate head layer.
        _ann.frameFlipping = TLW_2DFrameFlipping.LeftMirrorsRight;
        _ann.separateTalkingLayer = true;
        for (int i = 0; i < 30; i++)
        {
            NPC one = _ann.GameObject.Copy(new Vector3(i, 0, 0), Quaternion.Identity).Get<NPC>()!;
            Paths beat = new GameObject("Beat").Add<Paths>();
            beat.pathType = TLW_PathType.Loop;
            beat.nodes = [new(i, 0, 0), new(i + 2, 0, 0), new(i, 2, 0)];
            one.SetPath(beat);
            Say(one);
        }
        // Only the four seconds after this warm-up are measured, so what is allocated once at the
        // start doesn't count.
        _run.Seconds(8);

        Assert.Equal(0, Allocated.By(() => _run.Seconds(4)));
    }

    private static Speech Say(Char speaker) => KickStarter.dialog.StartDialog(speaker, "Hello[hold]")!;
}

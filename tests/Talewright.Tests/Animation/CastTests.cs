/*
 * Checks how 3D characters move, pose and look in a running scene, whichever of the two animation
 * systems they use. The scene opens with a cutscene: the first test follows it from walk to rest,
 * while most others call Rest to end it and then steer one character themselves. Shows hides the
 * difference between the systems when a test asks which clip is playing. Every test case opens its
 * own run, moves the game on through _run and closes it in Dispose.
 */
namespace TLW.Tests;

/// <summary>The 3D characters of the scene "Cast": one on a clip player, two on animator parameters with IK.</summary>
public sealed class CastTests : IDisposable
{
    /// <summary>
    /// The chain of bones from the character's root to its hand. It has to match the names in the
    /// model.
    /// </summary>
    private const string HandPath = "Hips/Spine/RightUpperArm/RightLowerArm/RightHand";

    private readonly TestRun _run = TestRun.OpenRoom3D(scene: "Scenes/Cast");

    private static Clip Wave => Assets.Find<Clip>("Models/Mannequin:Wave")!;

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// The stages are awaited in the order the cutscene plays them, so a stage that is missing or
    /// late fails at its time limit.
    /// </summary>
    [Theory]
    [InlineData("Clips")]
    [InlineData("Parameters")]
    [InlineData("RootMotion")]
    public void A_character_walks_talks_turns_its_head_and_raises_its_hand(string name)
    {
        NPC npc = Find(name);
        Transform hand = npc.Transform.Find(HandPath)!;
        Vector3 ball = Scenes.Find($"{name} ball")!.Transform.Position;

        _run.Until(() => Shows(npc, "Walk"), atMostSeconds: 2);
        _run.Until(() => Shows(npc, "Talk"), atMostSeconds: 10);
        Assert.Equal(0, Vector3.Distance(Scenes.Find($"{name} mark")!.Transform.Position, npc.Transform.Position), 0.35f);
        // While it talks, the head must be at least 35 degrees away from the ball. That makes the
        // later reading of at most 12 degrees proof of a turn.
        Assert.InRange(Maths.Angle(npc.neckBone!.Forward, ball - npc.neckBone.Position), 35, 180);

        _run.Until(KickStarter.stateHandler.IsInGameplay, atMostSeconds: 15);
        // Gives head and arm time to arrive before they are measured.
        _run.Seconds(2);
        Assert.True(Shows(npc, "Idle"));
        Assert.InRange(Maths.Angle(npc.neckBone.Forward, ball - npc.neckBone.Position), 0, 12);
        // With IK the hand has to meet the ball to within 0.01. Without it only the clip moves the
        // arm, so it is enough that the hand rises above 1.4 at some moment.
        if (npc.animEngine!.IKEnabled)
            Assert.Equal(0, Vector3.Distance(ball, hand.Position), 0.01f);
        else
            _run.Until(() => hand.Position.Y > 1.4f, atMostSeconds: 2);
        Assert.Empty(_run.Logged(LogKind.Warning));
    }

    [Fact]
    public void A_timeline_head_turn_wins_over_the_characters_own_target()
    {
        NPC npc = Rest("Parameters");
        Transform bird = new GameObject("Bird").Transform;
        // The bird is one unit ahead of the neck, and the offsets below shift the aim one unit to
        // the side. One ahead and one aside make 45 degrees, positive to the right and negative to
        // the left.
        bird.Position = npc.neckBone!.Position + npc.TransformForward;
        npc.SetHeadTurnTarget(bird, -npc.TransformRight, isInstant: true);
        npc.SetTimelineHeadTurnOverride(bird, npc.TransformRight, weight: 1);
        _run.Frames();
        Assert.Equal(45, Maths.SignedAngle(npc.TransformForward, npc.neckBone.Forward, Vector3.UnitY), 2f);

        // The character's own target is not set again, so the turn to -45 shows that it was kept
        // beneath the override.
        npc.ReleaseTimelineHeadTurnOverride();
        _run.Frames();
        Assert.Equal(-45, Maths.SignedAngle(npc.TransformForward, npc.neckBone.Forward, Vector3.UnitY), 2f);
    }

    /// <summary>
    /// A clip on the base layer leaves the character in the Custom state, still showing the clip.
    /// One on the arm layer ends, and the character stays idle.
    /// </summary>
    [Theory]
    [InlineData(AnimLayer.Base, false, CharState.Custom)]
    [InlineData(AnimLayer.Base, true, CharState.Custom)]
    [InlineData(AnimLayer.RightArm, false, CharState.Idle)]
    [InlineData(AnimLayer.RightArm, true, CharState.Idle)]
    public void A_custom_clip_leaves_the_same_result_played_or_skipped(AnimLayer layer, bool isSkipped, CharState state)
    {
        NPC npc = Rest("Clips");
        Cutscene list = Cutscenes.Start(
            new ActionCharAnim
            {
                animChar = npc,
                clip = Wave,
                layer = layer,
                willWait = true,
            }
        );
        // Half the clip, so that the skip comes while it is playing.
        _run.Seconds(Wave.Length / 2);
        Assert.True(list.AreActionsRunning() && Shows(npc, "Wave"));

        if (isSkipped)
            KickStarter.actionListManager.EndCutscene();
        _run.Until(() => !list.AreActionsRunning(), atMostSeconds: Wave.Length / 2 + 0.1f);
        // Waits a whole clip longer, so that what is checked is the lasting result and not the end
        // of a blend.
        _run.Seconds(Wave.Length);
        Assert.Equal(state, npc.charState);
        Assert.Equal(state == CharState.Custom, Shows(npc, "Wave"));

        Cutscenes.Start(new ActionCharAnim { animChar = npc, method = AnimMethodChar.ResetToIdle });
        _run.Seconds(0.5f);
        Assert.True(Shows(npc, "Idle") && !Shows(npc, "Wave"));
    }

    /// <summary>
    /// Only a custom clip that has an end is waited for. A loop never ends, and the other two
    /// methods play no clip.
    /// </summary>
    [Theory]
    [InlineData(AnimMethod.PlayCustom, AnimPlayMode.PlayOnce, true)]
    [InlineData(AnimMethod.PlayCustom, AnimPlayMode.PlayOnceAndClamp, true)]
    [InlineData(AnimMethod.PlayCustom, AnimPlayMode.Loop, false)]
    [InlineData(AnimMethod.StopCustom, AnimPlayMode.PlayOnce, false)]
    [InlineData(AnimMethod.BlendShape, AnimPlayMode.PlayOnce, false)]
    public void A_list_waits_for_an_objects_clip_only_until_its_end(AnimMethod method, AnimPlayMode playMode, bool waits)
    {
        ClipPlayer player = Assets.Find<GameObject>("Models/Mannequin")!.Copy().Add<ClipPlayer>();
        Cutscene list = Cutscenes.Start(
            new ActionAnim
            {
                animationEngine = AnimationEngine.Legacy,
                _anim = player,
                clip = Wave,
                method = method,
                playMode = playMode,
                willWait = true,
            }
        );

        // The list is looked at 0.1 seconds before the clip's end and again 0.1 seconds after it,
        // which catches both too short and too long a wait.
        _run.Seconds(Wave.Length - 0.1f);
        Assert.Equal(waits, list.AreActionsRunning());
        _run.Seconds(0.2f);
        Assert.False(list.AreActionsRunning());
    }

    [Fact]
    public void Replaced_standard_clips_survive_save_and_load()
    {
        NPC npc = Rest("Clips");
        Clip? run = npc.runAnim;
        Cutscenes.Start(
            new ActionCharAnim
            {
                animChar = npc,
                method = AnimMethodChar.SetStandard,
                standard = AnimStandard.Talk,
                clip = Wave,
            }
        );
        _run.Frames();
        NPCData saved = npc.animEngine!.SaveNPCData(new NPCData(), npc);

        // Both clips are spoiled after saving, the replaced one and one that was never replaced,
        // so loading has to bring back each of them.
        npc.talkAnim = null;
        npc.runAnim = npc.walkAnim;
        npc.animEngine.LoadNPCData(saved, npc);
        Assert.Same(Wave, npc.talkAnim);
        Assert.Same(run, npc.runAnim);
    }

    [Fact]
    public void A_character_that_backs_up_plays_its_walk_backwards()
    {
        NPC npc = Rest("Clips");
        npc.SetMoveDirectionAsBackward();
        // The state is set by hand, so the walk clip plays without a path to follow.
        npc.charState = CharState.Move;
        _run.Frames();

        Assert.Equal(-1, npc.GetAnimation()!.Find("Walk")!.Speed);
    }

    [Theory]
    [InlineData("Clips")]
    [InlineData("Parameters")]
    public void An_expression_shows_as_the_blend_shape_of_its_label(string name)
    {
        NPC npc = Rest(name);
        Shapeable face = npc.GameObject.Get<Shapeable>()!;
        // The label has to equal the name of a blend shape on the face, here the one whose weight
        // is read at index 1.
        npc.expressions = [new Expression { ID = 1, label = "Smile" }];
        npc.mapExpressionsToShapeable = true;

        npc.SetExpression("Smile");
        _run.Seconds(0.5f);
        Assert.Equal(100, face.GetWeight(1), 0.1f);

        npc.ClearExpression();
        _run.Seconds(0.5f);
        Assert.Equal(0, face.GetWeight(1), 0.1f);
    }

    [Fact]
    public void A_subtitle_is_anchored_at_the_top_of_the_scaled_capsule()
    {
        NPC npc = Find("Clips");
        npc.GameObject.Add<CapsuleCollider3D>().Height = 1.8f;
        npc.Transform.LocalScale = new Vector3(2);

        // The height of 1.8 is local, so the scale of 2 makes it 3.6 in the world.
        Assert.Equal(3.6f, npc.GetSpeechWorldPosition().Y, 0.001f);
    }

    [Fact]
    public void Characters_that_reach_and_follow_a_moving_thing_with_their_heads_allocate_nothing()
    {
        // The cutscene and the first movements are left to finish, so that only the steady state
        // is measured.
        _run.Until(KickStarter.stateHandler.IsInGameplay, atMostSeconds: 20);
        _run.Seconds(2);
        Transform ball = Scenes.Find("Clips ball")!.Transform;

        Assert.Equal(
            0,
            Allocated.By(() =>
            {
                // The ball moves 0.01 in every round, 0.6 in all, so the targets of head and hand
                // keep changing while allocations are counted.
                for (int i = 0; i < 60; i++)
                {
                    ball.Position -= new Vector3(0, 0, 0.01f);
                    _run.Frames();
                }
            })
        );
    }

    private static NPC Find(string name) => Get<NPC>(name);

    /// <summary>
    /// An animator is judged by the state on its topmost layer. On a clip player the clip has to be
    /// enabled at full weight, so one that is still blending in or out does not count as shown.
    /// </summary>
    private static bool Shows(NPC npc, string clip) =>
        npc.GetAnimator() is { } animator
            ? animator.Current(animator.LayerCount - 1).Name == clip
            : npc.GetAnimation()!.Find(clip) is { Enabled: true, Weight: 1 };

    /// <summary>Ends the opening cutscene and lets a character come to rest.</summary>
    private NPC Rest(string name)
    {
        // The lists go first, as a cutscene still running could set the character moving again
        // after Halt.
        KickStarter.actionListManager.KillAllLists();
        NPC npc = Find(name);
        npc.Halt();
        _run.Seconds(2);
        return npc;
    }
}

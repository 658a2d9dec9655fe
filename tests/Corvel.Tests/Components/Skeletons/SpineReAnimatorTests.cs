/*
 * Runs a scene with an animator and two skeletons, "Front" and "Side", and checks how
 * SpineReAnimator turns animator states, direct calls and timelines into Spine animations. The
 * skeleton that has the wanted animation is shown and plays it, while the other is hidden. The
 * constructor starts the run and looks up the shared objects, so each test begins with a fresh
 * scene. Time passes only through Frames, and the expected clip times are worked out from its
 * fixed step of 1/60 second.
 */
namespace Corvel.Tests;

public sealed class SpineReAnimatorTests : IDisposable
{
    private readonly GameRun _run = new(new RunOptions { Content = Path.Combine(AppContext.BaseDirectory, "Content") });
    private readonly Animator _animator;
    private readonly SpineReAnimator _reAnimator;
    private readonly SkeletonAnimation _front,
        _side;

    public SpineReAnimatorTests()
    {
        // The scene's objects are only looked up after these frames, and the registration of
        // animations, with its error messages, has happened by then too.
        Frames(2);
        _animator = Scenes.Find<Animator>()!;
        _reAnimator = _animator.GameObject.Get<SpineReAnimator>()!;
        _front = _animator.Transform.Find("Front")!.GameObject.Get<SkeletonAnimation>()!;
        _side = _animator.Transform.Find("Side")!.GameObject.Get<SkeletonAnimation>()!;
    }

    public void Dispose() => _run.Dispose();

    [Fact]
    public void The_skeleton_that_has_the_animation_of_a_state_plays_it_and_the_others_are_hidden()
    {
        _animator.Play("walk_R");
        Frames(1);
        Assert.Equal(("walk_R", 0), (_side.Entry!.Clip.Name, _side.Entry.Time));
        Assert.Equal((false, true), (_front.GameObject.IsActive, _side.GameObject.IsActive));
        Assert.Equal((7, 7), (_front.Order, _side.Order));

        // Initializing again in mid-play must leave the mapping usable, as the next state has to
        // find its animation on the other skeleton.
        _reAnimator.Initialize();
        _animator.Play("Greeting");
        // The first frame starts "bow" at 0 and the other 30 add half a second. A clip time of 1
        // therefore means that it runs at twice the game's speed; rounding absorbs the error of
        // adding up 1/60.
        Frames(31);
        Assert.Equal(("bow", 1, 0.1f), (_front.Entry!.Clip.Name, MathF.Round(_front.Entry.Time, 3), _front.Entry.Mix));
        Assert.Equal((true, false), (_front.GameObject.IsActive, _side.GameObject.IsActive));
    }

    [Fact]
    public void A_character_that_turns_while_walking_keeps_its_stride()
    {
        _animator.Play("walk_D");
        Frames(16);
        _animator.Play("walk_R");
        Frames(1);
        // Sixteen frames are about 0.25 seconds, which make 0.5 in clip time. The new walk takes
        // this over instead of starting at 0, and the tolerance covers the frames around the
        // change.
        Assert.Equal(0.25f * 2, _side.Entry!.Time, 0.05f);

        // An idle animation has no stride to take over and starts from 0.
        _animator.Play("idle_D");
        Frames(1);
        Assert.Equal(0, _front.Entry!.Time);
    }

    [Fact]
    public void Two_skeletons_with_one_animation_are_reported_and_the_first_plays_it()
    {
        // Nothing needs to be played for this message, since it is logged while the animations are
        // registered.
        Assert.Contains(Ferrow.Log.Lines, line =>
            line.Kind == LogKind.Error
            && line.Text.EndsWith(
                "Spine animation \"bow\" is already registered on game object \"Ann\"",
                StringComparison.Ordinal
            )
        );
        Assert.Equal(2, _reAnimator.PlayAnimation("bow"));
        Assert.Equal(-1, _reAnimator.PlayAnimation("dance"));
        Assert.Null(_reAnimator.GetAnimationInfo("dance"));
        // The failed request for "dance" must not replace the name of the last animation that was
        // really played.
        Assert.Equal("bow", _reAnimator.lastAnimationName);
    }

    [Fact]
    public void One_transition_can_be_suppressed_and_playback_left_to_other_code()
    {
        // The flag holds for one call only: "idle_D" starts without a mix, and "walk_D" has its
        // usual 0.3 again.
        _reAnimator.skipNextMixDuration = true;
        _reAnimator.PlayAnimation("idle_D");
        Assert.Equal(0, _front.Entry!.Mix);
        _reAnimator.PlayAnimation("walk_D");
        Assert.Equal(0.3f, _front.Entry.Mix);

        // While bypassed, the right skeleton is still shown, but its entry stays empty so that
        // other code can fill it.
        _reAnimator.isBypassed = true;
        Assert.Equal(0, _reAnimator.PlayAnimation("walk_R"));
        Assert.True(_side.GameObject.IsActive);
        Assert.Null(_side.Entry);
    }

    [Fact]
    public void A_timeline_can_stand_for_an_animation_while_the_object_is_seen()
    {
        // A mapping whose name matches no Spine animation makes Initialize throw, so the name has
        // to be corrected before the second call.
        SpineTimelineMapping mapping = _animator.GameObject.Add<SpineTimelineMapping>();
        mapping.animationName = "hop";
        Assert.Equal(
            "No Spine animation found for timeline mapping \"hop\" on game object \"Ann\"",
            Assert.Throws<InvalidOperationException>(_reAnimator.Initialize).Message
        );

        mapping.animationName = "walk_R";
        mapping.director = new GameObject("Film").Add<Director>();
        mapping.director.Timeline = Assets.Find<Timeline>("Figures/Film");
        // Initialize has to run again to take in the corrected mapping and its director.
        _reAnimator.Initialize();
        _reAnimator.PlayAnimation("walk_R");
        Assert.True(mapping.director.IsPlaying);
        Assert.Null(_side.Entry);

        // With the renderer off, the object counts as unseen: the director stops and the skeleton
        // plays the animation itself.
        _animator.GameObject.Get<SpriteRenderer>()!.Enabled = false;
        _reAnimator.PlayAnimation("walk_R");
        Assert.False(mapping.director.IsPlaying);
        Assert.Equal("walk_R", _side.Entry!.Clip.Name);
    }

    [Fact]
    public void A_timeline_shows_the_skeleton_that_its_clips_belong_to()
    {
        // Brings up the front skeleton first, so that the timeline really has to switch to the
        // side one, which has "walk_R".
        _reAnimator.PlayAnimation("idle_D");
        SkeletonTrack track = new() { Name = "Bind:Ann", Clips = [new TrackClip { Name = "walk_R" }] };
        SkeletonAnimation? shown = TimelineUtils.VerifyOrActivateSkeletonAnimation(
            new GameObject("Film").Add<Director>(),
            new Timeline(),
            track,
            _reAnimator,
            isRuntimeBinding: true,
            "Ann"
        );
        Assert.Same(_side, shown);
        Assert.Equal((false, true), (_front.GameObject.IsActive, _side.GameObject.IsActive));
    }

    private void Frames(int count)
    {
        for (int i = 0; i < count; i++)
            _run.Frame(1 / 60f);
    }
}

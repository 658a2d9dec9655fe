/*
 * Checks how a timeline takes over a character's animation. PlayOn builds a director, binds the
 * timeline's tracks to the character and starts it; the tests then advance the run's time and read
 * the animator's parameters, its current state and whether the character still counts as
 * controlled.
 */
namespace TLW.Tests;

public class CharacterAnimation3DTrackTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_timelines_motion_drives_the_animator_and_the_character_adds_none_of_its_own(bool hasRigidbody)
    {
        using var run = Rooms.OpenYard(_ => Rooms.ChooseBody(hasRigidbody));
        Player hero = run.Player;
        Animator animator = hero.GetAnimator()!;
        hero.turnParameter = "Turn";
        hero.Teleport(Vector3.Zero);
        hero.SetRotation(0);
        hero.SetMoveDirection(Vector3.UnitX); // left over from an earlier walk
        run.Seconds(0.5f);

        PlayOn(hero);
        run.Seconds(0.9f);
        // The samples fall 0.9, 1.9 and 2.9 seconds into the timeline: first the walk, then the
        // turn on the spot, then the state after control has been given back.
        Assert.Equal(0.5f * 1.6f, animator.Find("Speed")!.Float, 0.03f);
        Assert.Equal("Walk", animator.Current().Name);

        run.Seconds(1);
        Assert.Equal(0.02f * -90, animator.Find("Turn")!.Float, 0.15f);
        Assert.Equal("Idle", animator.Current().Name);

        run.Seconds(1);
        Assert.False(hero.AnimationControlledByAnimationShot);
        Assert.Equal(0, Vector3.Distance(new Vector3(0, 0, 1.6f), hero.Transform.Position with { Y = 0 }), 0.05f);
        Assert.Equal(0, Maths.Angle(Vector3.UnitX, hero.TransformForward), 1f);
    }

    [Fact]
    public void A_character_with_root_motion_is_refused_with_one_warning()
    {
        using var run = Rooms.OpenYard();
        run.Player.GetAnimator()!.MovesRoot = true;
        PlayOn(run.Player);
        run.Seconds(0.5f);

        Assert.False(run.Player.AnimationControlledByAnimationShot);
        // Assert.Single also fails if the warning is repeated from frame to frame.
        Assert.Contains("Root Motion", Assert.Single(run.Logged(LogKind.Warning)));
    }

    private static void PlayOn(Char character)
    {
        Director director = new GameObject("Director").Add<Director>();
        director.Timeline = Assets.Find<Timeline>("Timelines/StrideAndSpin")!;
        foreach (Track track in director.Timeline.Tracks)
            director.Bind(track, character.GameObject);
        director.Play();
    }
}

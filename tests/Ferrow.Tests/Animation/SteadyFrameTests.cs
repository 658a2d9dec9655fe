/*
 * Measures that frames of a busy scene allocate nothing once it has warmed up. Ten members each
 * run an Animator, a skeleton animation and a timeline director at once, while a second scene is
 * loaded in the background and held. The files must be written before Begin, and the loading has
 * to finish before the count starts, so that its own allocations stay out of the result.
 */
namespace Ferrow.Tests;

public class SteadyFrameTests : ContentTest
{
    [Fact]
    public void An_animated_crowd_allocates_nothing_even_while_the_next_scene_is_preloaded()
    {
        foreach (string picture in (string[])["a", "b"])
            Write(picture + ".png", Png(4, 4, (_, _) => uint.MaxValue));
        // The clip mixes keyed values with a row of pictures, so both kinds of animation are part
        // of the count.
        Write(
            "wave.clip.json",
            """
            { "wrap": "Loop", "parts": [
              { "path": "Arm", "keys": [ { "time": 0, "angle": 0, "x": 1, "opacity": 1 }, { "time": 0.5, "angle": 90, "x": 2, "opacity": 0.5 }, { "time": 1, "angle": 0, "x": 1, "opacity": 1 } ] },
              { "path": "Arm", "frames": [ "a", "b" ] } ] }
            """
        );
        Write(
            "crowd.animator.json",
            """{ "layers": [ { "states": [ { "name": "Wave", "clip": "wave" }, { "name": "Talk", "clip": "wave" } ] }, { "states": [ { "name": "Rest" } ] } ] }"""
        );
        Write(
            "crowd.skeleton.json",
            """
            { "bones": [ { "name": "a" }, { "name": "b", "parent": "a", "y": 4 } ],
              "slots": [ { "name": "a", "pictures": [ { "sprite": "a" } ] }, { "name": "b", "pictures": [ { "sprite": "a" }, { "sprite": "b" } ] } ],
              "clips": [ { "name": "idle",
                "bones": [ { "name": "a", "keys": [ { "time": 0, "angle": 0 }, { "time": 0.5, "angle": 9 }, { "time": 1, "angle": 0 } ] } ],
                "slots": [ { "name": "b", "keys": [ { "time": 0.5, "picture": "b" } ] } ],
                "events": [ { "time": 0.5, "name": "step" } ] } ] }
            """
        );
        Write(
            "crowd.timeline.json",
            """{ "tracks": [ { "type": "AnimationTrack", "name": "Arm", "clips": [ { "name": "wave", "duration": 90, "easeIn": 1 } ] } ] }"""
        );
        Write("next.scene.json", """{ "objects": [] }""");
        GameRun run = Begin();
        run.Frame(Tick);
        // Nothing here releases the held scene, so it stays loaded beside the running one during
        // the measured frames.
        SceneLoad next = Scenes.LoadInBackground("next", hold: true);
        new GameObject("Camera").Add<Camera>().Transform.Position = new Vector3(0, 0, -10);
        List<Animator> animators = [];
        for (int i = 0; i < 10; i++)
            animators.Add(NewMember());

        // Frames keep running while the load is awaited, so the crowd is animated during the load
        // as well as after it.
        Worker.Await(() => next.IsReady, () => Animate(1));
        // A warm-up, so that work done once on first use is over before the count.
        Animate(70);
        Assert.Equal(0, Allocated.By(() => Animate(100)));

        void Animate(int count)
        {
            for (int i = 0; i < count; i++)
            {
                // Restarts the state in every frame at an eighth further on, from 0 to 0.875 and
                // round again, which takes in both pictures. The other five ask in every frame for
                // the state by name alone.
                for (int j = 0; j < 5; j++)
                    animators[j].Play("Talk", 0, i % 8 / 8f); // lips that follow a voice
                for (int j = 5; j < 10; j++)
                    animators[j].Play("Wave");
                run.Frame(Tick);
            }
        }
    }

    private static Animator NewMember()
    {
        var member = new GameObject("Member");
        // The child's name must match the path "Arm" in the clip, and its renderer gives the
        // picture and opacity keys something to act on.
        new GameObject("Arm", member.Transform).Add<SpriteRenderer>();
        Animator animator = member.Add<Animator>();
        animator.Controller = Assets.Find<AnimatorController>("crowd");
        SkeletonAnimation skeleton = member.Add<SkeletonAnimation>();
        skeleton.Data = Assets.Find<SkeletonData>("crowd");
        // Gives the clip's "step" event a listener, so that raising it is counted too. The lambda
        // captures nothing.
        skeleton.Happened += static _ => { };
        skeleton.Play("idle", loop: true);
        Director director = member.Add<Director>();
        director.Timeline = Assets.Find<Timeline>("crowd");
        // The timeline has to be set first, since the track to bind is taken from it.
        director.Bind(director.Timeline!.Tracks[0], member);
        director.Play();
        return animator;
    }
}

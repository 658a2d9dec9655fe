/*
 * Checks how a character walks along paths: resuming, looping, pausing at nodes, running node
 * commands and coping with broken paths. The tests build small paths in a flat 2D scene, hand them
 * to an NPC and wait for its state or for path events. Several of them interfere midway, by
 * sending the character elsewhere, throwing in a listener or destroying the path, and then check
 * that it ends up in a sensible state.
 */
namespace TLW.Tests;

public class PathTests
{
    [Fact]
    public void An_interrupted_path_resumes_where_it_was_left()
    {
        using var run = Characters.OpenFlatScene();
        NPC ann = run.AddCharacter();
        Paths beat = run.AddPath(new(0, 0, 0), new(1, 0, 0), new(1, 5, 0));
        ann.SetPath(beat);
        run.Until(() => ann.targetNode == 2, atMostSeconds: 3);

        ann.EndPath();
        // The detour is a path of its own, yet it must not replace the one that was remembered.
        // The character goes on to node 2 without visiting the first nodes again.
        ann.MoveToPoint(new Vector3(-1, 0, 0));
        run.Until(() => ann.activePath is null, atMostSeconds: 3);
        ann.ResumeLastPath();
        Assert.Equal((beat, 2), (ann.GetPath(), ann.targetNode));
        run.Until(() => ann.Transform.Position.Y > 4, atMostSeconds: 6);
    }

    [Fact]
    public void A_loop_that_restarts_by_teleporting_is_never_walked_back()
    {
        using var run = Characters.OpenFlatScene();
        NPC ann = run.AddCharacter();
        Paths beat = run.AddPath(new(0, 0, 0), new(0, 2, 0), new(2, 2, 0));
        beat.pathType = TLW_PathType.Loop;
        beat.teleportToStart = true;
        ann.SetPath(beat);

        int jumps = 0;
        EventManager.OnCharacterTeleport += (_, position, _) =>
        {
            jumps++;
            Assert.Equal(Vector3.Zero, position);
        };
        // Waiting for the second teleport shows that the loop carries on after the first. Every
        // lap must jump from (2, 2) to the start.
        run.Until(() => jumps == 2, atMostSeconds: 10);
        Assert.Equal(1, ann.TransformForward.Z, 0.001f); // up the screen, to the next node
    }

    [Fact]
    public void A_nodes_command_starts_after_the_pause_and_holds_the_character_until_it_ends()
    {
        using var run = Characters.OpenFlatScene();
        (NPC ann, Cutscene command) = SendPastCommand(run, pause: 1);
        run.Until(() => ann.pausePath, atMostSeconds: 3);

        float arrival = Time.Now;
        run.Until(() => KickStarter.actionListManager.IsListRunning(command), atMostSeconds: 2);
        // The pause of 1 second comes before the command. The command itself then takes 0.5
        // seconds, so the character is released after 1.5.
        Assert.Equal(1, Time.Now - arrival, 0.05f);
        run.Until(() => !ann.pausePath, atMostSeconds: 2);
        Assert.Equal(1.5f, Time.Now - arrival, 0.1f);
        run.Until(() => ann.Transform.Position.X > 2, atMostSeconds: 3);
    }

    [Fact]
    public void A_pending_command_is_dropped_when_the_character_is_sent_elsewhere()
    {
        using var run = Characters.OpenFlatScene();
        (NPC ann, Cutscene command) = SendPastCommand(run, pause: 1);
        run.Until(() => ann.pausePath, atMostSeconds: 3);

        ann.MoveToPoint(new Vector3(0, 5, 0));
        // Checked on every frame, because a short run of the command could be missed by a single
        // check at the end.
        for (int i = 0; i < 120; i++)
        {
            run.Frames();
            Assert.False(KickStarter.actionListManager.IsListRunning(command));
        }
        Assert.True(ann.Transform.Position.Y > 1);
    }

    [Fact]
    public void A_path_listener_may_send_the_character_elsewhere()
    {
        using var run = Characters.OpenFlatScene();
        NPC ann = run.AddCharacter();
        Vector3 second = new(1, 2, 0),
            third = new(3, 2, 0);
        EventManager.OnCharacterReachNode += (_, _, _) =>
        {
            // The new walks raise the same events again. The checks on position let each listener
            // redirect the character just once: from (1, 0) to (1, 2), and from there to (3, 2).
            if (ann.Transform.Position.Y < 1)
                ann.MoveToPoint(second);
        };
        EventManager.OnCharacterEndPath += (_, _) =>
        {
            if (ann.Transform.Position.X < 2)
                ann.MoveToPoint(third);
        };

        ann.MoveAlongPoints([new Vector3(1, 0, 0), new Vector3(9, 0, 0)], false);
        run.Until(() => ann.activePath is null, atMostSeconds: 6);
        Assert.InRange(Vector3.Distance(ann.Transform.Position, third), 0, 0.35f);
    }

    [Fact]
    public void A_path_listener_that_throws_does_not_stop_the_character()
    {
        using var run = Characters.OpenFlatScene();
        // The run must be told to carry on, as both listeners throw on purpose. The character
        // still has to reach the last node and become idle.
        run.GoesOnAfterExceptions = true;
        EventManager.OnCharacterReachNode += (_, _, _) => throw new InvalidOperationException("Oops");
        EventManager.OnCharacterEndPath += (_, _) => throw new InvalidOperationException("Oops");
        NPC ann = run.AddCharacter();
        ann.MoveAlongPoints([new Vector3(1, 0, 0), new Vector3(1, 1, 0)], false);
        run.Until(() => ann.activePath is null && ann.charState == CharState.Idle, atMostSeconds: 4);
        Assert.InRange(Vector3.Distance(ann.Transform.Position, new Vector3(1, 1, 0)), 0, 0.35f);
    }

    [Fact]
    public void A_character_stops_when_its_path_is_destroyed()
    {
        using var run = Characters.OpenFlatScene();
        NPC ann = run.AddCharacter();
        Paths beat = run.AddPath(new(0, 0, 0), new(9, 0, 0));
        ann.SetPath(beat);
        run.Seconds(1);
        beat.GameObject.Destroy();
        // The path's end is 9 units away, so becoming idle this soon comes from the destruction
        // and not from arriving.
        run.Until(() => ann.charState == CharState.Idle, atMostSeconds: 1);
    }

    [Fact]
    public void A_path_without_nodes_moves_nobody()
    {
        using var run = Characters.OpenFlatScene();
        NPC ann = run.AddCharacter();
        Paths empty = run.AddPath(new(0, 0, 0), new(9, 0, 0));
        // Emptied only now, because the helper places the path's object at its first node and
        // needs one.
        empty.nodes.Clear();

        ann.SetPath(empty);
        run.Seconds(0.5f);
        Assert.Equal(Vector3.Zero, ann.Transform.Position);
    }

    [Fact]
    public void A_path_without_the_requested_node_leaves_the_character_standing()
    {
        using var run = Characters.OpenFlatScene();
        NPC ann = run.AddCharacter();
        ann.MoveToPoint(new Vector3(9, 0, 0));
        run.Seconds(1);

        // The path has just nodes 0 and 1. The character is already walking, so the refused path
        // must also end that walk.
        ann.SetPath(run.AddPath(new(0, 0, 0), new(9, 0, 0)), targetNode: 5, prevNode: 0);
        run.Seconds(1);
        // Recorded a second later, so that slowing down is over and the positions can be compared
        // exactly.
        Vector3 place = ann.Transform.Position;
        run.Seconds(1);
        Assert.Equal(place, ann.Transform.Position);
        Assert.Contains(run.Logged(LogKind.Warning), text =>
            text.StartsWith("Invalid node target - cannot update pathfinding on Ann")
        );
    }

    /// <summary>
    /// Sends a new NPC to a node that has a command lasting half a second, with more path behind it
    /// so that going on can be seen.
    /// </summary>
    private static (NPC Ann, Cutscene Command) SendPastCommand(TestRun run, float pause)
    {
        Cutscene command = new GameObject("Command").Add<Cutscene>();
        command.actionListType = ActionListType.RunInBackground;
        command.actions = [new ActionPause { timeToPause = 0.5f }];

        Paths beat = run.AddPath(new(0, 0, 0), new(1, 0, 0), new(9, 0, 0));
        // Commands match nodes by index. The blank first entry keeps the command on node 1, at (1,
        // 0).
        beat.nodeCommands = [new NodeCommand(), new NodeCommand { cutscene = command }];
        beat.nodePause = pause;
        NPC ann = run.AddCharacter();
        ann.SetPath(beat, targetNode: 1, prevNode: 0);
        return (ann, command);
    }
}

namespace TLW.Tests;

/// <summary>When a cutscene is skipped, relative to the actions under test.</summary>
public enum Skipped
{
    Never,
    Before,
    During,
    After,
}

/// <summary>A row of a table: the actions to play, what to look at afterwards, and how that should read.</summary>
public sealed record ActionRow(string Expected, Func<List<Action>> Actions, Func<object?> Look);

/// <summary>Plays the lists that a test scene holds for the rows of a table.</summary>
public static class TestCutscenes
{
    /// <summary>A cutscene that has not been started. The parameters get their positions as IDs.</summary>
    public static Cutscene NewCutscene(List<Action> actions, params List<ActionParameter> parameters)
    {
        Cutscene list = new GameObject("List").Add<Cutscene>();
        list.actions = actions;
        list.useParameters = parameters.Count > 0;
        list.parameters = parameters;
        foreach ((int id, ActionParameter parameter) in parameters.Index())
            parameter.ID = id;
        return list;
    }

    /// <summary>Plays the list between two pauses, so that there is time to skip it before and after its own actions.</summary>
    public static void PlayCutscene(this TestRun run, Cutscene list, Skipped skipped = Skipped.Never)
    {
        ActionPause last = ActionPause.CreateNew(0.3f);
        list.actions = [ActionPause.CreateNew(0.1f), .. list.actions, last];
        list.Interact();

        if (skipped == Skipped.During)
            run.Seconds(0.2f);
        else if (skipped == Skipped.After)
            run.Await(() => last.isRunning);
        if (skipped != Skipped.Never)
            KickStarter.actionListManager.EndCutscene();
        run.Await(() => !list.AreActionsRunning());
        run.Frames(3);
    }

    /// <summary>Compares values as text. The members of a tuple are formatted in the current culture, whatever the tuple's own format.</summary>
    public static void AssertReads(string expected, Func<object?> look)
    {
        using CultureScope invariant = new("");
        Assert.Equal(expected, $"{look()}");
    }

    /// <summary>The list reaches its end only if each of its checks takes that output.</summary>
    public static void AssertChecksTake(this TestRun run, int output, Cutscene list)
    {
        List<ActionCheck> checks = [.. list.actions.OfType<ActionCheck>()];
        foreach (ActionCheck check in checks)
            check.SetOutputs(new ActionEnd(stopAfter: output != 0), new ActionEnd(stopAfter: output != 1));
        ActionPause end = ActionPause.CreateNew(1);
        list.actions.Add(end);
        list.Interact();
        run.Await(() => end.isRunning || !list.AreActionsRunning());
        Assert.True(end.isRunning, $"Outputs taken: {string.Join(' ', checks.Select(check => check.LastRunOutput))}");
    }
}

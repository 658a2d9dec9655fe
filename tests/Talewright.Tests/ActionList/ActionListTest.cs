/*
 * Gives action list tests a running game and short ways to build lists, link their actions and
 * read what they did. Each test opens its own run and disposes it at the end, but the notes and
 * global variables are static, so the constructor empties them. Tests typically build actions,
 * start a list, advance frames and compare the notes.
 */
namespace TLW.Tests;

/// <summary>A started game in which tests make and run action lists.</summary>
public abstract class ActionListTest : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor body, so the game is already open when the
    /// constructor reaches for KickStarter.
    /// </summary>
    protected readonly TestRun Run = TestRun.Open("Yard");

    protected ActionListTest()
    {
        ActionNote.Notes.Clear();
        KickStarter.runtimeVariables.globalVars.Clear(); // each test has its own
    }

    public void Dispose()
    {
        Run.Dispose();
        GC.SuppressFinalize(this);
    }

    protected void Frames(int count, float seconds = 1 / 60f) => Run.Frames(count, seconds);

    protected static List<string> Notes => ActionNote.Notes;
    protected static ActionListManager Lists => KickStarter.actionListManager;
    protected static ActionListAssetManager Assets => KickStarter.actionListAssetManager;

    protected static Cutscene NewList(params List<Action> actions) => NewList("List", actions);

    protected static Cutscene NewList(string name, List<Action> actions)
    {
        Cutscene list = new GameObject(name).Add<Cutscene>();
        list.actions = actions;
        return list;
    }

    protected static ActionListAsset NewAsset(params List<Action> actions) => new() { Name = "Asset", actions = actions };

    /// <summary>An action whose outputs lead to these positions.</summary>
    protected static T To<T>(T action, params int[] targets)
        where T : Action
    {
        action.endings = [.. targets.Select(target => new ActionEnd(target))];
        return action;
    }

    /// <summary>
    /// Sockets and endings must match in number: Parallel(1, 2) has two sockets, leading to
    /// positions 1 and 2.
    /// </summary>
    protected static ActionParallel Parallel(params int[] targets) =>
        To(new ActionParallel { numSockets = targets.Length }, targets);

    protected static IEnumerable<string> Logged(LogKind kind) =>
        Log.Lines.Where(line => line.Kind == kind).Select(line => line.Text);

    protected static string TakeNotes() => ActionNote.TakeNotes();
}

namespace TLW.Tests;

internal static class Cutscenes
{
    /// <summary>Starts the actions as a new cutscene in the open scene. No frame is stepped.</summary>
    public static Cutscene Start(params List<Action> actions)
    {
        Cutscene list = new GameObject("List").Add<Cutscene>();
        list.actions = actions;
        list.Interact();
        return list;
    }
}

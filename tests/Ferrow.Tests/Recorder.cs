namespace Ferrow.Tests;

/// <summary>Records its callbacks, and runs the test's code in each.</summary>
public class Recorder : Component
{
    /// <summary>What all recorders of the test were called for, in order: "Ann.Update".</summary>
    public static readonly List<string> Calls = [];

    public Dictionary<string, Action> On { get; } = [];

    public static int Count(string call) => Calls.Count(c => c == call);

    public override void OnWake() => Note("Wake");

    public override void OnEnable() => Note("Enable");

    public override void OnReady() => Note("Ready");

    public override void OnStep() => Note("Step");

    public override void OnUpdate() => Note("Update");

    public override void OnLate() => Note("Late");

    public override void OnGui() => Note("Gui");

    public override void OnDisable() => Note("Disable");

    public override void OnDestroy() => Note("Destroy");

    public override void OnQuit() => Note("Quit");

    private void Note(string call)
    {
        Calls.Add($"{Name}.{call}");
        if (On.TryGetValue(call, out Action? action))
            action();
    }
}

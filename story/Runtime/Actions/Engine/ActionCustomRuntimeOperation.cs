namespace Corvel;

/// <summary>Runs a callback once, at its place among the actions that a command has queued. Not for content.</summary>
public class ActionCustomRuntimeOperation : Action
{
    public System.Action? action { get; set; }

    public override ActionCategory Category => ActionCategory.Custom;
    public override string Title => "Runtime operation (Pellwick)";
    public override string Description => "";

    public static ActionCustomRuntimeOperation CreateNew(System.Action action) => new() { action = action };

    public override float Run()
    {
        System.Action? callback = action;
        action = null;
        callback?.Invoke();
        return 0;
    }
}

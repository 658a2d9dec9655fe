/*
 * Runs with a save ID at one stage of saving, chosen by fileAccessState. The three engine events
 * are subscribed and unsubscribed together, and the handlers for the other stages return without
 * running.
 */
namespace TLW;

/// <summary>The game is about to be saved, has been saved, or could not be.</summary>
public class EventSaveSave : EventBase
{
    public FileAccessState fileAccessState;

    /// <summary>
    /// Before and After have their own arms; Fail falls to the default one.
    /// </summary>
    public override string EventName =>
        fileAccessState switch
        {
            FileAccessState.Before => "OnBeforeSaving",
            FileAccessState.After => "OnFinishSaving",
            _ => "OnFailSaving",
        };

    public override ParameterReference[] GetParameterReferences() => [new(ParameterType.Integer, "Save ID")];

    public override void Register()
    {
        EventManager.OnBeforeSaving += OnBeforeSaving;
        EventManager.OnFinishSaving += OnFinishSaving;
        EventManager.OnFailSaving += OnFailSaving;
    }

    public override void Unregister()
    {
        EventManager.OnBeforeSaving -= OnBeforeSaving;
        EventManager.OnFinishSaving -= OnFinishSaving;
        EventManager.OnFailSaving -= OnFailSaving;
    }

    private void OnBeforeSaving(int saveID)
    {
        if (fileAccessState == FileAccessState.Before)
            Run(saveID);
    }

    private void OnFinishSaving(SaveFile? file)
    {
        // Unlike the other two stages, this one supplies the file, so the ID is read from it. A
        // null file gives -1, and the event still runs.
        if (fileAccessState == FileAccessState.After)
            Run(file?.saveID ?? -1);
    }

    private void OnFailSaving(int saveID)
    {
        if (fileAccessState == FileAccessState.Fail)
            Run(saveID);
    }
}

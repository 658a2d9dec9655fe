/*
 * Runs with a save ID at one stage of loading, chosen by fileAccessState. The three engine events
 * are subscribed together, and the handlers compare the field when called, so one load can reach
 * several handlers but runs at the chosen stage.
 */
namespace TLW;

/// <summary>A saved game is about to be loaded, has been loaded, or could not be. After a change of scene the ID is -1.</summary>
public class EventSaveLoad : EventBase
{
    public FileAccessState fileAccessState;

    /// <summary>
    /// The default arm stands for Fail, so a state added to the enum would also be shown as a
    /// failure here.
    /// </summary>
    public override string EventName =>
        fileAccessState switch
        {
            FileAccessState.Before => "OnBeforeLoading",
            FileAccessState.After => "OnFinishLoading",
            _ => "OnFailLoading",
        };

    public override ParameterReference[] GetParameterReferences() => [new(ParameterType.Integer, "Save ID")];

    public override void Register()
    {
        EventManager.OnBeforeLoading += OnBeforeLoading;
        EventManager.OnFinishLoading += OnFinishLoading;
        EventManager.OnFailLoading += OnFailLoading;
    }

    public override void Unregister()
    {
        EventManager.OnBeforeLoading -= OnBeforeLoading;
        EventManager.OnFinishLoading -= OnFinishLoading;
        EventManager.OnFailLoading -= OnFailLoading;
    }

    private void OnBeforeLoading(SaveFile? file)
    {
        // This stage supplies a file instead of an ID; without a file, Run gets -1.
        if (fileAccessState == FileAccessState.Before)
            Run(file?.saveID ?? -1);
    }

    private void OnFinishLoading(int saveID)
    {
        if (fileAccessState == FileAccessState.After)
            Run(saveID);
    }

    private void OnFailLoading(int saveID)
    {
        if (fileAccessState == FileAccessState.Fail)
            Run(saveID);
    }
}

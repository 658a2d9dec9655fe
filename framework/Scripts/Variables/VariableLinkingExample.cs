namespace TLW;

/// <summary>An example of a script that keeps its own number in sync with a script-linked variable.</summary>
public class VariableLinkingExample : Component
{
    public int myCustomInteger = 2;
    public int variableIDToSyncWith;

    public override void OnEnable()
    {
        EventManager.OnDownloadVariable += OnDownload;
        EventManager.OnUploadVariable += OnUpload;
    }

    public override void OnDisable()
    {
        EventManager.OnDownloadVariable -= OnDownload;
        EventManager.OnUploadVariable -= OnUpload;
    }

    /// <summary>The variable is about to be read: supply its value.</summary>
    private void OnDownload(GVar variable, Variables? variables)
    {
        if (variable.id != variableIDToSyncWith)
            return;
        variable.IntegerValue = myCustomInteger;
        Log.Info($"DOWNLOADED : {myCustomInteger}");
    }

    /// <summary>The variable has been set: copy its value.</summary>
    private void OnUpload(GVar variable, Variables? variables)
    {
        if (variable.id != variableIDToSyncWith)
            return;
        myCustomInteger = variable.val;
        Log.Info($"UPLOADED : {myCustomInteger}");
    }
}

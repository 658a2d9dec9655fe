namespace TLW;

/// <summary>What a variable is linked to: the player's options, or any script that listens on the event hub.</summary>
public partial class GVar
{
    /// <summary>Pushes the value out to what the variable is linked to.</summary>
    public void Upload(VariableLocation location = VariableLocation.Global, Variables? variables = null)
    {
        if (location == VariableLocation.Local)
            return;
        if (link == VarLink.CustomScript)
            EventManager.Call_OnUploadVariable(this, variables);
        else if (link == VarLink.OptionsData)
            Options.SavePrefs(true);
    }

    /// <summary>Lets the linked script set the value. The player's options come in as a whole instead.</summary>
    public void Download(VariableLocation location = VariableLocation.Global, Variables? variables = null)
    {
        if (location == VariableLocation.Local)
            return;
        if (link == VarLink.CustomScript)
            EventManager.Call_OnDownloadVariable(this, variables);
    }

    /// <summary>Brings variable and link together when a scene or the game starts, in the direction the author chose.</summary>
    public void SynchroniseOnStart(VariableLocation location, Variables? variables = null)
    {
        if (updateLinkOnStart)
            Download(location, variables);
        else
            Upload(location, variables);
    }
}

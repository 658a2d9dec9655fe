namespace TLW;

/// <summary>Links a variable to the player's options, or to a script that listens for its events.</summary>
public partial class GVar
{
    /// <summary>Writes the value to the variable's link.</summary>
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

    /// <summary>Synchronises variable and link when a scene or the game starts, in the configured direction.</summary>
    public void SynchroniseOnStart(VariableLocation location, Variables? variables = null)
    {
        if (updateLinkOnStart)
            Download(location, variables);
        else
            Upload(location, variables);
    }
}

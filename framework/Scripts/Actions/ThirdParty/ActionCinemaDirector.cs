namespace TLW;

/// <summary>A hook for a third-party cutscene package. Without that package it does nothing, so lists that hold it still load and run.</summary>
public class ActionCinemaDirector : Action
{
    public bool disableCamera;
    public int constantID;
    public int parameterID = -1;

    public override ActionCategory Category => ActionCategory.ThirdParty;
    public override string Title => "Cinema Director";
    public override string Description => "Runs a cutscene of a third-party package.";
}

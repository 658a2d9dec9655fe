namespace TLW;

/// <summary>The hook for a first-person character package that this engine lacks: it reports that when it starts.</summary>
public class UltimateFPSIntegration : Component
{
    public override void OnReady() =>
        TLWDebug.LogError(
            "'UltimateFPSIsPresent' must be listed in your Ferrow Player Setting's 'Scripting define symbols' for TLW's UFPS integration to work.",
            this
        );
}

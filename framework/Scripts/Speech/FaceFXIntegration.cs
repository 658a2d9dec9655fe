namespace TLW;

/// <summary>Stands where a bridge to a facial-animation package can be put. This game has none, and says so when one is asked for.</summary>
public static class FaceFXIntegration
{
    public static void Stop(Char speaker) =>
        TLWDebug.LogWarning("The 'FaceFXIsPresent' preprocessor define must be declared in the Player Settings.", speaker);
}

namespace TLW;

/// <summary>The bridge to a lip-sync package. The package is not included, so playing logs an error and nothing needs stopping.</summary>
public static class RogoLipSyncIntegration
{
    public static bool IsDefinePresent() => false;

    public static AudioSource? Play(Char? speaker, int lineID, string language)
    {
        if (speaker.Alive())
            TLWDebug.LogError("The 'RogoLipSyncIsPresent' preprocessor define must be declared in the Player Settings.", speaker);
        return null;
    }

    public static void Stop(Char speaker) { }

    public static FerrowObject? GetObjectToPing(string fullName) => null;
}

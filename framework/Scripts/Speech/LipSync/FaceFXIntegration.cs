namespace TLW;

/// <summary>The bridge to a facial-animation package. The package is not included, so using it logs a warning.</summary>
public static class FaceFXIntegration
{
    private const string Absent = "The 'FaceFXIsPresent' preprocessor define must be declared in the Player Settings.";

    public static bool IsDefinePresent() => false;

    public static void Play(Char speaker, string name, AudioClip audioClip) => TLWDebug.LogWarning(Absent, speaker);

    public static void Stop(Char speaker) => TLWDebug.LogWarning(Absent, speaker);
}

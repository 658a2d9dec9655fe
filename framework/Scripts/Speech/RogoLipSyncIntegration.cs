namespace TLW;

/// <summary>Stands where a bridge to a lip-sync package can be put. This game has none: nothing plays that could be stopped.</summary>
public static class RogoLipSyncIntegration
{
    public static void Stop(Char speaker) { }
}

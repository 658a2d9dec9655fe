using System.Runtime.InteropServices;

namespace Veskar;

/// <summary>
/// Lets the game run on a Linux without ICU, the library that knows how each country writes dates. The runtime would otherwise end
/// the program at the first use of a culture; dates are then written in one neutral way.
/// </summary>
internal static class IcuFallback
{
    /// <summary>Call this before anything uses a culture: the runtime reads the switch only once.</summary>
    public static void Apply()
    {
        if (OperatingSystem.IsLinux() && LoadIcu() == 0)
            AppContext.SetSwitch("System.Globalization.Invariant", true);
    }

    // The runtime's own search, so that both always agree on whether ICU is there.
    [DllImport("libSystem.Globalization.Native", EntryPoint = "GlobalizationNative_LoadICU")]
    private static extern int LoadIcu();
}

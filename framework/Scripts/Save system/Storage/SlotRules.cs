using System.Globalization;

namespace TLW;

/// <summary>The rules that every save-file handler shares: how many slots there are, their labels and their screenshots.</summary>
internal static class SlotRules
{
    /// <summary>Storage lists the save IDs from 0 to one below this.</summary>
    public const int SlotCount = 50;

    public static bool HasScreenshot(int saveID) =>
        KickStarter.settingsManager.saveScreenshots switch
        {
            SaveScreenshots.Always => true,
            SaveScreenshots.ExceptWhenAutosaving => saveID != 0,
            _ => false,
        };

    public static string Label(int saveID, bool isImport = false)
    {
        if (saveID == 0)
            return SaveSystem.AutosaveLabel;
        return $"{(isImport ? SaveSystem.ImportLabel : SaveSystem.SaveLabel)} {SaveText.Of(saveID)}";
    }

    /// <summary>In seconds, as a <see cref="SaveFile"/> takes it. The autosave has no time of its own in the slot list.</summary>
    public static int WriteTime(int saveID, DateTime written) => saveID == 0 ? 0 : SaveFile.SecondsSinceEpoch(written);

    public static string TimeString(DateTime time) =>
        KickStarter.settingsManager.saveTimeDisplay switch
        {
            SaveTimeDisplay.DateOnly => $" ({time.ToShortDateString()})",
            SaveTimeDisplay.TimeAndDate => $" ({time.ToShortDateString()} {time.ToShortTimeString()})",
            SaveTimeDisplay.CustomFormat =>
                $" ({time.ToString(KickStarter.settingsManager.customSaveFormat, CultureInfo.CurrentCulture)})",
            _ => "",
        };
}

namespace Corvel;

/// <summary>The story layer's additions to the player's options. Profiles hold these names in this order.</summary>
public sealed class ExtendedOptionsState
{
    public bool IsVSyncEnabled { get; set; }
    public float CursorSpeed { get; set; }
    public bool HasStartedNewGame { get; set; }

    /// <summary>Absent until the player has chosen on the language screen of the first start.</summary>
    public int? SelectedInitialLanguageId { get; set; }
    public bool HasShownConversationAttention { get; set; }
    public int LastCompletedAct { get; set; }
    public int HighestCompletedAct { get; set; }

    public static ExtendedOptionsState CreateNew() =>
        new() { IsVSyncEnabled = true, CursorSpeed = SettingsResolver.Settings.OptionsSettings.DefaultCursorSpeed };
}

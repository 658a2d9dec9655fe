namespace TLW;

/// <summary>Whether the cursor is locked whatever the player wants.</summary>
public enum ForceGameplayCursor
{
    None,
    KeepLocked,
    KeepUnlocked,
}

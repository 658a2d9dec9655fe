namespace TLW;

/// <summary>Whether the cursor lock is forced, overriding the player's choice.</summary>
public enum ForceGameplayCursor
{
    None,
    KeepLocked,
    KeepUnlocked,
}

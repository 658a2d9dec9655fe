namespace TLW;

/// <summary>What an action does to a character's animation.</summary>
public enum AnimMethodChar
{
    PlayCustom,
    StopCustom,
    ResetToIdle,
    SetStandard,
}

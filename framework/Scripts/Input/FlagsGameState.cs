namespace TLW;

/// <summary>Several game states at once.</summary>
[Flags]
public enum FlagsGameState
{
    Normal = 1,
    Cutscene = 2,
    DialogOptions = 4,
    Paused = 8,
}

namespace TLW;

/// <summary>What the player may do right now: play, watch, choose a dialogue option, or wait in a pause menu.</summary>
public enum GameState
{
    Normal,
    Cutscene,
    DialogOptions,
    Paused,
}

namespace TLW;

/// <summary>How a game ends.</summary>
public enum TLW_EndGameType
{
    QuitGame,
    LoadAutosave,
    ResetScene,
    RestartGame,
    ResetData,
}

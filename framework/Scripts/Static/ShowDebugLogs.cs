namespace TLW;

/// <summary>Which of the framework's messages are logged.</summary>
public enum ShowDebugLogs
{
    Always,
    OnlyWarningsOrErrors,
    Never,
}

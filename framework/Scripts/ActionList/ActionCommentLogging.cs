namespace TLW;

/// <summary>When the comments of running actions are logged.</summary>
public enum ActionCommentLogging
{
    Never,
    OnlyIfVisible,
    Always,
}

namespace TLW;

/// <summary>Which kind of lines a menu shows, or an operation ends.</summary>
public enum SpeechMenuLimit
{
    All,
    BlockingOnly,
    BackgroundOnly,
}

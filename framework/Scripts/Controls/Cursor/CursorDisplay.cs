namespace TLW;

/// <summary>When the cursor shows.</summary>
public enum CursorDisplay
{
    Always,
    OnlyWhenPaused,
    Never,
}

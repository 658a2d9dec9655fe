namespace TLW;

/// <summary>When a picture is taken with a saved game.</summary>
public enum SaveScreenshots
{
    Never,
    Always,
    ExceptWhenAutosaving,
}

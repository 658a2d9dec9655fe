namespace TLW;

/// <summary>Where the window of running lists is shown.</summary>
public enum DebugWindowDisplays
{
    Never,
    EditorOnly,
    EditorAndBuild,
}

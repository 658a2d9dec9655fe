namespace TLW;

/// <summary>Where a save file's access stands when it is announced.</summary>
public enum FileAccessState
{
    Before,
    After,
    Fail,
}

namespace TLW;

/// <summary>How the cursor is drawn: by the framework, by the system, or as an interface object.</summary>
public enum CursorRendering
{
    Software,
    Hardware,
    FerrowUI,
}

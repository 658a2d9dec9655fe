namespace TLW;

/// <summary>The cursor and the interaction it stands for.</summary>
public class PlayerCursor : Component
{
    public int selectedCursor = -1;

    /// <summary>The menu that the cursor can't leave.</summary>
    public Menu? limitCursorToMenu;

    public void OnInitialiseScene() => ResetSelectedCursor();
    public void ResetSelectedCursor() => selectedCursor = -1;
    public virtual bool IsInWalkMode() => false;
    public void UpdateCursor() { }
    public void DrawCursor() { }
}

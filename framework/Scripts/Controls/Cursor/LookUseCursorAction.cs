namespace TLW;

/// <summary>What the cursor shows over a hotspot that can be both looked at and used.</summary>
public enum LookUseCursorAction
{
    DisplayBothSideBySide,
    DisplayUseIcon,
    RightClickCyclesModes,
}

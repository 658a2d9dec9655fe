namespace TLW;

/// <summary>What the cursor shows in one frame. The default value shows nothing.</summary>
/// <param name="SideIcon">The look icon that stands beside a use icon.</param>
/// <param name="Item">The selected item, shown in place of an icon.</param>
/// <param name="IsActive">The icon animates, or the item shows its active look.</param>
internal readonly record struct CursorImage(
    CursorIconBase? Icon,
    bool IsActive = true,
    CursorIconBase? SideIcon = null,
    InvInstance? Item = null
);

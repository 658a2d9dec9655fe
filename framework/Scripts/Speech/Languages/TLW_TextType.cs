/*
 * The values serve as bit positions in TLW_TextTypeFlags, so reordering them changes the flags:
 * Variable is 9, its flag 512.
 */
namespace TLW;

/// <summary>The kinds of translatable text.</summary>
public enum TLW_TextType
{
    Speech,
    Hotspot,
    DialogueOption,
    InventoryItem,
    CursorIcon,
    MenuElement,
    HotspotPrefix,
    JournalEntry,
    InventoryItemProperty,
    Variable,
    Character,
    Document,
    Custom,
    Objective,
    Container,
}

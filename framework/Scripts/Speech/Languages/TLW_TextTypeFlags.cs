namespace TLW;

/// <summary>A choice of text types: the bit of each is 2 to the power of its value.</summary>
[Flags]
public enum TLW_TextTypeFlags
{
    Speech = 1 << TLW_TextType.Speech,
    Hotspot = 1 << TLW_TextType.Hotspot,
    DialogueOption = 1 << TLW_TextType.DialogueOption,
    InventoryItem = 1 << TLW_TextType.InventoryItem,
    CursorIcon = 1 << TLW_TextType.CursorIcon,
    MenuElement = 1 << TLW_TextType.MenuElement,
    HotspotPrefix = 1 << TLW_TextType.HotspotPrefix,
    JournalEntry = 1 << TLW_TextType.JournalEntry,
    InventoryItemProperty = 1 << TLW_TextType.InventoryItemProperty,
    Variable = 1 << TLW_TextType.Variable,
    Character = 1 << TLW_TextType.Character,
    Document = 1 << TLW_TextType.Document,
    Custom = 1 << TLW_TextType.Custom,
    Objective = 1 << TLW_TextType.Objective,
}

namespace Corvel;

/// <summary>The game's menus. A value's name is the title of the framework menu it stands for.</summary>
public enum MenuName
{
    Feedback,
    Main,
    InventoryToggle,
    Inventory,
    InGame,
    Conversation,
    Document,
    Pause,
    Options,
    Load,
    Save,
    Backdrop,
    Interaction,
    Callout,
    Hotspot,
    Subtitles,
    Title,
    Narration,
    Language,
}

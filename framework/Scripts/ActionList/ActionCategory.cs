namespace TLW;

/// <summary>The category by which catalogues and logs group action types.</summary>
public enum ActionCategory
{
    ActionList,
    Camera,
    Character,
    Container,
    Dialogue,
    Document,
    Engine,
    Hotspot,
    Input,
    Inventory,
    Menu,
    Moveable,
    Object,
    Objective,
    Physics,
    Player,
    Save,
    Scene,
    Sound,
    ThirdParty,
    Variable,
    Custom,
}

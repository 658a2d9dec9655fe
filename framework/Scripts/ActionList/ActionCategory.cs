namespace TLW;

/// <summary>What an action has to do with; catalogues and logs sort action kinds by it.</summary>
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

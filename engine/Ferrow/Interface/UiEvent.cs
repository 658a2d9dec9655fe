namespace Ferrow;

/// <summary>What the event system tells the parts of an interface.</summary>
internal enum UiEvent
{
    PointerEnter,
    PointerExit,
    PointerDown,
    PointerUp,
    PointerClick,
    Drag,
    Scroll,
    Select,
    Deselect,
    Move,
    Submit,
}

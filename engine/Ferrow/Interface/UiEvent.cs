namespace Ferrow;

/// <summary>The kinds of event that the event system sends.</summary>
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

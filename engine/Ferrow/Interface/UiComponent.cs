using System.Collections.Concurrent;
using System.Reflection;

namespace Ferrow;

/// <summary>
/// Base of the components that receive pointer and selection events. A pointer event bubbles from the hit object to the first one
/// that handles it, and goes to every component there that does.
/// </summary>
public abstract class UiComponent : Component
{
    private static readonly ConcurrentDictionary<Type, int> _overridden = new();

    /// <summary>The pointer has moved onto it.</summary>
    public virtual void OnPointerEnter(PointerEvent e) { }

    /// <summary>The pointer has left it.</summary>
    public virtual void OnPointerExit(PointerEvent e) { }

    /// <summary>A button went down over it.</summary>
    public virtual void OnPointerDown(PointerEvent e) { }

    /// <summary>The press that began on it has ended, wherever the pointer is now.</summary>
    public virtual void OnPointerUp(PointerEvent e) { }

    /// <summary>A button was pressed and released over it.</summary>
    public virtual void OnPointerClick(PointerEvent e) { }

    /// <summary>The pointer has moved during a press that began on it.</summary>
    public virtual void OnDrag(PointerEvent e) { }

    /// <summary>The wheel was turned over it.</summary>
    public virtual void OnScroll(PointerEvent e) { }

    /// <summary>Its object has become the selected one.</summary>
    public virtual void OnSelect() { }

    /// <summary>Its object is no longer the selected one.</summary>
    public virtual void OnDeselect() { }

    /// <summary>A navigation move, while it is selected.</summary>
    public virtual void OnMove(MoveDirection direction) { }

    /// <summary>The "Submit" action, while it is selected.</summary>
    public virtual void OnSubmit() { }

    internal override bool NeedsRectangle => true;

    /// <summary>The mask of events that the engine's own code in this component handles.</summary>
    internal virtual int EngineEvents => 0;

    // The engine's handlers. They run before the public hooks, so that a derived class can override those freely.
    internal virtual void EngineDown(PointerEvent e) { }

    internal virtual void EngineDrag(PointerEvent e) { }

    internal virtual void EngineScroll(PointerEvent e) { }

    internal virtual void EngineDeselect() { }

    internal virtual void EngineMove(MoveDirection direction) { }

    /// <summary>It was clicked, or submitted while selected.</summary>
    internal virtual void EngineClick() { }

    internal bool Handles(UiEvent kind) =>
        ((EngineEvents | _overridden.GetOrAdd(GetType(), static type => FindOverridden(type))) & Mask(kind)) != 0;

    /// <summary>Whether the component may receive the event in its current state.</summary>
    internal virtual bool Accepts(UiEvent kind) => IsOn || kind is UiEvent.Deselect or UiEvent.PointerExit;

    internal void Receive(UiEvent kind, PointerEvent e, MoveDirection direction)
    {
        try
        {
            switch (kind)
            {
                case UiEvent.PointerEnter:
                    OnPointerEnter(e);
                    break;
                case UiEvent.PointerExit:
                    OnPointerExit(e);
                    break;
                case UiEvent.PointerDown:
                    EngineDown(e);
                    OnPointerDown(e);
                    break;
                case UiEvent.PointerUp:
                    OnPointerUp(e);
                    break;
                case UiEvent.PointerClick:
                    if (e.Button == 0)
                        EngineClick();
                    OnPointerClick(e);
                    break;
                case UiEvent.Drag:
                    EngineDrag(e);
                    OnDrag(e);
                    break;
                case UiEvent.Scroll:
                    EngineScroll(e);
                    OnScroll(e);
                    break;
                case UiEvent.Select:
                    OnSelect();
                    break;
                case UiEvent.Deselect:
                    EngineDeselect();
                    OnDeselect();
                    break;
                case UiEvent.Move:
                    EngineMove(direction);
                    OnMove(direction);
                    break;
                case UiEvent.Submit:
                    EngineClick();
                    OnSubmit();
                    break;
            }
        }
        catch (Exception exception)
        {
            Log.Error(exception, this);
        }
    }

    internal static int Mask(params ReadOnlySpan<UiEvent> kinds)
    {
        int mask = 0;
        foreach (UiEvent kind in kinds)
            mask |= 1 << (int)kind;
        return mask;
    }

    private static int FindOverridden(Type type)
    {
        int mask = 0;
        foreach (MethodInfo method in type.GetMethods())
        {
            bool isOwn =
                method.DeclaringType != typeof(UiComponent) && method.GetBaseDefinition().DeclaringType == typeof(UiComponent);
            if (isOwn && Enum.TryParse(method.Name["On".Length..], out UiEvent kind))
                mask |= Mask(kind);
        }
        return mask;
    }
}

using System.Collections.Concurrent;
using System.Reflection;

namespace Ferrow;

/// <summary>
/// A part of an interface that hears of the pointer and of the selection. The pointer's events go to the object that it
/// meets or to the first one above that handles them, and there to every component that does.
/// </summary>
public abstract class UiComponent : Component
{
    private static readonly ConcurrentDictionary<Type, int> _overridden = new();

    public virtual void OnPointerEnter(PointerEvent e) { }

    public virtual void OnPointerExit(PointerEvent e) { }

    public virtual void OnPointerDown(PointerEvent e) { }

    public virtual void OnPointerUp(PointerEvent e) { }

    public virtual void OnPointerClick(PointerEvent e) { }

    public virtual void OnDrag(PointerEvent e) { }

    public virtual void OnScroll(PointerEvent e) { }

    public virtual void OnSelect() { }

    public virtual void OnDeselect() { }

    public virtual void OnMove(MoveDirection direction) { }

    public virtual void OnSubmit() { }

    internal override bool NeedsRectangle => true;

    /// <summary>The events that the engine's own part of this component works with, as a mask.</summary>
    internal virtual int EngineEvents => 0;

    // The engine's own part of each event; it comes before the public one, which a derived class may override freely.
    internal virtual void EngineDown(PointerEvent e) { }

    internal virtual void EngineDrag(PointerEvent e) { }

    internal virtual void EngineScroll(PointerEvent e) { }

    internal virtual void EngineDeselect() { }

    internal virtual void EngineMove(MoveDirection direction) { }

    /// <summary>It was clicked, or submitted while selected.</summary>
    internal virtual void EngineClick() { }

    internal bool Handles(UiEvent kind) =>
        ((EngineEvents | _overridden.GetOrAdd(GetType(), static type => FindOverridden(type))) & Mask(kind)) != 0;

    /// <summary>False for what must not reach the component as it is now.</summary>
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

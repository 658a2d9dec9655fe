namespace Ferrow;

public abstract class UiComponent : Component
{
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
}

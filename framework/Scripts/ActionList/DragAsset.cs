namespace TLW;

/// <summary>Which of a draggable object's two assets is given parameters.</summary>
public enum DragAsset
{
    OnMove,
    OnDrop,
}

namespace TLW;

/// <summary>The widget of the engine's interface that shows an element.</summary>
public abstract partial class MenuElement
{
    /// <summary>Finds the widget on the menu's canvas by its constant ID. A canvas that stands in the scene may lack it for now.</summary>
    protected void LinkUIElement<T>(Canvas? canvas, ref T? field)
        where T : Component
    {
        T? widget = canvas.Alive() ? Serializer.GetGameObjectComponent<T>(linkedUiID, canvas.GameObject) : null;
        if (widget is null && canvas.Alive())
        {
            if (parentMenu?.menuSource == MenuSource.FerrowUiInScene)
                return;
            TLWDebug.LogWarning($"Cannot find {typeof(T).Name} for menu element {title} in Canvas {canvas.Name}", canvas);
        }
        field = widget;
    }

    /// <summary>Shows or hides the widget as the element is visible or not.</summary>
    protected void UpdateUISelectable<T>(T? field, UISelectableHideStyle uiSelectableHideStyle)
        where T : UiControl
    {
        if (!App.IsPlaying || !field.Alive())
            return;
        if (uiSelectableHideStyle == UISelectableHideStyle.DisableInteractability)
            field.IsInteractable = IsVisible;
        else
            field.GameObject.IsActive = IsVisible;
    }
}

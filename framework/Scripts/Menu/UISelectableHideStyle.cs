namespace TLW;

/// <summary>What a menu element that is not visible does to the widget that shows it.</summary>
public enum UISelectableHideStyle
{
    DisableObject,
    DisableInteractability,
}

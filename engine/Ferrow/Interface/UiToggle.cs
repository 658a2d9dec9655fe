namespace Ferrow;

/// <summary>Is on or off, and changes with every click. Its child "Check" shows while it is on.</summary>
public class UiToggle : UiValue<bool>
{
    internal override void EngineClick() => Value = !Value;

    internal override void ShowValue()
    {
        if (Transform.Find("Check") is { } check)
            check.GameObject.IsActive = Value;
    }
}

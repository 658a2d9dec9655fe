namespace Ferrow;

/// <summary>A checkbox that toggles on every click. Its child "Check" is shown while it is on.</summary>
public class UiToggle : UiValue<bool>
{
    internal override void EngineClick() => Value = !Value;

    internal override void ShowValue()
    {
        if (Transform.Find("Check") is { } check)
            check.GameObject.IsActive = Value;
    }
}

namespace Ferrow;

/// <summary>A control with a value that the player can change.</summary>
public abstract class UiValue<T> : UiControl
{
    private T _value = default!;

    /// <summary>Setting another value raises <see cref="Changed"/>.</summary>
    public T Value
    {
        get => _value;
        set => Set(value, isQuiet: false);
    }

    /// <summary>Raised when the player or code changes <see cref="Value"/>.</summary>
    public event Action<T>? Changed;

    /// <summary>Sets the value without raising <see cref="Changed"/>.</summary>
    public void SetQuietly(T value) => Set(value, isQuiet: true);

    /// <summary>The nearest value that the control can have.</summary>
    internal virtual T Fit(T value) => value;

    /// <summary>Updates the control's child objects to show its value.</summary>
    internal virtual void ShowValue() { }

    internal override void EngineEnable()
    {
        base.EngineEnable();
        ShowValue();
    }

    private void Set(T value, bool isQuiet)
    {
        value = Fit(value);
        bool hasChanged = !EqualityComparer<T>.Default.Equals(_value, value);
        _value = value;
        if (GameObject is not null)
            ShowValue(); // even for the same value: what it stands for may have changed
        if (hasChanged && !isQuiet)
            Changed.Raise(value, this);
    }
}

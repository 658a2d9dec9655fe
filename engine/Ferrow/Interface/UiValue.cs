namespace Ferrow;

/// <summary>A control with a value that the player can change.</summary>
public abstract class UiValue<T> : UiControl
{
    private T _value = default!;

    public T Value
    {
        get => _value;
        set => Set(value, isQuiet: false);
    }

    /// <summary>The value has changed, by the player or by a writer of <see cref="Value"/>.</summary>
    public event Action<T>? Changed;

    /// <summary>Changes the value without telling anybody.</summary>
    public void SetQuietly(T value) => Set(value, isQuiet: true);

    /// <summary>The nearest value that the control can have.</summary>
    internal virtual T Fit(T value) => value;

    /// <summary>Brings the control's parts in line with its value.</summary>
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
            ShowValue(); // also for the same value: what it stands for may have changed
        if (hasChanged && !isQuiet)
            Changed.Raise(value, this);
    }
}

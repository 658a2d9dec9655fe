namespace Corvel;

/// <summary>The logic of a menu that other code reaches through <see cref="Instance"/>.</summary>
/// <typeparam name="T">The deriving class.</typeparam>
public abstract class SingletonScreen<T> : Component
    where T : SingletonScreen<T>
{
    /// <summary>The first copy that woke; null before the menu's canvas exists and after it is destroyed.</summary>
    public static T? Instance
    {
        get => field.OrNull();
        private set;
    }

    public override void OnWake()
    {
        if (Instance is not null)
            return;
        Instance = (T)this;
        OnBecomeInstance();
    }

    /// <summary>Set-up that a second copy of the menu must not repeat.</summary>
    protected virtual void OnBecomeInstance() { }
}
